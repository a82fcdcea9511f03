import { clockOf } from '../countDownParts'

/** How long a call lasts, from ms: minutes and seconds, before them the hours if there are any. */
export function lengthOf(ms: number): string {
  const [hours, ...rest] = clockOf(ms)
  return (hours === '00' ? rest : [hours, ...rest]).join(':')
}
