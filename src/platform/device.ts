export interface SystemInfo {
  /** "android" or "ios"; a desktop browser counts as neither and gives "web". */
  platform: 'android' | 'ios' | 'web'
  /** True inside the phone's container, false in a browser. */
  native: boolean
  brand: string
  model: string
  language: string
  statusBarHeight: number
  safeAreaBottom: number
  windowWidth: number
  windowHeight: number
  pixelRatio: number
}

declare global {
  interface Window {
    Capacitor?: { isNativePlatform(): boolean; getPlatform(): string }
  }
}

export const isNative = () => window.Capacitor?.isNativePlatform() ?? false

/** An iPad calls itself a Macintosh; it is the only one with a touch screen. */
const isTablet = () => /macintosh/i.test(navigator.userAgent) && navigator.maxTouchPoints > 1

function platformName(): SystemInfo['platform'] {
  const agent = navigator.userAgent
  if (/android/i.test(agent)) return 'android'
  return /iphone|ipad|ipod/i.test(agent) || isTablet() ? 'ios' : 'web'
}

/** The user has asked the phone for less movement. */
export const keepsStill = () => matchMedia('(prefers-reduced-motion: reduce)').matches

function inset(side: 'top' | 'bottom'): number {
  const probe = document.createElement('i')
  probe.style.cssText = `position:fixed;visibility:hidden;height:env(safe-area-inset-${side},0px)`
  document.body.append(probe)
  const height = probe.offsetHeight
  probe.remove()
  return height
}

/** The element that holds the phone: the whole window on a phone, a centred column on a wide screen. */
export const phoneElement = () => document.querySelector<HTMLElement>('.phone') ?? document.body

export function systemInfo(): SystemInfo {
  const agent = navigator.userAgent
  const model = /;\s*([^;)]+?)(?:\s+Build|\))/.exec(agent)?.[1] ?? ''
  return {
    platform: platformName(),
    native: isNative(),
    brand: /huawei|honor|xiaomi|redmi|oppo|vivo|samsung|oneplus/i.exec(agent)?.[0].toLowerCase() ?? '',
    model,
    language: navigator.language,
    statusBarHeight: inset('top'),
    safeAreaBottom: inset('bottom'),
    windowWidth: phoneWidth(),
    windowHeight: window.innerHeight,
    pixelRatio: window.devicePixelRatio,
  }
}

export const isAndroid = () => platformName() === 'android'
export const isIos = () => platformName() === 'ios'

const phoneWidth = () => Math.min(document.documentElement.clientWidth || window.innerWidth, 480)

/** A length for styles: 750 rpx are as wide as the phone. */
export const rpx = (length: number) => `calc(${length} * var(--rpx))`

/** The same length in px, for canvases and measures. */
export const rpxToPx = (length: number) => (length * phoneWidth()) / 750

/** Fails with a text when the phone doesn't let the client copy. */
export async function copyText(text: string): Promise<void> {
  try {
    await navigator.clipboard.writeText(text)
  } catch {
    // Without the right to the clipboard, or on a page without TLS, the old way still works.
    const field = document.createElement('textarea')
    field.value = text
    field.style.cssText = 'position:fixed;opacity:0'
    document.body.append(field)
    field.select()
    const copied = document.execCommand('copy')
    field.remove()
    if (!copied) throw 'setClipboardData:fail'
  }
}

export const phoneCall = (number: string | number) =>
  void (location.href = `tel:${String(number).replace(/[^\d+*#]/g, '')}`)

/** Opens a web address outside the client. */
export const openOutside = (url: string) => void window.open(url, '_blank', 'noopener')

/** Empty in the container, whose own address leads nowhere. */
export const siteOrigin = () => (isNative() ? '' : location.origin)

/** Runs when the client leaves the screen and when it comes back, until the function that it gives is called. */
export function onForeground(shown: () => void, hidden: () => void): () => void {
  const listener = () => (document.visibilityState === 'visible' ? shown() : hidden())
  document.addEventListener('visibilitychange', listener)
  return () => document.removeEventListener('visibilitychange', listener)
}

/** Runs when the client ends. A document that the browser puts aside for the way back has not ended. */
export function onExit(ended: () => void) {
  addEventListener('pagehide', (event) => {
    if (!event.persisted) ended()
  })
}

export const isForeground = () => document.visibilityState !== 'hidden'

/**
 * Runs `done` once the screen has been seen for `ms` without a break: what stands there has been read. Gives the function
 * that calls it off.
 */
export function afterSeen(ms: number, done: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const begin = () => (timer ??= setTimeout(end, ms))
  const look = () => {
    clearTimeout(timer)
    timer = undefined
    if (isForeground()) begin()
  }
  const stop = () => {
    clearTimeout(timer)
    document.removeEventListener('visibilitychange', look)
    removeEventListener('pointerdown', begin)
  }
  function end() {
    stop()
    done()
  }
  document.addEventListener('visibilitychange', look)
  // Whoever touches the screen sees it, whatever the browser says.
  addEventListener('pointerdown', begin)
  look()
  return stop
}

/** False when there is surely no network. */
export const isOnline = () => navigator.onLine
