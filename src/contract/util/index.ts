// The older shared helpers under one roof, each by the name that it had there.
export { backDate, dateNow, getRealTime, monthNow } from '@/common/date'
export { accAdd, accDiv, accMul, accSub } from '@/common/decimal'
export {
  geocoder,
  getIndexLocation,
  GetLocation,
  getUserLocationInterval,
  reverseGeocoder,
} from '@/common/location'
export { throttle } from '@/common/timing'
export { toAppointProject } from '@/common/util/appoint'
export { requestApiGet, requestApiGetAfter, requestAppApi } from '@/common/util/distribution'
export { request } from '@/common/util/legacy'
export { getStoreName } from '@/common/util/misc'
export { validateMobile as testPhone } from '@/common/validators'
export { isObject, isObject as isObejct } from '@/utils/isObject'
export { reduceArr } from '@/utils/reduceArr'
export { legacyKey as getNewKey, legacySignature as md5Data } from '@/utils/signatures'
export { deal } from '../decimal'
export { calculateDistance } from '../location'
export { requestApiPost, requestDisApi, requestDisApiAfter } from './distribution'
export { getNewDatas, requestJava, uploadImg, uploadVideo } from './legacy'
export {
  clearAllInterval,
  getArticle4Vague,
  getQueryString,
  getRegistInfo,
  getRichText,
  getStoreId,
  getUserId,
  randomFileName,
} from './misc'
