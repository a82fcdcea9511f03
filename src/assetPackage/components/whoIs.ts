import { getUser } from '@/app/session'

/** How the distribution service is asked for a user: "me" for the one who is signed in. Some ids come as numbers. */
export function whoIs(userId?: string | number): string {
  const asked = String(userId || '')
  return !asked || asked === String(getUser().id) ? 'me' : asked
}
