import { watchEffect } from 'vue'
import { routeList } from '@/app/pageSource'
import { getUser } from '@/app/session'
import { setStoreValue } from '@/app/store'
import { pageStack, type PageHandle } from '@/platform/pages'
import { loginFor } from '@/utils/loginGuard'

type Opened = Pick<PageHandle, 'route' | 'query' | 'url'>

function markOf({ route, query }: Opened) {
  const { guests } = routeList.find(({ path }) => path === `/${route}`) ?? {}
  return typeof guests === 'function' ? guests(query) : guests
}

/** A guest gets the login page in the place of a page that needs a user. */
export const loginInstead = (asked: Opened) =>
  markOf(asked) === 'signIn' && !getUser().id ? loginFor(asked.url) : undefined

/** What names a gift in the address that its giver sends to a friend. */
const giftNames = ['give_card_id', 'juanId', 'paperId']

/**
 * Whether a page shows what its address names of a user: an order to pay, a person's data. Pages that welcome guests are
 * for everybody, and a gift is for whoever opens it.
 */
export function isPersonal(asked: Opened) {
  const names = Object.keys(asked.query)
  return (
    names.length > 0 && !markOf(asked)?.startsWith('welcome') && !giftNames.some((one) => names.includes(one))
  )
}

/** Redirects to the login page are off while a page stands that welcomes guests. */
export function followGuests() {
  watchEffect(() => {
    const marks = pageStack().map(markOf)
    setStoreValue('isLogin', marks.at(-1) !== 'welcome' && !marks.includes('welcomeAbove'))
  })
}
