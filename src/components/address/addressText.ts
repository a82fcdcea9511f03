import type { UserAddress } from '@/utils/api'

/** A delivery address in one line, as every page shows it. Its form stores the door number behind dashes. */
export const addressText = (address?: Partial<UserAddress> | null) =>
  address
    ? [address.provinceName, address.cityName, address.countyName, address.detailInfo]
        .filter(Boolean)
        .join('')
        .replaceAll('--', ' ')
    : ''
