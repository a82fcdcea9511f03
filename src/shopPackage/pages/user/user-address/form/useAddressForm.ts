import { reactive, shallowRef } from 'vue'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { geocoder, reverseGeocoder } from '@/common/location'
import { validateMobile } from '@/common/validators'
import { demand } from '@/components/account/checks'
import { formRecord } from '@/components/address/pickAddress'
import { chooseLocation } from '@/components/location/chooseLocation'
import { useDraft } from '@/components/use/useDraft'
import { backOr } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showToast } from '@/platform/dialogs'
import { pageBeneath } from '@/platform/pages'
import { showPermissionSpecification } from '@/platform/permissions'
import { getStorage } from '@/platform/storage'
import { chooseSavedAddress } from '@/platform/weChat'
import { attempt, userAddressSave, type UserAddress } from '@/utils/api'
import {
  codesOf,
  joinDetail,
  placeOf,
  positionOf,
  regionOf,
  splitDetail,
  type AddressPlace,
} from './addressParts'

/** Looks something up on the map, under a mask: what is saved meanwhile would be half an address. */
async function lookUp<T>(question: Promise<T>): Promise<T | undefined> {
  const hideMask = showLoading(t('showLoadingTitle.Digest'), true)
  try {
    return await attempt(question)
  } finally {
    hideMask()
  }
}

/** An address on its way to be saved. `selectId`: the one that the page beneath the list holds. */
export function useAddressForm(selectId = '') {
  const stored = getStorage<UserAddress | [] | ''>(formRecord)
  const given: Partial<UserAddress> = !stored || Array.isArray(stored) ? {} : stored
  const list = pageBeneath()?.methods

  const form = reactive({
    userName: given.userName ?? '',
    telNum: String(given.telNum ?? ''),
    areaCode: String(given.callingCode || 86),
    houseNumber: splitDetail(given.detailInfo ?? '').houseNumber,
    isDefault: String(given.isDefault || 0),
  })
  const place = shallowRef<AddressPlace>(placeOf(given))
  // All addresses share this page: what was typed for one must not be saved as another.
  useDraft({ form, place }, given.id)

  const { submit: selectMap } = useSubmitGuard(async () => {
    await showPermissionSpecification({
      title: '位置权限说明',
      content: '便于您使用该功能推荐附近门店、与客服沟通等场景中发送语音消息',
      permissionKey: 'LOCATION',
      // The map opens all the same.
      isAsked: false,
    })
    const chosen = await attempt(chooseLocation(positionOf(place.value)))
    if (!chosen) return
    const { name, latitude, longitude } = chosen
    if (!name) return showToast(t('orderConfirm.selectAddress'))
    const reply = await lookUp(reverseGeocoder(latitude, longitude))
    if (!reply) return showToast('解析地址失败')
    place.value = {
      region: regionOf(reply.result),
      regionCode: codesOf(reply.result.ad_info.adcode),
      longLatitude: `${longitude},${latitude}`,
      detailInfo: name,
    }
  })

  /** Takes over an address that WeChat keeps for the user. */
  async function getWxAddress() {
    const saved = await chooseSavedAddress().catch(() => null)
    if (saved === undefined) showToast({ title: t('userAddressForm.Deselect'), duration: 3000 })
    if (!saved) return
    const { userName, telNumber, provinceName, cityName, countyName, detailInfo } = saved
    const region = [provinceName, cityName, countyName]
    const found = await lookUp(geocoder({ address: region.join('') + detailInfo, region: cityName }))
    if (!found) return showToast({ title: '检测到该微信地址无法使用，请手动添加地址', duration: 3000 })
    const { ad_info, location } = found
    Object.assign(form, { userName, telNum: telNumber })
    place.value = {
      region,
      regionCode: codesOf(ad_info.adcode),
      longLatitude: `${location.lng},${location.lat}`,
      detailInfo,
    }
  }

  const { busy, submit: save } = useSubmitGuard(async () => {
    const { areaCode, houseNumber, isDefault } = form
    const [userName, telNum] = [form.userName.trim(), form.telNum.trim()]
    const { region, regionCode, longLatitude, detailInfo } = place.value
    const [provinceName, cityName, countyName] = region
    // Only the numbers of mainland phones have a form that can be checked.
    const isPhone = telNum.includes('#') || areaCode !== '86' || validateMobile(telNum)
    const complete =
      demand(userName, t('userAddressForm.consignee')) &&
      demand(telNum, t('userAddressForm.fillnumber')) &&
      demand(isPhone, t('userInfo.correctphone')) &&
      demand(provinceName, t('userAddressForm.region')) &&
      demand(detailInfo, t('userAddressForm.filladdress')) &&
      demand(!tenantHas('hongKongOnly') || regionCode[0] === '810000', '選擇地區超出營業範圍')
    if (!complete) return

    const record: UserAddress = {
      id: given.id,
      userName,
      telNum,
      provinceName,
      cityName,
      countyName,
      detailInfo: joinDetail(detailInfo, houseNumber),
      isDefault,
      areaCodes: regionCode,
      longLatitude,
      callingCode: areaCode,
    }
    // Also a new one, for a page that holds none yet.
    if (list && (given.id ?? '') === selectId) list.refreshDefaultAddress = true
    if (!(await attempt(userAddressSave(record)))) return
    if (typeof list?.take === 'function') list.take(record)
    await backOr('/shopPackage/pages/user/user-address/list/index')
  })

  return { isNew: !given.id, form, place, selectMap, getWxAddress, busy, save }
}
