/** The phone number that the user has let the platform hand over, encrypted for the server. */
export interface PhoneAuthorisation {
  encryptedData?: string
  [field: string]: unknown
}

/**
 * Asks the user for the number of this phone; an answer without `encryptedData` means that they declined. Fails with a
 * text where the platform knows no number, as every container and browser does that this client runs in.
 */
export const authorisePhoneNumber = (): Promise<PhoneAuthorisation> =>
  Promise.reject('getPhoneNumber:fail not supported')
