import { shallowReactive, shallowRef } from 'vue'
import { holdBackKey } from '../backKey'
import { afterSeen, isForeground, onForeground } from '../device'

type ToastIcon = 'none' | 'success' | 'error'

export interface ToastOptions {
  title: string
  icon?: ToastIcon
  /** ms, 2000 when missing. */
  duration?: number
  /** It only says that something has failed: a dialog with the reason takes its place. */
  yields?: boolean
}

export interface ModalOptions {
  title?: string
  content?: string
  showCancel?: boolean
  cancelText?: string
  confirmText?: string
  /** For what can't be undone. */
  confirmColor?: string
  /** Gives the modal a text field; its text comes back as `content`. */
  editable?: boolean
  placeholder?: string
  /**
   * A message rather than a question: while the same one is open or waiting, it isn't shown again, and the later
   * caller gets an answer without a button at once.
   */
  once?: boolean
}

/** The button that was pressed: neither, when the modal was closed without one. */
export interface ModalAnswer {
  confirm: boolean
  cancel: boolean
  content: string
}

export interface OpenModal extends ModalOptions {
  id: number
  answer: (button?: 'confirm' | 'cancel', content?: string) => void
}

export interface SheetItem {
  text: string
  color?: string
  disabled?: boolean
}

export interface OpenActionSheet {
  title?: string
  items: SheetItem[]
  choose: (index: number) => void
}

/** What DialogHost draws. */
export const open = shallowReactive({
  toast: undefined as (ToastOptions & { id: number }) | undefined,
  loading: undefined as string | undefined,
  /** What the client waits for while the page can be used. */
  waiting: undefined as { title: string } | undefined,
  /** Nothing of the page can be pressed, though no mask is seen yet. */
  covered: false,
  sheet: undefined as OpenActionSheet | undefined,
})
export const modals = shallowRef<OpenModal[]>([])

let nextId = 1
/** ms; nobody reads a toast for longer, though some stay. */
const toastTime = 2000
let toastSince = 0
let dropToastTimer = () => {}

export function showToast(options: string | ToastOptions) {
  const toast = typeof options === 'string' ? { title: options } : options
  if (toast.yields && modals.value.some(({ once }) => once)) return
  dropToastTimer()
  open.toast = { ...toast, id: nextId++ }
  dropToastTimer = afterSeen(toast.duration ?? toastTime, hideToast)
  toastSince = Date.now()
}

export function hideToast() {
  dropToastTimer()
  open.toast = undefined
}

// It is read from its beginning.
onForeground(
  () => (toastSince = Date.now()),
  () => {},
)

/** What has been read doesn't lie over the next page. */
export const hideReadToast = () =>
  void (isForeground() && Date.now() - toastSince >= toastTime && hideToast())

/** A mask that comes and goes within a blink only unsettles the page. */
const maskDelay = 200
const masks = new Map<number, { title: string; atOnce: boolean }>()
let maskTimer: ReturnType<typeof setTimeout> | undefined

function drawMask() {
  const title = [...masks.values()].pop()?.title
  open.covered = [...masks.values()].some(({ atOnce }) => atOnce)
  if (title === undefined) {
    clearTimeout(maskTimer)
    maskTimer = undefined
    open.loading = undefined
  } else if (open.loading !== undefined) open.loading = title
  else
    maskTimer ??= setTimeout(() => {
      maskTimer = undefined
      open.loading = [...masks.values()].pop()?.title
    }, maskDelay)
}

/**
 * Shows the loading mask, and gives the function that takes this call's mask away again. The mask is seen and blocks the
 * page after a moment; with `atOnce` the page is blocked from the first moment on, for what must not be done twice.
 */
export function showLoading(title = '', atOnce = false): () => void {
  const id = nextId++
  masks.set(id, { title, atOnce })
  drawMask()
  return () => {
    if (masks.delete(id)) drawMask()
  }
}

/** Takes every loading mask away, whoever showed it: for the page stack. All others close their own. */
export function hideLoading() {
  masks.clear()
  drawMask()
}

/** Says what the client waits for and leaves the page usable. Gives the function that takes this line away again. */
export function showWaiting(title: string): () => void {
  const line = { title }
  open.waiting = line
  return () => {
    if (open.waiting === line) open.waiting = undefined
  }
}

const sameMessage = (a: ModalOptions, b: ModalOptions) => a.title === b.title && a.content === b.content

/** The back key means the modal that is seen, not the last one that waits behind it. It says yes to messages only. */
function closeShown() {
  const shown = modals.value[0]
  shown?.answer(shown.showCancel === false ? 'confirm' : undefined)
}

/** Shows a modal, after those that are open, and settles with the button pressed. */
export function showModal(options: ModalOptions): Promise<ModalAnswer> {
  if (options.once && modals.value.some((modal) => sameMessage(modal, options)))
    return Promise.resolve({ confirm: false, cancel: false, content: '' })
  if (options.once && open.toast?.yields) hideToast()
  return new Promise((resolve) => {
    const id = nextId++
    const release = holdBackKey(() => closeShown())
    const answer = (button?: 'confirm' | 'cancel', content = '') => {
      release()
      modals.value = modals.value.filter((modal) => modal.id !== id)
      resolve({ confirm: button === 'confirm', cancel: button === 'cancel', content })
    }
    modals.value = [...modals.value, { ...options, id, answer }]
  })
}

/** Takes messages away that events have overtaken. Questions stay. */
export function dropMessages() {
  for (const { once, answer } of modals.value) if (once) answer()
}

/** Gives the function that closes the modals of now without an answer, as far as they are still there by then. */
export function closerOfModals(): () => void {
  const older = modals.value
  return () => older.forEach(({ answer }) => answer())
}

/** Shows a list of actions and settles with the index of the chosen one, -1 for none. */
export function showActionSheet(options: { title?: string; items: (string | SheetItem)[] }): Promise<number> {
  open.sheet?.choose(-1)
  return new Promise((resolve) => {
    const choose = (index: number) => {
      release()
      open.sheet = undefined
      resolve(index)
    }
    const release = holdBackKey(() => choose(-1))
    open.sheet = {
      title: options.title,
      items: options.items.map((item) => (typeof item === 'string' ? { text: item } : item)),
      choose,
    }
  })
}
