import { isRef, onUnmounted, toRaw, type Ref } from 'vue'
import { draftsKey, getUser } from '@/app/session'
import { onExit, onForeground } from '@/platform/device'
import { frontPage, onUnload, usePage, writeUrl, type Page } from '@/platform/pages'
import { keepForTab, keptForTab } from '@/platform/storage'
import { isObject } from '@/utils/isObject'

interface Draft {
  /** Nobody yet, for what a guest has filled in. */
  userId?: string
  values: unknown
}

/** What was filled in and not yet sent: for the run, and for the next one in its place. */
const drafts = new Map(Object.entries(JSON.parse(keptForTab(draftsKey) || '{}') as Record<string, Draft>))
keepForTab(draftsKey, '')

/** The forms of the open pages: each adds what it holds. */
const openForms = new Map<(all: typeof drafts) => void, Page>()

/** A page whose forms have arrived stays for a moment, or beneath the next one: nobody finds them filled in again. */
export function endDrafts(page: Page) {
  for (const [addTo, { id }] of openForms) if (id === page.id) openForms.delete(addTo)
}

/** Texts and numbers, records and lists of them. The files that a run has taken up end with it. */
const outlastsRun = (value: unknown): boolean => {
  if (typeof value === 'string') return !value.startsWith('blob:')
  if (Array.isArray(value)) return value.every(outlastsRun)
  return typeof value !== 'object' || !value || (isObject(value) && Object.values(value).every(outlastsRun))
}

function keepForNextRun() {
  const all = new Map(drafts)
  for (const addTo of openForms.keys()) addTo(all)
  const { id } = getUser()
  const own = [...all].flatMap(([form, { userId, values }]) => {
    if (userId && userId !== id) return []
    const lasting = isObject(values)
      ? Object.fromEntries(Object.entries(values).filter(([, value]) => outlastsRun(value)))
      : values
    return outlastsRun(lasting) ? [[form, { userId, values: lasting }] as const] : []
  })
  keepForTab(draftsKey, own.length ? JSON.stringify(Object.fromEntries(own)) : '')
}
onExit(keepForNextRun)
// A phone that needs the room ends what isn't seen, and says nothing of it.
onForeground(() => keepForTab(draftsKey, ''), keepForNextRun)

export const keepDraft = (form: string, values: unknown, userId = getUser().id) =>
  void drafts.set(form, { userId, values })

export const dropDraft = (form: string) => void drafts.delete(form)

/** A draft is its user's own; a guest's becomes that of who signs in. */
export function draftOf<T>(form: string): T | undefined {
  const { userId, values } = drafts.get(form) ?? {}
  if (!values || (userId && userId !== getUser().id)) return undefined
  keepDraft(form, values)
  return values as T
}

const isLogin = (route = '') => route.startsWith('shopPackage/pages/login/')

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

/** By what a form holds: makes it count as untouched. */
const settlers = new WeakMap<object, () => void>()

/** What the form with this field holds is the server's. Nobody has entered it, so the next run reads it anew. */
export const countAsUntouched = (field: object) => settlers.get(field)?.()

/**
 * Keeps what the user has entered and chosen, for when the login page or a new start closes the page: the same user finds
 * it again there. Called when the fields and their watchers stand; gives whether something was kept. `about` tells apart
 * the forms of one address.
 */
export function useDraft(fields: Fields, about = ''): boolean {
  const page = usePage()
  const form = `${addressOf(page)} ${about}`
  const { id } = getUser()
  let untouched = ''
  const settle = () => void (untouched = JSON.stringify(valuesOf(fields)))
  settle()
  for (const field of Object.values(fields)) settlers.set(field, settle)

  const addTo = (all: typeof drafts, userId = id) => {
    const values = valuesOf(fields)
    if (JSON.stringify(values) !== untouched) all.set(form, { userId, values })
  }
  openForms.set(addTo, page)
  const close = () => openForms.delete(addTo)
  onUnmounted(close)
  onUnload((next) => {
    if (close() && (isLogin(next) || isLogin(frontPage()?.route ?? ''))) addTo(drafts, getUser().id)
  })

  const kept = draftOf<Record<string, never>>(form)
  // Another user's waits for them.
  if (kept) dropDraft(form)
  restore(fields, kept ?? {})
  return Boolean(kept)
}
