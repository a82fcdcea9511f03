import { isNative } from './device'
import { offerFile } from './files'

/** Somebody as they are kept in the phone's address book. */
export interface PhoneContact {
  name: string
  mobile?: string | null
  email?: string | null
  organisation?: string | null
  /** Their post there. */
  title?: string | null
  weChat?: string | null
  remark?: string | null
  /** Address of a picture. */
  picture?: string | null
}

declare global {
  interface Window {
    /** The phone's address book, if the container has a plug-in that writes to it. */
    HalvenneContacts?: { add(contact: PhoneContact): Promise<void> }
  }
}

const escaped = (text: string) => text.replace(/[\\,;]/g, '\\$&').replace(/\r?\n/g, '\\n')

/** The contact as phones exchange it. */
function contactCard(contact: PhoneContact): string {
  const fields: [string, string | null | undefined][] = [
    ['FN', contact.name],
    ['NICKNAME', contact.name],
    ['TEL;TYPE=CELL', contact.mobile],
    ['EMAIL', contact.email],
    ['ORG', contact.organisation],
    ['TITLE', contact.title],
    ['X-WECHAT', contact.weChat],
    ['NOTE', contact.remark],
  ]
  const lines = fields.flatMap(([field, value]) => (value ? `${field}:${escaped(value)}` : []))
  if (contact.picture) lines.push(`PHOTO;VALUE=URI:${new URL(contact.picture, document.baseURI).href}`)
  return ['BEGIN:VCARD', 'VERSION:3.0', `N:;${escaped(contact.name)};;;`, ...lines, 'END:VCARD', ''].join(
    '\r\n',
  )
}

/** Adds somebody to the phone's address book; a browser gives the user a file that the address book opens. */
export async function addPhoneContact(contact: PhoneContact): Promise<void> {
  if (window.HalvenneContacts) return window.HalvenneContacts.add(contact)
  if (isNative()) throw 'addPhoneContact:fail no address book'
  offerFile(new Blob([contactCard(contact)], { type: 'text/vcard' }), `${contact.name}.vcf`)
}
