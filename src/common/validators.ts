/** A mainland mobile number, without area code or separators. */
export const validateMobile = (text: string) => /^1[3-9]\d{9}$/.test(text)

export const validateEmail = (text: string) => /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)+$/.test(text)
