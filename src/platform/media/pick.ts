import { isIos } from '../device'
import { showActionSheet } from '../dialogs'
import { texts } from '../texts'

export interface PickOptions {
  /** Types or endings, as the browser's file field takes them. */
  accept?: string
  multiple?: boolean
  /** Opens the camera where the phone has one. */
  camera?: boolean
}

let isTap = false
addEventListener(
  'click',
  () => {
    isTap = true
    setTimeout(() => (isTap = false))
  },
  true,
)

/** iPhones open a picker only in answer to a tap. They call a page active for longer, and open nothing then. */
const mayOpen = () => (isIos() ? isTap : navigator.userActivation?.isActive !== false)

/** Opens the system's file picker. A picker that is closed without a choice gives nothing. */
export async function pickFiles({ accept = '', multiple = false, camera }: PickOptions): Promise<File[]> {
  // The system opens a picker only on a fresh touch; after a long wait, say for a permission, it takes another one.
  if (!mayOpen() && (await showActionSheet({ items: [texts.choose] })) < 0) return []
  return new Promise((resolve) => {
    const field = document.createElement('input')
    field.type = 'file'
    field.accept = accept
    field.multiple = multiple
    field.hidden = true
    if (camera) field.setAttribute('capture', 'environment')
    const settle = () => {
      removeEventListener('pointerdown', settle, true)
      field.remove()
      resolve([...(field.files ?? [])])
    }
    field.addEventListener('change', settle)
    field.addEventListener('cancel', settle)
    // Older browsers say nothing when the picker is closed: the next touch of the page tells it.
    addEventListener('pointerdown', settle, true)
    document.body.append(field)
    field.click()
  })
}
