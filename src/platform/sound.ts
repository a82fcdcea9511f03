/** What has a stream is a call or a camera. */
const isHeard = ({ muted, srcObject }: HTMLMediaElement) => !muted && !srcObject

const players = () => [...document.querySelectorAll<HTMLMediaElement>('audio, video')].filter(isHeard)

function silence(besides?: HTMLMediaElement) {
  for (const player of players()) if (player !== besides) player.pause()
}

/** Calls and recordings under way. */
const speakers = new Set<object>()

/** Whether a sound, a film, a call or a recording is under way. */
export const isAnythingHeard = () => speakers.size > 0 || players().some(({ paused }) => !paused)

/**
 * Stops all sounds and films for a call or a recording. Until that is over, and calls the function that this gives, none
 * begins either: some do so by themselves.
 */
export function keepSilent(): () => void {
  const speaker = {}
  speakers.add(speaker)
  silence()
  return () => void speakers.delete(speaker)
}

/** One thing speaks at a time: what begins to be heard stops all else, whatever plays it. */
export function followSounds() {
  for (const event of ['play', 'volumechange'])
    addEventListener(
      event,
      ({ target }) => {
        if (target instanceof HTMLMediaElement && !target.paused && isHeard(target))
          silence(speakers.size ? undefined : target)
      },
      true,
    )
}

/** A player that no page shows. It stands in the document, so that all others know of it; whoever holds it removes it. */
export function soundPlayer(): HTMLAudioElement {
  const player = new Audio()
  player.preload = 'none'
  document.body.append(player)
  return player
}
