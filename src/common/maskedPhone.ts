/** A text that names an account, "招商银行 (**** 5678)": of a long number, also one in groups, the last four digits. */
export const maskedAccount = (account: string | null | undefined) =>
  (account ?? '').replace(
    /\d(?:[ -]?\d){7,}/g,
    (number) => `****\u00a0${number.replace(/\D/g, '').slice(-4)}`,
  )

/** "138****8000". Some servers send phones as numbers. What is too short for a phone stays as it is. */
export function maskedPhone(phone: string | number | null | undefined): string {
  const text = String(phone ?? '')
  return text.length < 8 ? text : `${text.slice(0, 3)}****${text.slice(7)}`
}
