/*
 * Describes one enterprise as fixed data: its profile, the industries to pick from, the codes its
 * purchaser holds and the tree of permissions it can hand to departments. The codes join the last
 * two: `firmCodes` holds the children of the first two groups in `permissions`, without the codes
 * of the groups themselves and without anything from the third. A code that is renamed has to
 * change in both places.
 */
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
  taxpayer: 1,
  province: '广东省',
  city: '广州市',
  area: '荔湾区',
  longitude: 113.2379,
  latitude: 23.11702,
  address: '广州市荔湾区木棉里 18 号',
  companyIndustry: '2',
  registerPhone: '020-81234567',
  concatUserPhone: '020-81234567',
  bank: '工商银行广州荔湾支行',
  bankAccount: '3602000109200123456',
  introduction: '社区团购与企业礼品采购，服务荔湾、越秀两区的三十多家单位。',
  transactionAmount: '1000-5000万',
  factoryArea: '200平-1000平',
  employeeCount: '50-100人',
  photos: [picture('banner', 'firm.office'), picture('banner', 'firm.store')],
  qualification: [] as string[],
}

/**
 * The value is the place in the list, counted from 1 and kept as text, so `companyIndustry: '2'`
 * above matches 商务服务. Put new names at the end, or the values shift.
 */
export const industries = ['批发零售', '商务服务', '餐饮住宿', '教育培训', '生产制造', '信息技术'].map(
  (name, index) => ({ name, value: String(index + 1) }),
)

/** A purchaser owes on the enterprise's account, but doesn't spend its balance. */
export const firmCodes = [
  'mallapi:enterprise:order:add',
  'mallapi:enterprise:order:action',
  'mallapi:enterprise:order:credit:pay',
  'mallapi:enterprise:order:list',
  'mallapi:enterprise:order:afterSales:list',
  'mallapi:enterprise:order:account:dept',
  'mallapi:enterprise:order:account:emp',
  'mallapi:enterprise:order:account:enterprise',
]

/**
 * Groups lie 20 numbers apart and children follow their parent: group 1 has 6120 and its children
 * 6121 to 6124. A group can hold 19 children before it runs into the next one.
 */
const group = (
  number: number,
  code: string,
  menuName: string,
  ...children: [code: string, name: string][]
) => ({
  id: id('other', 6100 + number * 20),
  code,
  menuName,
  children: children.map(([own, name], index) => ({
    id: id('other', 6101 + number * 20 + index),
    code: own,
    menuName: name,
  })),
})

/** What an enterprise can allow its departments. */
export const permissions = [
  group(
    0,
    'mallapi:enterprise:order',
    '企业采购',
    ['mallapi:enterprise:order:add', '提交订单'],
    ['mallapi:enterprise:order:action', '处理订单'],
    ['mallapi:enterprise:order:list', '查看订单'],
    ['mallapi:enterprise:order:afterSales:list', '售后记录'],
  ),
  group(
    1,
    'mallapi:enterprise:order:account',
    '账户管理',
    ['mallapi:enterprise:order:account:dept', '部门管理'],
    ['mallapi:enterprise:order:account:emp', '员工管理'],
    ['mallapi:enterprise:order:account:enterprise', '企业额度'],
    ['mallapi:enterprise:order:credit:pay', '信用支付'],
  ),
  group(
    2,
    'mallapi:enterprise:shop',
    '企业店铺',
    ['mallapi:enterprise:order:shop:supplier', '申请供应商'],
    ['mallapi:enterprise:shop:goods', '商品管理'],
    ['mallapi:enterprise:profit:index', '收益查看'],
  ),
]
