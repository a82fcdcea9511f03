/** What the page that shows a photo hands over for its analysis. */
export interface TakenPhoto {
  path: string
  /** It lies on the web already. */
  isOnline: boolean
}
