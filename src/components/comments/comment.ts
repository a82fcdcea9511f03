/** A comment as it is shown, wherever it was made. */
export interface ShownComment {
  id: string
  name: string
  avatar: string
  time: string
  text: string
  answers: { name: string; text: string }[]
  /** All answers are shown at first. */
  open?: boolean
}

/** So many answers are shown of each comment until the user asks for more. */
export const fewAnswers = 2

/** How many answers a tap on their number leaves shown: all and few in turn, or with each tap ten more. */
export function answersAfterTap(shown: number, total: number, byTens: boolean): number {
  if (byTens) return shown < 10 ? 10 : shown + 10
  return shown < total ? Infinity : fewAnswers
}
