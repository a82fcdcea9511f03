import { back, pageStack, push, relaunch, replace, switchTab } from './stack'

/** Lets measurements and browser tests drive the page stack: `halvenne.push('/route')`. */
export const offerHandle = () =>
  void Object.assign(window, { halvenne: { back, pageStack, push, relaunch, replace, switchTab } })
