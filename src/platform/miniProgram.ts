/**
 * WeChat on this phone. A container that can talk to it puts this bridge under `window.HalvenneWeChat`; so does the
 * mini program that shows the client's pages.
 */
interface WeChatBridge {
  isInstalled(): Promise<boolean>
  launchMiniProgram(program: MiniProgram): Promise<void>
  /** Offered where the client runs inside a mini program that an app has started: leads back to that app. */
  returnToApp?(parameter: string): Promise<void>
}

export interface MiniProgram {
  id: string
  /** The page to open, with its encoded query. */
  path: string
  /** 0 as released, 1 under test, 2 for preview. */
  type: number
}

declare global {
  interface Window {
    HalvenneWeChat?: WeChatBridge
  }
}

const succeeds = async (work: (() => Promise<void>) | undefined) => {
  try {
    await work?.()
    return Boolean(work)
  } catch {
    return false
  }
}

/** Whether this phone may have mini programs: browsers start none. */
export const mayHavePrograms = () => Boolean(window.HalvenneWeChat)

/** Starts a mini program in WeChat. False when WeChat isn't there or doesn't start it. */
export async function launchMiniProgram(program: MiniProgram): Promise<boolean> {
  const bridge = window.HalvenneWeChat
  const isInstalled = await bridge?.isInstalled().catch(() => false)
  return succeeds(isInstalled ? () => bridge!.launchMiniProgram(program) : undefined)
}

/** Leads back to the app that has started this mini program, and hands it a text. False when there is none. */
export const returnToApp = (parameter: string): Promise<boolean> => {
  const bridge = window.HalvenneWeChat
  return succeeds(bridge?.returnToApp && (() => bridge.returnToApp!(parameter)))
}
