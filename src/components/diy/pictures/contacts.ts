/** Somebody of the shop whom customers can reach. */
export interface Contact {
  logoUri?: string
  userName?: string
  phone?: string | number
  wechat?: string | number
}
