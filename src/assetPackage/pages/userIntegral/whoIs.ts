import { getUser } from '@/app/session'

/** How the distribution service is asked for a user: "me" for the one who is signed in. */
export function whoIs(userId?: string): string {
  const own = getUser().id
  return !userId || userId === String(own) ? 'me' : userId
}
