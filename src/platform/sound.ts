/** What has a stream is a call or a camera. */
const isHeard = ({ muted, srcObject }: HTMLMediaElement) => !muted && !srcObject

/** Stops all sounds and films, for a call or a recording. */
export function silence(besides?: HTMLMediaElement) {
  for (const player of document.querySelectorAll<HTMLMediaElement>('audio, video'))
    if (player !== besides && isHeard(player)) player.pause()
}

/** One thing speaks at a time: what begins to be heard stops all else, whatever plays it. */
export function followSounds() {
  for (const event of ['play', 'volumechange'])
    addEventListener(
      event,
      ({ target }) => {
        if (target instanceof HTMLMediaElement && !target.paused && isHeard(target)) silence(target)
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
