import { shallowReactive } from 'vue'
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { holdBackKey } from '@/platform/backKey'
import { openCalls, type CallEnd, type Calls } from '@/platform/calls'
import { ring } from '@/platform/calls/ring'
import { phoneTime } from '@/platform/clock'
import { isAndroid } from '@/platform/device'
import { showLoading, showToast } from '@/platform/dialogs'
import { keepFocus } from '@/platform/focus'
import type { Messaging } from '@/platform/messaging'
import { askFor } from '@/platform/permissions'
import { keepSilent } from '@/platform/sound'
import { openView } from '@/platform/views'
import { attempt } from '@/utils/api'
import CallScreen from './CallScreen.vue'

/** A call as its screen shows it. */
export interface Call {
  isIncoming: boolean
  hasPicture: boolean
  name: string
  face: string
  state: 'rings' | 'connects' | 'runs'
  /** ms; 0 until the two talk. */
  begun: number
  isMuted: boolean
  /** Whose camera is on. */
  own: boolean
  other: boolean
}

let current: { call: Call; stopRinging: () => void; close: () => void } | undefined

const stands = (call: Call) => current?.call === call

/** The calls of the signed-in user, once they are opened. */
let opened: Promise<Calls> | undefined

const noIdentity = { userID: '', userSig: '' }

function calls(messaging: Messaging): Promise<Calls> {
  if (opened) return opened
  const identity = () => ({ appId: globalData.SDKAppID ?? 0, ...(globalData.userInfo ?? noIdentity) })
  const mine = openCalls(identity, {
    rings: (from, hasPicture) => show(messaging, from, { isIncoming: true, hasPicture }),
    begins() {
      if (!current) return
      current.stopRinging()
      Object.assign(current.call, { state: 'runs', begun: phoneTime() })
    },
    showsPicture: (whose, isOn) => void (current && (current.call[whose] = isOn)),
    ends: leave,
  })
  mine.catch(() => (opened = undefined))
  return (opened = mine)
}

const words: Record<CallEnd, () => string> = {
  ended: () => t('call.ended'),
  refused: () => t('call.refused'),
  busy: () => t('call.busy'),
  missed: () => t('call.missed'),
  cancelled: () => t('call.cancelled'),
  elsewhere: () => t('call.elsewhere'),
  noMicrophone: () => t('chatPage.noMicrophone'),
  unavailable: () => t('chatPage.noCalls'),
  failed: () => t('call.failed'),
}

/** Takes the screen away; what the user has ended needs no word. */
function leave(why?: CallEnd) {
  if (!current) return
  const { stopRinging, close } = current
  current = undefined
  stopRinging()
  close()
  if (why) showToast({ title: words[why](), duration: 2500 })
}

async function hangUp() {
  leave()
  await (await opened)?.end()
}

const purposes = {
  voice: {
    name: 'android.permission.RECORD_AUDIO',
    title: '录音权限说明',
    content: '便于您使用该功能与对方语音通话',
  },
  video: {
    name: 'android.permission.RECORD_AUDIO,android.permission.CAMERA',
    title: '录音/相机权限说明',
    content: '便于您使用该功能与对方视频通话',
  },
}

/**
 * Explains why a call needs the microphone and the camera. It goes on whatever comes out: a call without a microphone
 * ends by itself, one without a camera does without it.
 */
const explain = async (hasPicture: boolean) =>
  isAndroid() ? askFor(purposes[hasPicture ? 'video' : 'voice']) : undefined

async function accept() {
  const call = current?.call
  if (call?.state !== 'rings') return
  current!.stopRinging()
  call.state = 'connects'
  await explain(call.hasPicture)
  if (stands(call)) await (await opened)?.accept()
}

function show(messaging: Messaging, userID: string, about: Pick<Call, 'isIncoming' | 'hasPicture'>) {
  leave()
  const call: Call = shallowReactive({
    ...about,
    name: '',
    face: '',
    state: 'rings',
    begun: 0,
    isMuted: false,
    own: false,
    other: false,
  })
  const returnFocus = keepFocus()
  const endSilence = keepSilent()
  // The way back leads out of no call: there is a button for that.
  const release = holdBackKey(() => {})
  const closeView = openView(CallScreen, {
    call,
    onReady: async (own: HTMLElement, other: HTMLElement) => (await opened)?.draw(own, other),
    onAccept: accept,
    onEnd: hangUp,
    async onMute() {
      call.isMuted = !call.isMuted
      await (await opened)?.setMicrophone(!call.isMuted)
    },
    async onCamera() {
      const isOn = !call.own
      await (await opened)?.setCamera(isOn)
      if (isOn && !call.own && stands(call)) showToast({ title: t('call.noCamera'), duration: 2500 })
    },
  })
  current = {
    call,
    stopRinging: ring(about.isIncoming ? 'incoming' : 'outgoing'),
    close() {
      closeView()
      endSilence()
      release()
      returnFocus()
    },
  }
  void attempt(messaging.profiles([userID])).then((profiles) => {
    const [profile] = profiles ?? []
    Object.assign(call, { name: profile?.nick || userID, face: profile?.avatar })
  })
}

/** Calls somebody, unless the user is on the phone by then. */
export async function call(messaging: Messaging, userID: string, hasPicture: boolean): Promise<void> {
  const unmask = showLoading()
  const service = await attempt(calls(messaging)).finally(unmask)
  if (!service) return showToast(words.failed())
  await explain(hasPicture)
  if (current) return
  show(messaging, userID, { isIncoming: false, hasPicture })
  await service.call(userID, hasPicture)
}

/** Takes what others do who call the user. */
export const hear = async (messaging: Messaging, news: unknown) =>
  (await attempt(calls(messaging)))?.hear(news)

/** ms; a service that doesn't answer keeps nobody from signing out, or in. */
const patience = 3000

/** Ends the call that runs, and the user's calls with their session. */
export async function close(): Promise<void> {
  const former = opened
  opened = undefined
  const closed = former?.then(
    (service) => service.close(),
    () => {},
  )
  await Promise.race([closed, new Promise((resolve) => setTimeout(resolve, patience))])
  leave()
}
