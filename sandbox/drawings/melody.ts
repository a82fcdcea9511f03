/**
 * Builds a tune of one-second notes in memory: a 44-byte header comes first, then one unsigned
 * byte for each sample.
 */
const rate = 8000
const tones = [523, 659, 784, 659, 587, 698, 880, 784, 659, 587, 523, 523]

/** A short tune as a WAV file: 8 bits, one channel. */
export function melody(): ArrayBuffer {
  const length = tones.length * rate
  const file = new DataView(new ArrayBuffer(44 + length))
  const text = (at: number, letters: string) =>
    [...letters].forEach((letter, i) => file.setUint8(at + i, letter.charCodeAt(0)))
  text(0, 'RIFF')
  file.setUint32(4, 36 + length, true)
  text(8, 'WAVEfmt ')
  file.setUint32(16, 16, true)
  file.setUint16(20, 1, true)
  file.setUint16(22, 1, true)
  file.setUint32(24, rate, true)
  file.setUint32(28, rate, true)
  file.setUint16(32, 1, true)
  file.setUint16(34, 8, true)
  text(36, 'data')
  file.setUint32(40, length, true)
  for (let i = 0; i < length; i++) {
    // Time restarts at 0 with each note, so every note is struck afresh and fades to about a
    // twentieth by its end.
    const time = (i % rate) / rate
    const sound = Math.sin(2 * Math.PI * tones[Math.floor(i / rate)]! * time) * Math.exp(-3 * time)
    // Silence is 128; a swing of 60 keeps samples within 68 to 188.
    file.setUint8(44 + i, 128 + Math.round(60 * sound))
  }
  return file.buffer as ArrayBuffer
}
