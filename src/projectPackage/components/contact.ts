import { getUser } from '@/app/session'

const text = (value: unknown) => (typeof value === 'string' ? value : '')

/** Whom an application names unless the user writes somebody else. */
export function ownContact() {
  const { phone, realName, nickName } = getUser()
  return { phone: text(phone), name: text(realName) || text(nickName) }
}
