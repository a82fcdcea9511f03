import { isRef, onUnmounted, toRaw, watch, type Ref } from 'vue'
import { getUser } from '@/app/session'
import { frontPage, onUnload, usePage, writeUrl, type Page } from '@/platform/pages'

interface Draft {
  /** Nobody yet, for what a guest has filled in. */
  userId?: string
  values: Record<string, unknown>
}

/** What was filled in on the pages that a login page has closed. */
let interrupted = new Map<string, Draft>()
/** The page that the sign-in has led to. It alone finds that again: later the same address may show another record. */
let resumed: { page?: Page; drafts: typeof interrupted } = { drafts: interrupted }

const isLogin = (route = '') => route.startsWith('shopPackage/pages/login/')

watch(
  frontPage,
  (page) => {
    // Whoever has just registered may be asked for their name before they are led back.
    if (!page || !interrupted.size || isLogin(page.route) || page.query.reUrl) return
    resumed = { page, drafts: interrupted }
    interrupted = new Map()
  },
  { flush: 'sync' },
)

/** A sign-in may add to the address that it leads back to. */
function addressOf({ route, query }: Page) {
  const { justNowRegister: _, ...own } = query
  return writeUrl(route, own)
}

/** What a form holds: refs and reactive records, by any names. */
export type Fields = Record<string, Ref | object>

export const valuesOf = (fields: Fields): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(fields).map(([name, field]) => [name, isRef(field) ? field.value : { ...toRaw(field) }]),
  )

export function restore(fields: Fields, values: Record<string, unknown>) {
  for (const [name, value] of Object.entries(values)) {
    const field = fields[name]
    if (isRef(field)) field.value = value
    else if (field) Object.assign(field, value)
  }
}

/**
 * Keeps what the user has entered and chosen while they sign in: the same user finds it on the page that the login page
 * leads back to. Called when the fields and their watchers stand; gives whether something was kept. `about` tells apart
 * the forms of one page, and the records that one of them is opened for.
 */
export function useDraft(fields: Fields, about = ''): boolean {
  const page = usePage()
  const form = `${addressOf(page)} ${about}`
  const { id } = getUser()
  const untouched = JSON.stringify(valuesOf(fields))

  let isOpen = true
  onUnmounted(() => (isOpen = false))
  onUnload((next) => {
    const values = valuesOf(fields)
    const isInterrupted = isOpen && (isLogin(next) || isLogin(frontPage()?.route))
    if (isInterrupted && JSON.stringify(values) !== untouched)
      interrupted.set(form, { userId: id ?? getUser().id, values })
  })

  const draft = resumed.page === page ? resumed.drafts.get(form) : undefined
  if (!draft || (draft.userId && draft.userId !== getUser().id)) return false
  resumed.drafts.delete(form)
  restore(fields, draft.values)
  return true
}
