import { sandboxBridge } from './sandbox'

/**
 * WeChat on this phone. A container that can talk to it puts this bridge under `window.HalvenneWeChat`; so does the
 * mini program that shows the client's pages. What a bridge lacks isn't offered to the user. Each question is WeChat's
 * own, and answered with nothing when the user declines.
 */
export interface WeChatBridge {
  isInstalled(): Promise<boolean>
  launchMiniProgram(program: MiniProgram): Promise<void>
  /** Offered where the client runs inside a mini program that an app has started: leads back to that app. */
  returnToApp?(parameter: string): Promise<void>
  /** The number of the user's account. */
  phoneNumber?(): Promise<PhoneAuthorisation | undefined>
  /** One of the addresses that the user keeps there. */
  savedAddress?(): Promise<SavedAddress | undefined>
  /** Name and picture of the user, who is told what for. */
  profile?(purpose: string): Promise<WeChatProfile | undefined>
  /** Opens the user's next post to their moments; false when they don't send it. */
  shareToMoments?(post: MomentsPost): Promise<boolean>
}

export interface MiniProgram {
  id: string
  /** The page to open, with its query: see `programPath`. */
  path: string
  /** 0 as released, 1 under test, 2 for preview. */
  type: number
}

/** Encrypted for the server, which gets it whole. */
export interface PhoneAuthorisation {
  encryptedData?: string
  [field: string]: unknown
}

export interface SavedAddress {
  userName: string
  telNumber: string
  provinceName: string
  cityName: string
  countyName: string
  detailInfo: string
}

/** Goes to the server whole. */
export interface WeChatProfile {
  userInfo?: { nickName?: string; avatarUrl?: string; gender?: number }
  [field: string]: unknown
}

export interface MomentsPost {
  title: string
  /** Web address of the shared page. */
  url: string
  imageUrl: string
}

declare global {
  interface Window {
    HalvenneWeChat?: WeChatBridge
  }
}

const bridge = () => window.HalvenneWeChat ?? (__SANDBOX__ ? sandboxBridge() : undefined)

const succeeds = async (work: (() => Promise<void>) | undefined) => {
  try {
    await work?.()
    return Boolean(work)
  } catch {
    return false
  }
}

/** Whether this phone may have mini programs: browsers start none. */
export const mayHavePrograms = () => Boolean(bridge())

/** The address of a mini program's page. It reads its values as they stand: only what would break it is encoded. */
export const programPath = (page: string, values: Record<string, string>) =>
  `${page}?${Object.entries(values)
    .map(([name, value]) => `${name}=${value.replace(/[%&#?=]/g, encodeURIComponent)}`)
    .join('&')}`

/** Starts a mini program in WeChat. False when WeChat isn't there or doesn't start it. */
export async function launchMiniProgram(program: MiniProgram): Promise<boolean> {
  const weChat = bridge()
  const isInstalled = await weChat?.isInstalled().catch(() => false)
  return succeeds(isInstalled ? () => weChat!.launchMiniProgram(program) : undefined)
}

/** Leads back to the app that has started this mini program, and hands it a text. False when there is none. */
export const returnToApp = (parameter: string): Promise<boolean> => {
  const weChat = bridge()
  return succeeds(weChat?.returnToApp && (() => weChat.returnToApp!(parameter)))
}

type Offer = 'phoneNumber' | 'savedAddress' | 'profile' | 'shareToMoments'

/** Whether WeChat can be asked for it here. */
export const weChatOffers = (offer: Offer) => Boolean(bridge()?.[offer])

/** Asks WeChat, and fails with a text when it can't answer. */
async function ask<T>(question: (weChat: WeChatBridge) => Promise<T> | undefined): Promise<T> {
  const weChat = bridge()
  const answer = weChat && question(weChat)
  if (!answer) throw 'weChat:fail not supported'
  return answer.catch((reason: unknown) => {
    throw reason instanceof Error ? reason.message : reason
  })
}

export const authorisePhoneNumber = () => ask((weChat) => weChat.phoneNumber?.())
export const chooseSavedAddress = () => ask((weChat) => weChat.savedAddress?.())
export const askForProfile = (purpose: string) => ask((weChat) => weChat.profile?.(purpose))
export const postToMoments = (post: MomentsPost) => ask((weChat) => weChat.shareToMoments?.(post))
