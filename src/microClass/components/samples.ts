// What the sample pages of courses show. It belongs to no course.

const tones = ['c8704f', '8ea584', '86a3b5', 'dfa544', 'a891b5', '5f7a5c', 'dc9f95', 'c9a27a', '56606a']

/** An open book on a coloured ground. */
const picture = (tone: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 160 90"><rect width="160" height="90" fill="#${tone}" opacity=".3"/><path d="M80 30c-10-7-24-7-34-3v36c10-4 24-4 34 3 10-7 24-7 34-3V27c-10-4-24-4-34 3z" fill="#fff"/><path d="M80 30v36M54 36c6-1 12 0 18 2M54 45c6-1 12 0 18 2M88 38c6-2 12-3 18-2M88 47c6-2 12-3 18-2" fill="none" stroke="#${tone}" stroke-width="2.500"/></svg>`,
  )}`

export const samplePictures = tones.map(picture)

export interface SampleLesson {
  name: string
  date: string
  plays: number
  status: number
}

export const sampleLessons = ([0, 1, 2, 2, 5] as const).map((status, at): SampleLesson => ({
  name: `示例课时 ${at + 1}`,
  date: `2024-05-0${at + 1}`,
  plays: 120 + at * 31,
  status,
}))
