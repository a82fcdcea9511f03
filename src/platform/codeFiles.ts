/** By address, the files that are here or on their way: at first those that the document itself names. */
const files: Record<string, Promise<unknown> | undefined> = {}
for (const one of document.querySelectorAll('[rel][href], [src]'))
  files[one.getAttribute('href') ?? one.getAttribute('src')!] = Promise.resolve()

const link = (rel: string, href: string) =>
  new Promise((resolve, reject) => {
    const element = document.createElement('link')
    Object.assign(element, { rel, href, crossOrigin: '' })
    if (rel === 'preload') element.as = 'script'
    const lose = () => {
      element.remove()
      reject(new Error(`${href} got lost`))
    }
    // Some hosts have a web page for whatever they lack. To Chromium that is a style sheet without a rule.
    element.addEventListener('load', () => (element.sheet?.cssRules.length === 0 ? lose() : resolve(element)))
    element.addEventListener('error', lose)
    document.head.append(element)
  })

/** Safari asks again for an import that failed, and never for a script that got lost while it was loaded ahead. */
const asksAgain = navigator.vendor.startsWith('Apple')
let losses = 0

async function bring(file: string) {
  const isStyle = file.endsWith('.css')
  if (!isStyle && asksAgain) return
  try {
    await link(isStyle ? 'stylesheet' : 'preload', file)
  } catch (loss) {
    // Chromium answers the next request for a lost script with the same loss. A module of another name takes it.
    if (!isStyle) await link('modulepreload', `${file}#${++losses}`).catch(() => {})
    files[file] = undefined
    throw loss
  }
}

let isStuck = false
/** Whether an import has failed though its files were here: most web views never ask for it again in this run. */
export const hasLostImport = () => isStuck

/**
 * Every `import()` of the built client goes through here, with the files that it needs. Android's web views remember for
 * the whole run that an import has failed, however good the line is by then: so it begins once all of them are here. What
 * gets lost on the way can be asked for again.
 */
export async function importWith<T>(load: () => Promise<T>, needed: string[] = []): Promise<T> {
  await Promise.all(needed.map((file) => (files[`/${file}`] ??= bring(`/${file}`))))
  try {
    return await load()
  } catch (failure) {
    // What can't be run isn't lost. Chromium alone says it in these words.
    isStuck ||= String(failure).includes('Failed to fetch')
    throw failure
  }
}
