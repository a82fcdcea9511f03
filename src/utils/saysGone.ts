import { refusalWords } from './api/request'

const words =
  /不存在|[删刪]除|下架|失效|[结結]束(?![后後])|找不到|(未|没有|沒有)找到|not (exist|found)|deleted|removed|no longer/i
const stillRuns = /([未没沒]|没有|沒有)[结結]束/g

/** What has run out, or can't be found, is then the user's right to ask, or the server that knows the answer. */
const ofAsking =
  /登[录錄陆陸入]|[会會][话話]|身份|凭证|憑證|令牌|签名|簽名|[权權]限|授[权權]|服[务務]器|接口|token|session|log(ged)?[ -]?in|sign(ed)?[ -]in|server/i

/**
 * Whether a call has failed because what it asked for is gone. A server refuses for other reasons in the same way, because
 * it is busy, say: only its words tell them apart.
 */
export function saysGone(failure: unknown) {
  const text = refusalWords(failure).replaceAll(stillRuns, '')
  return words.test(text) && !ofAsking.test(text)
}
