/*
 * An address is edited here from a stored record to its saving. The record fills one reactive
 * form, which a draft, a fresh reading, the map or WeChat's address book may then change. Both
 * lookups write to the form only once the map service has answered, so a failed one leaves it as
 * it was. Saving checks the form, settles whether the address is still there, and only then sends
 * it and goes back.
 */
import { reactive } from 'vue'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { geocoder, reverseGeocoder } from '@/common/location'
import { validateMobile } from '@/common/validators'
import { demand } from '@/components/account/checks'
import { readAddress } from '@/components/address/ownAddress'
import { formRecord } from '@/components/address/pickAddress'
import { chooseLocation } from '@/components/location/chooseLocation'
import { useDraft } from '@/components/use/useDraft'
import { backOr } from '@/components/use/useLeaveLater'
import { useRecord } from '@/components/use/useRecord'
import { useRecordForm } from '@/components/use/useRecordForm'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showToast } from '@/platform/dialogs'
import { onShow, pageBeneath } from '@/platform/pages'
import { showPermissionSpecification } from '@/platform/permissions'
import { getStorage } from '@/platform/storage'
import { chooseSavedAddress } from '@/platform/weChat'
import { attempt, userAddressSave, type UserAddress } from '@/utils/api'
import { codesOf, joinDetail, placeOf, positionOf, regionOf } from './addressParts'

/** Looks something up on the map, under a mask: what is saved meanwhile would be half an address. */
async function lookUp<T>(question: Promise<T>): Promise<T | undefined> {
  const hideMask = showLoading(t('showLoadingTitle.Digest'), true)
  try {
    return await attempt(question)
  } finally {
    // The mask goes even when the question fails; otherwise it would stay over the form.
    hideMask()
  }
}

/**
 * Used for the first filling and for each later replacement, so both have the same defaults: an
 * empty record gives '86' as area code and '0' for `isDefault`. Both are strings, which the
 * comparison with '86' in `isComplete` relies on.
 */
const entriesOf = (address: Partial<UserAddress>) => ({
  userName: address.userName ?? '',
  phone: { telNum: String(address.telNum ?? ''), areaCode: String(address.callingCode || 86) },
  isDefault: String(address.isDefault || 0),
  place: placeOf(address),
})

/** An address on its way to be saved. `selectId`: the one that the page beneath the list holds. */
export function useAddressForm(selectId = '') {
  const stored = getStorage<UserAddress | [] | ''>(formRecord)
  // An empty string or a list in the storage counts as no address, and the form starts blank.
  const given: Partial<UserAddress> = !stored || Array.isArray(stored) ? {} : stored
  const list = pageBeneath()?.methods

  const form = reactive(entriesOf(given))
  // A record is written into the same reactive object, so the page and the draft keep their hold
  // on it. `phone` and `place` are replaced as a whole.
  const { basis, take, mayReplace } = useRecordForm({ form }, (address: Partial<UserAddress>) =>
    Object.assign(form, entriesOf(address)),
  )
  // All addresses share this page: what was typed for one must not be saved as another.
  useDraft({ form, basis }, given.id)
  const address = useRecord(() => readAddress(given.id), { use: take })
  if (given.id) onShow(address.reload)

  const { submit: selectMap } = useSubmitGuard(async () => {
    await showPermissionSpecification({
      title: '位置权限说明',
      content: '便于您使用该功能推荐附近门店、与客服沟通等场景中发送语音消息',
      permissionKey: 'LOCATION',
      // The map opens all the same.
      isAsked: false,
    })
    // Without a known position the map gets undefined: an empty `longLatitude` splits into a
    // single 0 and no latitude.
    const chosen = await attempt(chooseLocation(positionOf(form.place)))
    if (!chosen) return
    const { name, latitude, longitude } = chosen
    if (!name) return showToast(t('orderConfirm.selectAddress'))
    const reply = await lookUp(reverseGeocoder(latitude, longitude))
    if (!reply) return showToast('解析地址失败')
    // Names, codes and position change in one assignment, so none of them describes another place.
    // Longitude comes first, the order in which `positionOf` reads it: '113.2,23.1' becomes
    // latitude 23.1 and longitude 113.2.
    form.place = {
      ...form.place,
      region: regionOf(reply.result),
      regionCode: codesOf(reply.result.ad_info.adcode),
      longLatitude: `${longitude},${latitude}`,
      detailInfo: name,
    }
  })

  /** Takes over an address that WeChat keeps for the user. */
  async function getWxAddress() {
    // A rejection becomes null and ends without a message, while undefined brings the toast.
    const saved = await chooseSavedAddress().catch(() => null)
    if (saved === undefined) showToast({ title: t('userAddressForm.Deselect'), duration: 3000 })
    if (!saved) return
    const { userName, telNumber, provinceName, cityName, countyName, detailInfo } = saved
    const region = [provinceName, cityName, countyName]
    // WeChat's record is used here without codes or position, so its text is looked up: the three
    // names and the detail as one string, within its city.
    const found = await lookUp(geocoder({ address: region.join('') + detailInfo, region: cityName }))
    if (!found) return showToast({ title: '检测到该微信地址无法使用，请手动添加地址', duration: 3000 })
    const { ad_info, location } = found
    form.userName = userName
    form.phone.telNum = telNumber
    form.place = {
      ...form.place,
      region,
      regionCode: codesOf(ad_info.adcode),
      longLatitude: `${location.lng},${location.lat}`,
      detailInfo,
    }
  }

  // The chain stops at the first demand that fails, so an empty number is reported as missing
  // before its form is judged. A tenant limited to Hong Kong needs 810000 as first code, so a
  // place without codes is refused there.
  function isComplete() {
    const { userName, phone, place } = form
    const telNum = phone.telNum.trim()
    // Only the numbers of mainland phones have a form that can be checked.
    const isPhone = telNum.includes('#') || phone.areaCode !== '86' || validateMobile(telNum)
    return (
      demand(userName.trim(), t('userAddressForm.consignee')) &&
      demand(telNum, t('userAddressForm.fillnumber')) &&
      demand(isPhone, t('userInfo.correctphone')) &&
      demand(place.region[0], t('userAddressForm.region')) &&
      demand(place.detailInfo, t('userAddressForm.filladdress')) &&
      demand(!tenantHas('hongKongOnly') || place.regionCode[0] === '810000', '選擇地區超出營業範圍')
    )
  }

  const { busy, submit: save } = useSubmitGuard(async () => {
    if (!isComplete()) return
    // For a known address the status is read after this wait, since a reload in between can change
    // it. A refusal ends the saving unless the status is 'none'; without an id nothing is asked.
    const mayChange = given.id && (await mayReplace(address.reload))
    // What was deleted meanwhile is wanted all the same: it becomes a new one.
    const isNew = !given.id || address.status.value === 'none'
    if (!mayChange && !isNew) return

    const { userName, phone, isDefault, place } = form
    const [provinceName, cityName, countyName] = place.region
    const record: UserAddress = {
      id: isNew ? undefined : given.id,
      userName: userName.trim(),
      telNum: phone.telNum.trim(),
      provinceName,
      cityName,
      countyName,
      detailInfo: joinDetail(place.detailInfo, place.houseNumber),
      isDefault,
      areaCodes: place.regionCode,
      longLatitude: place.longLatitude,
      callingCode: phone.areaCode,
    }
    // Also a new one, for a page that holds none yet.
    if (list && (given.id ?? '') === selectId) list.refreshDefaultAddress = true
    // A save without an answer ends here, so the user stays on the page with what was typed.
    if (!(await attempt(userAddressSave(record)))) return
    if (typeof list?.take === 'function') list.take(record)
    await backOr('/shopPackage/pages/user/user-address/list/index')
  })

  // This tells how the form was opened. The `isNew` within `save` is decided at each saving and
  // may differ once the address is deleted.
  return { isNew: !given.id, form, selectMap, getWxAddress, busy, save }
}
