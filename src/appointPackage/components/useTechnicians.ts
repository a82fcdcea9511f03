/*
 * Loads the technicians for the first of the booked lines; line, shop and, for some tenants, the
 * user's place are read whenever the record loads.
 */
import { tenantHas } from '@/app/tenants'
import { getIndexLocation } from '@/common/location'
import { useRecord } from '@/components/use/useRecord'
import { attempt, getAppointShopperList, listOf } from '@/utils/api'
import { bookedLines } from './booking/booking'

/** Who can perform the service that is being booked, at a shop. */
export const useTechnicians = (shopId: () => string | undefined) =>
  useRecord(async () => {
    // A failed lookup gives undefined, and the list is then asked for without coordinates.
    const near = tenantHas('choosesPlaceOfService')
      ? await attempt(getIndexLocation().catch(() => undefined))
      : undefined
    const { data } = await getAppointShopperList({
      projectId: bookedLines()[0]?.spuId ?? '',
      shopId: shopId() || undefined,
      ...(near && { latitude: near.latitude, longitude: near.longitude }),
    })
    return { data: listOf(data?.appointListResponses) }
  })
