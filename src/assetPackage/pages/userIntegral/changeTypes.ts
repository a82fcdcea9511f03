/** What points come from and go to, by the servers' codes, as the last part of their message key. */
const names: Record<number, string> = {
  0: 'userInit',
  1: 'memberInit',
  2: 'goodsGift',
  3: 'refundGiftDel',
  4: 'goodsDeduction',
  5: 'orderCancel',
  6: 'refundGiftAdd',
  7: 'signIn',
  8: 'birthday',
  9: 'improveData',
  10: 'clockInShop',
  11: 'realName',
  12: 'consumption',
  13: 'recharge',
  14: 'evaluate',
  15: 'invitation',
  16: 'extension',
  17: 'release',
  18: 'fabulous',
  19: 'reply',
  20: 'read',
  21: 'share',
  101: 'exchange',
  102: 'cashOffset',
  103: 'invalid',
}

/** The message key of a code. One that comes as a text means something else to these servers. */
export const changeType = (code: unknown) =>
  `integralDetails.${(typeof code === 'number' && names[code]) || 'reserve'}`
