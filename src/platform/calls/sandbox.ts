import { log } from '../log'
import { askSandbox } from '../messaging/sandbox'
import type { LineNews, Said } from './line'
import type { CallEnd, Calls, CallWatcher } from './types'

/** ms that a call rings. */
const patience = 30_000

type Ring = Extract<LineNews, { kind: 'rings' }>

interface Line {
  /** Empty until it rings. */
  id: string
  isOutgoing: boolean
  /** Whom the user calls, and the call that has come from them meanwhile. */
  to?: string
  crossing?: Ring
  hasPicture: boolean
  /** What the user says and shows, and what comes from the other. */
  own: MediaStream
  other: MediaStream
  peer?: RTCPeerConnection
  timer?: ReturnType<typeof setTimeout>
}

const openCamera = () => navigator.mediaDevices.getUserMedia({ video: { facingMode: 'user' } })

const stop = (stream: MediaStream) => stream.getTracks().forEach((track) => track.stop())

/** The microphone, and the camera if there is one. */
async function openDevices(hasPicture: boolean) {
  const own = await navigator.mediaDevices.getUserMedia({ audio: true })
  const camera = hasPicture ? await openCamera().catch(() => undefined) : undefined
  camera?.getTracks().forEach((track) => own.addTrack(track))
  return own
}

const showsPicture = ({ own }: Line) => own.getVideoTracks().length > 0

/**
 * A box keeps its player: one that is taken out of the page may go on sounding. One that is given an empty stream stays
 * silent when a voice is added to it.
 */
function play(box: HTMLElement, stream: MediaStream, isMuted: boolean) {
  if (!stream.getTracks().length) return
  const video = box.querySelector('video') ?? box.appendChild(document.createElement('video'))
  if (video.srcObject === stream) return
  Object.assign(video, { autoplay: true, playsInline: true, muted: isMuted, srcObject: stream })
  // By itself only what is seen begins to play. It refuses to when the next stream comes first.
  video.play().catch(() => {})
}

/** Sends what the user's devices give now. */
const fill = ({ peer, own }: Line) =>
  Promise.all(
    peer?.getTransceivers().map((way) => {
      way.direction = 'sendrecv'
      const track = own.getTracks().find(({ kind }) => kind === way.receiver.track.kind)
      return way.sender.replaceTrack(track ?? null)
    }) ?? [],
  )

/** With all ways to this browser: on one machine, or in one network, they are known at once. */
async function describe(peer: RTCPeerConnection) {
  await peer.setLocalDescription()
  await new Promise<void>((resolve) => {
    const look = () => peer.iceGatheringState === 'complete' && resolve()
    peer.addEventListener('icegatheringstatechange', look)
    look()
  })
  return peer.localDescription!.toJSON() as RTCSessionDescriptionInit
}

/** Two browsers in one world of the sandbox talk to each other directly. It only brings them together. */
export function sandboxCalls(watcher: CallWatcher): Calls {
  let line: Line | undefined
  let boxes: [own: HTMLElement, other: HTMLElement] | undefined

  const begin = (about: Pick<Line, 'id' | 'isOutgoing' | 'hasPicture' | 'to'>): Line =>
    (line = { ...about, own: new MediaStream(), other: new MediaStream() })

  function show() {
    if (!boxes || !line) return
    play(boxes[0], line.own, true)
    play(boxes[1], line.other, false)
  }

  function drop({ timer, peer, own }: Line) {
    line = boxes = undefined
    clearTimeout(timer)
    peer?.close()
    stop(own)
  }

  function finish(why: CallEnd) {
    if (!line) return
    drop(line)
    watcher.ends(why)
  }

  function ring({ id, from, hasPicture }: Ring) {
    begin({ id, isOutgoing: false, hasPicture })
    watcher.rings(from, hasPicture)
  }

  async function leave(why: CallEnd) {
    const id = line?.id
    finish(why)
    if (id) await askSandbox('hangUp', id, why === 'missed').catch(() => {})
  }

  /** False where there is no microphone, or the call has ended meanwhile. */
  async function open(mine: Line): Promise<boolean> {
    try {
      const own = await openDevices(mine.hasPicture)
      if (line !== mine) {
        stop(own)
        return false
      }
      mine.own = own
    } catch (failure) {
      log.warn('no microphone for the call', failure)
      if (line === mine) await leave('noMicrophone')
      return false
    }
    show()
    watcher.showsPicture('own', showsPicture(mine))
    return true
  }

  function connect(mine: Line): RTCPeerConnection {
    const peer = (mine.peer = new RTCPeerConnection())
    peer.addEventListener('track', ({ track }) => {
      mine.other.addTrack(track)
      if (line === mine) show()
    })
    peer.addEventListener('connectionstatechange', () => {
      if (peer.connectionState === 'failed' && line === mine) void leave('failed')
    })
    return peer
  }

  const say = (mine: Line, said: Said) =>
    askSandbox('passOn', mine.id, { hasPicture: showsPicture(mine), ...said })

  async function offer(mine: Line) {
    const peer = connect(mine)
    for (const kind of mine.hasPicture ? ['audio', 'video'] : ['audio']) peer.addTransceiver(kind)
    await fill(mine)
    await say(mine, { description: await describe(peer) })
  }

  async function listenTo(mine: Line, { description, hasPicture }: Said) {
    if (hasPicture !== undefined) watcher.showsPicture('other', hasPicture)
    if (!description) return
    if (mine.isOutgoing) return mine.peer?.setRemoteDescription(description)
    const peer = connect(mine)
    await peer.setRemoteDescription(description)
    await fill(mine)
    await say(mine, { description: await describe(peer) })
  }

  /** What goes wrong while the two are brought together ends the call, unless that is what went wrong. */
  const carry = (mine: Line, work: Promise<unknown>) =>
    void work.catch((failure: unknown) => {
      log.warn('call not connected', failure)
      if (line === mine) void leave('failed')
    })

  return {
    async call(userID, hasPicture) {
      const mine = begin({ id: '', isOutgoing: true, hasPicture, to: userID })
      if (!(await open(mine))) return
      // Named here: the other may take the call before the answer has come, or the answer may get lost.
      const id = (mine.id = crypto.randomUUID())
      mine.timer = setTimeout(() => void leave('missed'), patience)
      const rings = await askSandbox<boolean>('ring', id, userID, hasPicture).catch(() => undefined)
      if (line === mine) {
        if (rings === false && mine.crossing) {
          // Both have called at once: the first call stands.
          drop(mine)
          ring(mine.crossing)
        } else if (rings === false) finish('busy')
        else if (!rings && !mine.peer) await leave('failed')
      }
      // Taken back before it rang.
      else if (rings) await askSandbox('hangUp', id, false).catch(() => {})
    },
    async accept() {
      const mine = line
      if (!mine || !(await open(mine))) return
      try {
        await askSandbox('take', mine.id)
        if (line === mine) watcher.begins()
      } catch {
        if (line === mine) finish('failed')
      }
    },
    end: () => leave('ended'),
    async setMicrophone(isOn) {
      for (const track of line?.own.getAudioTracks() ?? []) track.enabled = isOn
    },
    async setCamera(isOn) {
      const mine = line
      if (!mine) return
      const camera = isOn ? await openCamera().catch(() => undefined) : undefined
      if (line !== mine) return void (camera && stop(camera))
      for (const track of mine.own.getVideoTracks()) {
        track.stop()
        mine.own.removeTrack(track)
      }
      camera?.getTracks().forEach((track) => mine.own.addTrack(track))
      watcher.showsPicture('own', showsPicture(mine))
      carry(
        mine,
        fill(mine).then(() => say(mine, {})),
      )
    },
    draw(own, other) {
      boxes = [own, other]
      show()
    },
    hear(news) {
      const told = news as LineNews
      if (told.kind === 'rings') {
        if (!line) return ring(told)
        if (line.to === told.from) line.crossing = told
        return
      }
      const mine = line
      if (mine?.crossing?.id === told.id && told.kind === 'ended') mine.crossing = undefined
      if (!mine || mine.id !== told.id) return
      if (told.kind === 'ended') return finish(told.why)
      if (told.kind === 'says') return carry(mine, listenTo(mine, told.said))
      clearTimeout(mine.timer)
      watcher.begins()
      carry(mine, offer(mine))
    },
    close: () => leave('ended'),
  }
}
