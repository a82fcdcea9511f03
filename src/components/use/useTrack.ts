import { onScopeDispose, ref, watch, type Ref } from 'vue'
import { log } from '@/platform/log'
import { whileShown } from '@/platform/pages'
import { soundPlayer } from '@/platform/sound'

/**
 * One sound with its position, in s. It stops with its page, and its player goes with whatever holds it. A sound that
 * `failed` is fetched anew by the next `play`.
 */
export function useTrack(address: () => string | undefined, wanted: Readonly<Ref<boolean>>) {
  const durationSec = ref(0)
  const currentTimeSec = ref(0)
  const isPlaying = ref(false)
  const failed = ref(false)

  const player = soundPlayer()
  player.addEventListener('durationchange', () => {
    durationSec.value = Number.isFinite(player.duration) ? player.duration : 0
  })
  player.addEventListener('timeupdate', () => (currentTimeSec.value = player.currentTime))
  player.addEventListener('play', () => (isPlaying.value = true))
  player.addEventListener('pause', () => (isPlaying.value = false))
  player.addEventListener('error', () => {
    isPlaying.value = false
    failed.value = true
    log.warn('audio', player.error?.message)
  })

  watch(
    () => (wanted.value ? address() : undefined),
    (source) => {
      durationSec.value = currentTimeSec.value = 0
      // A player that gets another sound doesn't tell that it has stopped.
      player.pause()
      isPlaying.value = failed.value = false
      if (!source) return
      player.preload = 'metadata'
      player.src = source
    },
    { immediate: true },
  )

  function play() {
    if (isPlaying.value) return player.pause()
    if (failed.value) player.load()
    failed.value = false
    // A refused or broken start is told by the player's own events.
    void player.play().catch(() => (isPlaying.value = false))
  }

  whileShown(() => () => player.pause())
  onScopeDispose(() => {
    player.pause()
    player.removeAttribute('src')
    player.load()
    player.remove()
  })

  return { durationSec, currentTimeSec, isPlaying, failed, play }
}
