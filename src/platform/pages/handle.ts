import { back, pageStack, push, relaunch, replace, switchTab } from './stack'

const handle = { back, pageStack, push, relaunch, replace, switchTab }

/**
 * Lets measurements, browser tests and whoever tries the client drive the page stack: `halvenne.push('/route')`. What a
 * module adds stands beside it.
 */
export const offerHandle = (more: object = {}) =>
  void Object.assign(window, { halvenne: Object.assign(handle, more) })
