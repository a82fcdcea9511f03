import { ref, shallowRef } from 'vue'
import { getUserLocationInterval, reverseGeocoder, type UserLocation } from '@/common/location'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { getStorage, setStorage } from '@/platform/storage'
import { knownPlace, type DeliveryPlace } from '@/restaurantPackage/components/deliveryPlace'
import { attempt } from '@/utils/api'
import { getDistance } from '@/common/distance'

/** Until the client knows better. It never takes the place of what the user has said or the phone has found. */
const usualPlace: DeliveryPlace = { latitude: 23.095, longitude: 113.86522, address: '广东省东莞市' }

/** km: the phone never tells quite the same position twice. */
const sameStreet = 0.1

/** Whoever refuses the phone's position gets a usual one in its place, which has no accuracy. */
const phonePlace = () => {
  const place = getStorage<UserLocation>('user_location') || undefined
  return place?.accuracy === undefined ? undefined : place
}

/** Where the takeaway home looks for shops. `moved` runs whenever that is another place than before. */
export function usePlace(moved: () => unknown) {
  const user_location = shallowRef(knownPlace() ?? usualPlace)
  /** The phone hasn't told its position yet, neither here nor on another page. */
  const locationCode = ref(!getStorage('locaCode') && !phonePlace())
  let turn = 0

  function goTo({ latitude, longitude, address = '' }: DeliveryPlace) {
    turn++
    const former = user_location.value
    user_location.value = { latitude, longitude, address }
    setStorage('user_location', user_location.value)
    const km = getDistance(former.latitude, former.longitude, latitude, longitude)
    return km > sameStreet ? moved() : undefined
  }

  /** What the phone tells is stored by whoever asks it: the place that stands here goes before it. */
  function stay() {
    if (user_location.value !== usualPlace) setStorage('user_location', user_location.value)
    return false
  }

  /** False when the phone told none, or when the user has picked a place in the meantime. */
  const { busy, submit: getShop } = useSubmitGuard(async () => {
    const mine = turn
    const position = await attempt(getUserLocationInterval(phonePlace() ? undefined : 0))
    locationCode.value = position?.accuracy === undefined
    if (!position) return false
    const { latitude, longitude, accuracy } = position
    if (mine !== turn || (accuracy === undefined && user_location.value !== usualPlace)) return stay()
    const found = await attempt(reverseGeocoder(latitude, longitude))
    if (mine !== turn) return false
    if (accuracy !== undefined) setStorage('locaCode', true)
    await goTo({ latitude, longitude, address: found?.result.address })
    return true
  })

  /** Other pages renew the position alone, which leaves the former address with it, or none. */
  async function findAddress() {
    const { timestamp, address } = getStorage<UserLocation>('user_location') || {}
    if (!timestamp && (address || user_location.value === usualPlace)) return
    const mine = turn
    const { latitude, longitude } = user_location.value
    const found = await attempt(reverseGeocoder(Number(latitude), Number(longitude)))
    if (found && mine === turn)
      user_location.value = { ...user_location.value, address: found.result.address }
  }

  return { user_location, locationCode, busy, goTo, getShop, findAddress }
}
