import type { FoodUserAddress, UserAddress } from '@/utils/api'

/** A delivery address in one line, as every page shows it. Its form stores the door number behind dashes. */
export const addressText = (address?: Partial<UserAddress> | null) =>
  address
    ? [address.provinceName, address.cityName, address.countyName, address.detailInfo]
        .filter(Boolean)
        .join('')
        .replaceAll('--', ' ')
    : ''

/** Where something goes and who takes it, for whoever compares: an address keeps its id when it is corrected. */
export const receiverIn = ({
  provinceName,
  cityName,
  countyName,
  address,
  detailInfo,
  userName,
  telNum,
}: FoodUserAddress = {}) => [provinceName, cityName, countyName, address, detailInfo, userName, telNum]
