/** "138****8000". Some servers send phones as numbers. What is too short for a phone stays as it is. */
export function maskedPhone(phone: string | number | null | undefined): string {
  const text = String(phone ?? '')
  return text.length < 8 ? text : `${text.slice(0, 3)}****${text.slice(7)}`
}
