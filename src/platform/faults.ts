import type { App } from 'vue'

export const reportFault = (error: unknown) => {
  if (error instanceof Error) reportError(error)
}

/**
 * Failed calls reject with texts or replies that the user has already seen, so such rejections end here. An `Error`
 * is a fault of the client and goes to `reportError`, where the console and the tests see it.
 */
export function handleFaults(app: App) {
  app.config.errorHandler = reportFault
  addEventListener('unhandledrejection', (event) => {
    if (!(event.reason instanceof Error)) event.preventDefault()
  })
}
