import { createApp, type Component } from 'vue'
import { holdBackKey } from './backKey'
import { phoneElement } from './device'
import { reportFault } from './faults'

/** Draws a view of the phone's own over whatever page is in front, and gives the function that takes it away. */
export function openView(view: Component, properties: Record<string, unknown>): () => void {
  const host = document.createElement('div')
  phoneElement().append(host)
  const app = createApp(view, properties)
  app.config.errorHandler = reportFault
  app.mount(host)
  return () => {
    app.unmount()
    host.remove()
  }
}

/**
 * Opens a view that lets the user choose something, and settles with what the view emits as `chosen`. When the view
 * emits `cancel` or the back key closes it, the call named `call` fails with a text.
 */
export function chooseInView<T>(
  call: string,
  view: Component,
  properties: Record<string, unknown>,
): Promise<T> {
  return new Promise((resolve, reject) => {
    const leave = () => {
      release()
      close()
    }
    const cancel = () => {
      leave()
      reject(`${call}:fail cancel`)
    }
    const release = holdBackKey(cancel)
    const close = openView(view, {
      ...properties,
      onCancel: cancel,
      onChosen(choice: T) {
        leave()
        resolve(choice)
      },
    })
  })
}
