import { endingOf, localFile } from '../files'
import { codeFor } from '../lateCode'
import { log } from '../log'
import { keepSilent } from '../sound'
import type { LocalFile } from '.'
import type { Mp3Settings } from './mp3'

export interface RecorderSettings extends Mp3Settings {
  /** The recording ends by itself after so many ms. */
  longest: number
}

/** What was recorded. */
export interface Take {
  /** ms */
  duration: number
  /**
   * Makes a file of it that every phone can play, an MP3. Where the browser can't, it is the browser's own kind of
   * recording: better that than nothing.
   */
  file: () => Promise<LocalFile>
}

export interface Recorder {
  stop: () => void
  /** Resolves when the recording has ended: stopped, at its limit, or because the phone took the microphone away. */
  ended: Promise<Take>
}

const speech: RecorderSettings = { longest: 60_000, sampleRate: 16_000, bitRate: 96 }

/** ms to wait for the encoder's code, which loads during the first recording. */
const patience = 15_000

async function openMicrophone() {
  let hangUp = () => {}
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } })
    hangUp = () => stream.getTracks().forEach((track) => track.stop())
    return { recorder: new MediaRecorder(stream, { audioBitsPerSecond: 128_000 }), hangUp }
  } catch (error) {
    hangUp()
    throw `recorder:fail ${error instanceof Error ? error.name : String(error)}`
  }
}

/**
 * Records the microphone. Fails with a text when there is none, or the user refuses it. Show what the permission is for
 * first: `showPermissionSpecification`; a button that is held while one speaks has `components/use/useRecorder`.
 */
export async function startRecorder(settings: Partial<RecorderSettings> = {}): Promise<Recorder> {
  const { longest, ...format } = { ...speech, ...settings }
  const { recorder, hangUp } = await openMicrophone()
  const encoder = codeFor(() => import('./mp3')).catch(() => undefined)
  const parts: Blob[] = []
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data))

  const stop = () => {
    if (recorder.state !== 'inactive') recorder.stop()
  }
  const begun = performance.now()
  const timer = setTimeout(stop, longest)
  const ended = new Promise<Take>((resolve) =>
    recorder.addEventListener('stop', () => {
      clearTimeout(timer)
      hangUp()
      const duration = Math.min(Math.round(performance.now() - begun), longest)
      const own = new Blob(parts, { type: recorder.mimeType })
      resolve({ duration, file: () => fileOf(own, format, encoder) })
    }),
  )
  recorder.start()
  recorder.addEventListener('stop', keepSilent())
  return { stop, ended }
}

async function fileOf(
  own: Blob,
  format: Mp3Settings,
  encoder: Promise<typeof import('./mp3') | undefined>,
): Promise<LocalFile> {
  const late = new Promise<undefined>((resolve) => setTimeout(resolve, patience))
  let file = own
  try {
    file = (await (await Promise.race([encoder, late]))?.toMp3(own, format)) ?? own
  } catch (error) {
    log.warn('recording left as it is', error)
  }
  const name = `voice_${Date.now()}.${file === own ? endingOf(own.type, 'webm') : 'mp3'}`
  return { path: localFile(file, name), name, size: file.size, type: file.type }
}
