/** An address that the user keeps with the platform. */
export interface SavedAddress {
  userName: string
  telNumber: string
  provinceName: string
  cityName: string
  countyName: string
  detailInfo: string
}

/**
 * Lets the user choose one of them, which they allow first. Fails with a text: "chooseAddress:cancel" when the user
 * chose none, another one where the platform keeps no addresses, as every container and browser does that this client
 * runs in.
 */
export const chooseSavedAddress = (): Promise<SavedAddress> =>
  Promise.reject('chooseAddress:fail not supported')
