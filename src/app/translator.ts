import { shallowRef } from 'vue'
import { log } from '@/platform/log'
import { setLanguage, setTexts, texts } from '@/platform/texts'
import { getStorage } from '@/platform/storage'

export type MessageTable = Record<string, string>
export type Values = Record<string, string | number>

type Part = 'start' | 'rest'
type Loader = () => Promise<{ default: MessageTable }>

/** A small table comes whole at the start; zh-CN gives what it lacks. */
const small = (load: Loader): Record<Part, Loader> => ({
  start: load,
  rest: () => import('virtual:messages/zh-CN/rest'),
})

/** The built-in tables by locale. Only the current one is fetched; it holds the zh-CN text where it lacks its own. */
export const messageTables: Record<string, Record<Part, Loader>> = {
  'zh-CN': {
    start: () => import('virtual:messages/zh-CN/start'),
    rest: () => import('virtual:messages/zh-CN/rest'),
  },
  'zh-HK': {
    start: () => import('virtual:messages/zh-HK/start'),
    rest: () => import('virtual:messages/zh-HK/rest'),
  },
  en: {
    start: () => import('virtual:messages/en/start'),
    rest: () => import('virtual:messages/en/rest'),
  },
  portuguese: small(() => import('virtual:messages/portuguese/whole')),
  spanish: small(() => import('virtual:messages/spanish/whole')),
  russian: small(() => import('virtual:messages/russian/whole')),
  hindi: small(() => import('virtual:messages/hindi/whole')),
  thai: small(() => import('virtual:messages/thai/whole')),
  arabic: small(() => import('virtual:messages/arabic/whole')),
}

const master = 'zh-CN'
const table = shallowRef<MessageTable>({})
const current = shallowRef(getStorage<string>('lang') || master)
/** Whether the texts beyond start-up's are there, or asked for. */
let whole = false
let replaced: Record<string, MessageTable> | undefined

export const locale = () => current.value

/** The text under a key, with `{name}` replaced by the value of that name. A key that no table holds is the text. */
export function t(key: string, values?: Values): string {
  const text = table.value[key] ?? key
  return values ? text.replace(/\{(\w+)\}/g, (place, name: string) => String(values[name] ?? place)) : text
}

const fetchPart = (name: string, part: Part) => (messageTables[name] ?? messageTables[master]!)[part]()

async function read(name: string): Promise<MessageTable> {
  if (replaced) return { ...replaced[master], ...replaced[name] }
  const parts = await Promise.all([fetchPart(name, 'start'), whole ? fetchPart(name, 'rest') : undefined])
  return { ...parts[1]?.default, ...parts[0].default }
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

/** Loads the current locale's other texts. */
export const loadMessages = once(() => {
  whole = true
  return show(current.value)
})

/** Words of the phone's own that it shares with pages; the others stand under "runtime" and their name. */
const sharedWords: Record<string, string> = {
  back: 'title.back',
  home: 'title.home',
  share: 'widgets.share',
}

async function show(name: string): Promise<void> {
  const found = await read(name)
  // Whoever waits for texts gets those of a language chosen meanwhile.
  if (name !== current.value) return show(current.value)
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
