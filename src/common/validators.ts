/** A mainland mobile number, without area code or separators. */
export const validateMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

export const validateEmail = (text: string) => /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(text)

/** A mainland identity card's: region, day of birth, serial number and, in the long form, a check character. */
export const validateIdCard = (text: string) =>
  /^[1-9]\d{5}((18|19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]|\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3})$/.test(
    text,
  )
