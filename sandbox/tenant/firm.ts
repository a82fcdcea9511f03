import { picture } from '../pictures.ts'
import { id } from './ids.ts'

/** The enterprise whose purchaser signs in with the phone number 13800138001. */
export const firmPhone = '13800138001'

export const firm = {
  id: id('other', 60),
  name: '广州木棉里商贸有限公司',
  logo: picture('logo', 'firm'),
  legalPerson: '梁嘉明',
  auditStatus: 1,
  taxpayer: '91440101MA5MMLXX0K',
  address: '广州市荔湾区木棉里 18 号',
  concatUserPhone: '020-81234567',
  bank: '工商银行广州荔湾支行',
  bankAccount: '3602000109200123456',
}

/** A purchaser owes on the enterprise's account, but doesn't spend its balance. */
export const firmCodes = [
  'mallapi:enterprise:order:add',
  'mallapi:enterprise:order:action',
  'mallapi:enterprise:order:credit:pay',
  'mallapi:enterprise:order:list',
  'mallapi:enterprise:order:afterSales:list',
  'mallapi:enterprise:order:account:emp',
  'mallapi:enterprise:order:account:enterprise',
]
