/** Why a call is over. `unavailable`: the service doesn't offer calls. */
export type CallEnd =
  | 'ended'
  | 'refused'
  | 'busy'
  | 'missed'
  | 'cancelled'
  | 'elsewhere'
  | 'noMicrophone'
  | 'unavailable'
  | 'failed'

/**
 * Voice and video calls of the signed-in user, one at a time. Nothing here rejects: whatever happens, the watcher hears
 * of it.
 */
export interface Calls {
  call(userID: string, hasPicture: boolean): Promise<void>
  /** Takes the call that rings. */
  accept(): Promise<void>
  /** Refuses the call that rings, takes back one's own, or hangs up. */
  end(): Promise<void>
  setMicrophone(isOn: boolean): Promise<void>
  setCamera(isOn: boolean): Promise<void>
  /** The boxes that show the two pictures. The other's plays their voice, also without a picture. */
  draw(own: HTMLElement, other: HTMLElement): void
  /** Takes what `onCallers` has told. */
  hear(news: unknown): void
  /** Ends with the user's session. */
  close(): Promise<void>
}

export interface CallWatcher {
  rings: (from: string, hasPicture: boolean) => void
  /** One of the two has taken the call. */
  begins: () => void
  showsPicture: (whose: 'own' | 'other', isOn: boolean) => void
  ends: (why: CallEnd) => void
}
