import type { CallEnd } from './types'

/** What the sandbox tells one phone about a call. */
export type LineNews = { id: string } & (
  | { kind: 'rings'; from: string; hasPicture: boolean }
  | { kind: 'taken' }
  | { kind: 'says'; said: Said }
  | { kind: 'ended'; why: CallEnd }
)

/** What two phones tell each other: how they are reached, and whether their camera is on. */
export interface Said {
  description?: RTCSessionDescriptionInit
  hasPicture?: boolean
}
