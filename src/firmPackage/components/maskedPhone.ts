/** A phone number without the four digits behind its first three; what is no number of eight digits stays. */
export const maskedPhone = (phone: string | null | undefined) =>
  (phone ?? '').replace(/^(\d{3})\d{4}(?=\d)/, '$1****')
