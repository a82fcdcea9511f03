import { reactive } from 'vue'
import { log } from '@/platform/log'
import { soundPlayer } from '@/platform/sound'

/** What series and what courses in one piece are heard with. */
export type AudioOwner = 'series' | 'single'

interface Watch {
  /** Seconds that may be heard; without a limit all of it. */
  limit: number
  over: () => void
}

/**
 * One player for each kind of course page. It lives for the whole run: a course is heard on after its page has closed,
 * until something else is played.
 */
function createAudio() {
  const player = soundPlayer()
  const state = reactive({ source: '', time: 0, playing: false })
  let watch: Watch = { limit: Infinity, over: () => {} }

  function stop() {
    player.pause()
    // The next time it begins anew.
    player.currentTime = 0
  }

  player.addEventListener('play', () => (state.playing = true))
  for (const event of ['pause', 'ended']) player.addEventListener(event, () => (state.playing = false))
  player.addEventListener('error', () => {
    state.playing = false
    log.warn('audio', player.error?.message)
  })
  player.addEventListener('timeupdate', () => {
    state.time = player.currentTime
    if (!state.playing || player.currentTime <= watch.limit) return
    stop()
    watch.over()
  })

  return {
    state,
    /** Makes it ready to be played, from its beginning. */
    prepare(source: string, next: Watch) {
      watch = next
      player.pause()
      state.playing = false
      state.time = 0
      state.source = source
      if (source) player.src = source
      else player.removeAttribute('src')
    },
    /** A start that is refused or fails is told by the player's own events. */
    play: () => void player.play().catch(() => (state.playing = false)),
    pause: () => player.pause(),
    stop,
  }
}

type CourseAudio = ReturnType<typeof createAudio>

const players: { [owner in AudioOwner]?: CourseAudio } = {}
export const courseAudio = (owner: AudioOwner) => (players[owner] ??= createAudio())
