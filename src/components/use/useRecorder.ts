import { onScopeDispose, ref } from 'vue'
import { t } from '@/app/translator'
import { isForeground } from '@/platform/device'
import { showToast } from '@/platform/dialogs'
import { startRecorder, type Recorder, type RecorderSettings, type Take } from '@/platform/media/recorder'
import { whileShown } from '@/platform/pages'
import { showPermissionSpecification } from '@/platform/permissions'

/**
 * For a button that records while it is held: `start` when it is pressed, `stop` when it is let go.
 *
 *     const take = await start()
 *     if (take) send(await take.file())
 *
 * `start` gives nothing when the button was let go before the microphone was there, as with a first press, which has the
 * user asked for it, and when the page has gone. It fails with a text where there is no microphone to use.
 */
export function useRecorder(settings: Partial<RecorderSettings> = {}) {
  const isRecording = ref(false)
  /** Whole seconds since the recording began. */
  const seconds = ref(0)
  let held: object | undefined
  let recorder: Recorder | undefined

  async function start(): Promise<Take | undefined> {
    const mine = (held = {})
    await showPermissionSpecification({ permissionKey: 'RECORD' })
    if (held !== mine) return
    const opened = await startRecorder(settings)
    if (held !== mine) return void opened.stop()
    recorder = opened
    isRecording.value = true
    seconds.value = 0
    const clock = setInterval(() => seconds.value++, 1000)
    const take = await opened.ended
    clearInterval(clock)
    recorder = undefined
    isRecording.value = false
    return held === gone ? undefined : take
  }

  function stop() {
    held = undefined
    recorder?.stop()
  }

  /** Held in place of the button once its page has gone: nobody would know any more what is recorded here. */
  const gone = {}
  function drop() {
    stop()
    held = gone
  }
  /** For when the phone takes the screen or the finger's touch, for a call say: nobody has let go to send. */
  function cutOff() {
    if (isRecording.value) showToast(t('widgets.recordingCutOff'))
    drop()
  }
  whileShown(() => () => (isForeground() ? drop() : cutOff()))
  onScopeDispose(drop)

  return { isRecording, seconds, start, stop, cutOff }
}
