import type { ChatSDK } from '@tencentcloud/chat'
import library from 'tuicall-engine-webrtc'
import { log } from '../log'
import type { ChatIdentity } from '../messaging'
import type { CallEnd, Calls, CallWatcher } from './types'

/** What the client uses of the service's engine, whose own types say nothing about its events. */
interface Engine {
  on(event: string, heard: (news: Record<string, unknown>) => void): void
  setLogLevel(level: number): void
  login(identity: ChatIdentity): Promise<unknown>
  destroyInstance(): Promise<unknown>
  call(wanted: { userID: string; type: number }): Promise<{ code?: number } | undefined>
  accept(): Promise<unknown>
  reject(): Promise<unknown>
  hangup(): Promise<unknown>
  openCamera(view: string): Promise<unknown>
  closeCamera(): Promise<unknown>
  startRemoteView(view: { userID: string; videoViewDomID: string }): Promise<unknown>
  openMicrophone(): Promise<unknown>
  closeMicrophone(): Promise<unknown>
}
const { TUICallEngine } = library as unknown as {
  TUICallEngine: { createInstance(options: { SDKAppID: number; tim: object }): Engine }
}

const voice = 1
const video = 2

const invitation = 'newInvitationReceived'
interface Signal {
  name: string
  data: {
    inviteID: string
    inviter?: string
    groupID?: string
    /** JSON, which says whether somebody calls, or hangs up. */
    data?: string
  }
}

/** The engine names its boxes by their ids. */
const views = { own: 'call-own-view', other: 'call-other-view' }

/** Why a call that nobody took has ended, by the engine's words. Without one, another phone of the user has taken it. */
const reasons: Record<string, CallEnd> = {
  reject: 'refused',
  busyline: 'busy',
  timeout: 'missed',
  normal: 'cancelled',
}

/** Why a call could not be made, by the engine's codes. */
const failures: Record<number, CallEnd> = {
  [-1001]: 'unavailable',
  [-1002]: 'unavailable',
  [-1101]: 'noMicrophone',
}
const endOf = (failure: unknown): CallEnd =>
  failures[Number((failure as { code?: number })?.code)] ?? 'failed'

/** The messaging service's calls, over the client with which the user is signed in. */
export function cloudCalls(
  client: ChatSDK,
  { appId, userID, userSig }: ChatIdentity & { appId: number },
  watcher: CallWatcher,
): Calls {
  interface Call {
    isOutgoing: boolean
    isTaken: boolean
    hasPicture: boolean
    /** Whom the user calls, and when the engine has done so. */
    to?: string
    sent?: Promise<{ code?: number } | undefined>
    givesWay?: boolean
  }
  let call: Call | undefined

  const known = new Set<string>()
  /** The engine's own ear for invitations. */
  let invite: (signal: Signal) => void = () => {}
  const overheard = new Proxy(client, {
    get: (target, name) =>
      name !== 'addSignalingListener'
        ? (Reflect.get(target, name) as unknown)
        : (event: string, hear: (signal: Signal) => void, engine: unknown) => {
            if (event !== invitation) return target.addSignalingListener(event, hear, engine)
            invite = (signal) => {
              if (known.has(signal.data.inviteID)) return
              known.add(signal.data.inviteID)
              const ring = () => hear.call(engine, signal)
              if (!call || !isCrossing(call, signal)) ring()
              // Each engine would call its user busy: the call of one of them stands, the same for both.
              else if (userID > call.to!) void giveWay(call, ring)
            }
            target.addSignalingListener(event, invite)
          },
  })

  const engine = TUICallEngine.createInstance({ SDKAppID: appId, tim: overheard })
  // It would write who calls whom into the console.
  engine.setLogLevel(4)
  const ready = engine.login({ userID, userSig })
  ready.catch((failure: unknown) => log.warn('calls not ready', failure))

  function finish(why: CallEnd) {
    if (!call) return
    call = undefined
    watcher.ends(why)
  }

  function begin() {
    if (!call || call.isTaken) return
    call.isTaken = true
    watcher.begins()
    if (call.isOutgoing) void attempt(engine.openMicrophone())
  }

  const attempt = (work: Promise<unknown>) =>
    work.then(
      () => true,
      (failure: unknown) => {
        log.warn('call', failure)
        return false
      },
    )

  async function setCamera(isOn: boolean) {
    const done = await attempt(isOn ? engine.openCamera(views.own) : engine.closeCamera())
    if (call) watcher.showsPicture('own', isOn && done)
  }

  /** Ends the call in the engine, whatever it is to it by now. */
  const drop = ({ isOutgoing, isTaken }: Call) =>
    attempt(isOutgoing || isTaken ? engine.hangup() : engine.reject())

  /** Whether somebody calls whom the user is calling. */
  const isCrossing = ({ isTaken, to }: Call, { data: { inviter, groupID, data = '' } }: Signal) =>
    !isTaken && Boolean(to) && to === inviter && !groupID && /audioCall|videoCall/.test(data)

  /** Takes the user's own call back for the one that has come. */
  async function giveWay(mine: Call, ring: () => void) {
    mine.givesWay = true
    call = undefined
    if (mine.sent) await attempt(mine.sent)
    await drop(mine)
    ring()
  }

  engine.on('onCallReceived', ({ callerId, callMediaType, groupID }) => {
    // Calls of whole groups have no screen here.
    if (groupID) return void attempt(engine.reject())
    const hasPicture = Number(callMediaType) === video
    call = { isOutgoing: false, isTaken: false, hasPicture }
    watcher.rings(String(callerId), hasPicture)
  })
  engine.on('onUserAccept', begin)
  engine.on('onUserEnter', begin)
  engine.on('onUserVideoAvailable', ({ userID: other, isVideoAvailable }) => {
    watcher.showsPicture('other', isVideoAvailable === true)
    if (isVideoAvailable)
      void attempt(engine.startRemoteView({ userID: String(other), videoViewDomID: views.other }))
  })
  engine.on('onCallCanceled', ({ reason }) => finish(reasons[String(reason)] ?? 'elsewhere'))
  engine.on('onCallEnd', () => finish('ended'))
  engine.on('onKickedOut', () => finish('ended'))

  const leave = () => void (call && drop(call))
  addEventListener('pagehide', leave)

  return {
    async call(to, hasPicture) {
      const mine: Call = (call = { isOutgoing: true, isTaken: false, hasPicture, to })
      try {
        await ready
        if (call !== mine) return
        mine.sent = engine.call({ userID: to, type: hasPicture ? video : voice })
        const answer = await mine.sent
        // The engine takes nothing back before it has called.
        if (call !== mine) return void (mine.givesWay || (await drop(mine)))
        if (answer?.code !== 0) return finish('failed')
        if (hasPicture) await setCamera(true)
      } catch (failure) {
        log.warn('call', failure)
        if (call === mine) finish(endOf(failure))
      }
    },
    async accept() {
      const mine = call
      if (!mine) return
      try {
        await engine.accept()
        // Hung up before the engine had taken it: it would go on listening.
        if (call !== mine) return void (!call && (await attempt(engine.hangup())))
        begin()
        if (mine.hasPicture) await setCamera(true)
      } catch (failure) {
        log.warn('call', failure)
        await attempt(engine.reject())
        if (call === mine) finish(endOf(failure))
      }
    },
    async end() {
      const mine = call
      finish('ended')
      if (mine) await drop(mine)
    },
    setMicrophone: async (isOn) =>
      void (await attempt(isOn ? engine.openMicrophone() : engine.closeMicrophone())),
    setCamera,
    draw(own, other) {
      own.id = views.own
      other.id = views.other
    },
    hear(news) {
      const signal = news as Signal
      const { inviteID } = signal.data
      // One that was taken back while the engine came doesn't ring any more.
      if (signal.name !== invitation) known.add(inviteID)
      else
        void ready.then(
          () => invite(signal),
          () => {},
        )
    },
    async close() {
      removeEventListener('pagehide', leave)
      await this.end()
      await attempt(engine.destroyInstance())
    },
  }
}
