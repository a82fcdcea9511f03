import { getStorage } from '@/platform/storage'

/** The group leader and the pick-up point whose code brought the user here. */
export const groupLeaderHeaders = () => ({
  h: getStorage<string>('headGroup'),
  s: getStorage<string>('qrCodeMicroShopId'),
})
