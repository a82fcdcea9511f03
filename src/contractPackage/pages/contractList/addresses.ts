/** An address as the service links it, with the part that the client opens in place of the service's own. */
export const withDomain = (address: string | null | undefined, theirs: string, ours: string) =>
  address && theirs && ours ? address.replace(theirs, () => ours) : (address ?? '')
