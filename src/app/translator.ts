import restTables from 'virtual:messages/rest'
import startTables from 'virtual:messages/start'
import { shallowRef } from 'vue'
import { log } from '@/platform/log'
import { setLanguage, setTexts, texts } from '@/platform/texts'
import { getStorage } from '@/platform/storage'

export type MessageTable = Record<string, string>
export type Values = Record<string, string | number>

/** Loaders of some texts by locale. Only the current one's are fetched; they hold the zh-CN text where it lacks its own. */
export type Tables = Record<string, () => Promise<{ default: MessageTable }>>

const master = 'zh-CN'
const table = shallowRef<MessageTable>({})
const current = shallowRef(getStorage<string>('lang') || master)
/** The tables that are there, or asked for, beyond those of start-up. */
const parts = new Set<Tables>()
let replaced: Record<string, MessageTable> | undefined

/** The text under a key, with `{name}` replaced by the value of that name. A key that no table holds is the text. */
export function t(key: string, values?: Values): string {
  const text = table.value[key] ?? key
  return values ? text.replace(/\{(\w+)\}/g, (place, name: string) => String(values[name] ?? place)) : text
}

const fetchTable = (part: Tables, name: string) => (part[name] ?? part[master]!)()

async function read(name: string): Promise<MessageTable> {
  if (replaced) return { ...replaced[master], ...replaced[name] }
  const found = await Promise.all([...parts, startTables].map((part) => fetchTable(part, name)))
  return Object.assign({}, ...found.map((part) => part.default)) as MessageTable
}

/** Loads something once; what failed is loaded again when it is next asked for. */
function once(load: () => Promise<void>): () => Promise<void> {
  let loading: Promise<void> | undefined
  return () =>
    (loading ??= load().catch((error: unknown) => {
      loading = undefined
      throw error
    }))
}

/** Loads the texts that start-up and home show. */
export const loadStartMessages = once(() => show(current.value))

/** Loads the texts that all other pages have. */
export const loadMessages = once(() => {
  parts.add(restTables)
  return show(current.value)
})

/** Loads the texts of a package of pages. Nothing that stands shows any of them: it isn't drawn again. */
export async function loadTexts(part: Tables): Promise<void> {
  const name = current.value
  const { default: found } = await fetchTable(part, name)
  if (name !== current.value) return loadTexts(part)
  parts.add(part)
  if (!replaced) for (const [key, text] of Object.entries(found)) table.value[key] ??= text
}

/** Words of the phone's own that it shares with pages; the others stand under "runtime" and their name. */
const sharedWords: Record<string, string> = {
  back: 'title.back',
  home: 'title.home',
  share: 'widgets.share',
}

async function show(name: string): Promise<void> {
  const asked = parts.size
  const found = await read(name)
  // Whoever waits for texts gets those of a language chosen meanwhile, with those of a package that came meanwhile.
  if (name !== current.value || asked !== parts.size) return show(current.value)
  table.value = found
  setLanguage(name)
  // A word that the table lacks stays as it was.
  const words = Object.keys(texts).map((word) => [word, found[sharedWords[word] ?? `runtime.${word}`]])
  setTexts(Object.fromEntries(words.filter(([, text]) => text)))
}

/** Changes the language; every text on the open pages follows. */
export async function setLocale(name: string) {
  if (name === current.value) return
  const before = current.value
  current.value = name
  try {
    await show(name)
  } catch (error) {
    // Without its table the new language can't be shown: what stands stays readable.
    if (current.value === name) current.value = before
    log.warn('language not loaded', name, error)
  }
}

/** Puts other tables in the place of the built-in ones. */
export function replaceTables(tables: Record<string, MessageTable>) {
  replaced = tables
  current.value = getStorage<string>('lang') || master
  return show(current.value)
}
