export const getUserLocationInterval = (): Promise<{ latitude: number; longitude: number }> =>
  Promise.reject('')
