import { isObject } from './isObject'

const words =
  /不存在|[删刪]除|下架|失效|[结結]束|找不到|(未|没有|沒有)找到|not (exist|found)|deleted|removed|no longer/i

/**
 * Whether a call has failed because what it asked for is gone. A server refuses for other reasons in the same way, because
 * it is busy, say: only its words tell them apart.
 */
export const saysGone = (failure: unknown) =>
  isObject(failure) && words.test(String(failure.msg || failure.message || ''))
