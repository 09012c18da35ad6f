const rate = 8000
const notes = [523, 659, 784, 659, 587, 698, 880, 698]

/** A few soft notes, as a WAV file: whatever music the app asks for. */
export function tune(): ArrayBuffer {
  const perNote = rate / 2
  const length = notes.length * perNote
  const file = new DataView(new ArrayBuffer(44 + length))
  const word = (at: number, letters: string) => [...letters].forEach((letter, i) => file.setUint8(at + i, letter.charCodeAt(0)))
  word(0, 'RIFF')
  file.setUint32(4, 36 + length, true)
  word(8, 'WAVEfmt ')
  file.setUint32(16, 16, true)
  file.setUint16(20, 1, true) // plain samples
  file.setUint16(22, 1, true) // one channel
  file.setUint32(24, rate, true)
  file.setUint32(28, rate, true)
  file.setUint16(32, 1, true)
  file.setUint16(34, 8, true)
  word(36, 'data')
  file.setUint32(40, length, true)
  for (let i = 0; i < length; i++) {
    const within = i % perNote
    const loud = 30 * Math.exp((-3 * within) / perNote)
    file.setUint8(44 + i, 128 + Math.round(loud * Math.sin((2 * Math.PI * notes[Math.floor(i / perNote)]! * within) / rate)))
  }
  return file.buffer as ArrayBuffer
}
