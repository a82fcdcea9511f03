import { soundContext } from './sound'

/** A tone's frequencies in Hz, how long it sounds and after what time it comes again, in s. */
const tones = {
  /** Somebody calls. */
  incoming: { notes: [784, 988], length: 0.9, every: 2.4, loud: 0.22 },
  /** It rings at the other's. */
  outgoing: { notes: [440], length: 1, every: 4, loud: 0.06 },
}

/** Rings until the returned function is called. A phone that has not been touched yet stays silent. */
export function ring(kind: keyof typeof tones): () => void {
  const { notes, length, every, loud } = tones[kind]
  const context = soundContext()
  const all = new GainNode(context)
  all.connect(context.destination)
  const resume = () => void context.resume().catch(() => {})
  const sound = () => {
    notes.forEach((frequency, at) => {
      const tone = new OscillatorNode(context, { frequency })
      const volume = new GainNode(context, { gain: 0 })
      const start = context.currentTime + (at * length) / notes.length
      const end = start + length / notes.length
      volume.gain.setTargetAtTime(loud, start, 0.01)
      volume.gain.setTargetAtTime(0, end - 0.08, 0.03)
      tone.connect(volume).connect(all)
      tone.start(start)
      tone.stop(end)
    })
    // Before the first tap a browser only complains.
    if (kind === 'incoming' && navigator.userActivation?.hasBeenActive) navigator.vibrate?.([400, 200, 400])
  }
  resume()
  sound()
  const timer = setInterval(() => (context.state === 'running' ? sound() : resume()), every * 1000)
  let isOver = false
  return () => {
    if (isOver) return
    isOver = true
    clearInterval(timer)
    all.disconnect()
    void context.suspend()
  }
}
