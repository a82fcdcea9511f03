// The older shared helpers under one roof. Whoever needs only a few imports their own modules.
export { backDate, dateNow, getRealTime, monthNow } from '../date'
export { accAdd, accDiv, accMul, accSub, deal } from '../decimal'
export {
  calculateDistance,
  geocoder,
  getIndexLocation,
  GetLocation,
  getUserLocationInterval,
  reverseGeocoder,
} from '../location'
export { throttle } from '../timing'
export { validateMobile as testPhone } from '../validators'
export { reduceArr } from '@/utils'
export { isObject, isObject as isObejct } from '@/utils/isObject'
export { toAppointProject } from './appoint'
export {
  requestApiGet,
  requestApiGetAfter,
  requestApiPost,
  requestAppApi,
  requestDisApi,
  requestDisApiAfter,
} from './distribution'
export { getNewDatas, getNewKey, md5Data, request, requestJava, uploadImg, uploadVideo } from './legacy'
export {
  clearAllInterval,
  getArticle4Vague,
  getQueryString,
  getRegistInfo,
  getRichText,
  getStoreId,
  getStoreName,
  getUserId,
  randomFileName,
} from './misc'
