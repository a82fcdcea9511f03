/** What the service refuses with. */
export class ChatRefused extends Error {
  code: number
  constructor(code: number, message: string) {
    super(message)
    this.code = code
  }
}
