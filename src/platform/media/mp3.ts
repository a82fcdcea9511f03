import { createMp3Encoder } from 'wasm-media-encoders'

export interface Mp3Settings {
  /** Hz */
  sampleRate: number
  /** kbit/s, one of those that the format knows. */
  bitRate: 48 | 64 | 96 | 128 | 160 | 192
}

/** s of sound that are encoded in one go; in between the page gets its turn. */
const slice = 2

/** Turns a sound of any kind that the browser itself can play into an MP3 with one channel. */
export async function toMp3(sound: Blob, { sampleRate, bitRate }: Mp3Settings): Promise<Blob> {
  // A context of this kind plays nothing: it is here for its sample rate, to which it brings what it decodes.
  const context = new OfflineAudioContext(1, 1, sampleRate)
  const decoded = await context.decodeAudioData(await sound.arrayBuffer())
  const samples = decoded.getChannelData(0)
  const encoder = await createMp3Encoder()
  encoder.configure({ channels: 1, sampleRate, outputSampleRate: sampleRate as 16000, bitrate: bitRate })
  const parts: BlobPart[] = []
  const step = slice * sampleRate
  for (let at = 0; at < samples.length; at += step) {
    // The encoder writes the next part over this one.
    parts.push(encoder.encode([samples.subarray(at, at + step)]).slice())
    await new Promise((resolve) => setTimeout(resolve))
  }
  parts.push(encoder.finalize().slice())
  return new Blob(parts, { type: 'audio/mpeg' })
}
