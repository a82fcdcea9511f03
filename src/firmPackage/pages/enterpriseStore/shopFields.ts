/*
 * Holds the data of a shop form: messages for required fields, text lines in four sections, and
 * numbered choices for settlement. Every line takes its name from the keys of the messages, so
 * none can lack one.
 */
import type { TextLine } from '../../components/TextFields.vue'

/** The fields that have to be filled in, with what is said when they aren't, in the order in which they are tested. */
export const required = {
  name: '请输入店铺名称',
  detail: '请输入店铺介绍',
  checkAccountMan: '请输入财务联系人',
  phone: '请输入财务联系方式',
  settlementBank: '请输入开户银行',
  settlementBranchBank: '请输入所在支行',
  settlementAccountMan: '请输入开户人姓名',
  settlementAccount: '请输入开户银行账户',
  userUsername: '请输入登录账号',
  userPassword: '请输入登录密码',
  userPhone: '请输入手机号',
}
export type Required = keyof typeof required

/**
 * Each line gets a star, as its name is always a required one. Without a placeholder argument the
 * property is present but undefined.
 */
const line = (name: Required, label: string, input?: TextLine['input'], placeholder?: string) => ({
  name,
  label,
  input,
  placeholder,
  star: true,
})

export const lines = {
  shop: [
    line('name', '店铺名称', { maxlength: 50 }, required.name),
    line('detail', '店铺介绍', { maxlength: 200 }, required.detail),
  ],
  contact: [line('checkAccountMan', '财务联系人'), line('phone', '联系方式', { type: 'tel' })],
  bank: [
    line('settlementBank', '开户银行'),
    line('settlementBranchBank', '所在支行'),
    line('settlementAccountMan', '开户人姓名'),
    line('settlementAccount', '开户银行账户', { inputmode: 'numeric', autocomplete: 'off' }),
  ],
  account: [
    line('userUsername', '登录账号', { autocomplete: 'off' }),
    line('userPassword', '登录密码', { type: 'password', autocomplete: 'new-password' }),
    line('userPhone', '手机号', { type: 'tel', inputmode: 'numeric', maxlength: 11 }),
  ],
}

/**
 * Values count from 1 in the order of the texts: in the intervals below, 周结 is second and gets 2.
 * Inserting or moving a text renumbers those after it, so new ones belong at the end.
 */
const choices = (...texts: string[]) => texts.map((text, at) => ({ value: at + 1, text }))

export const intervals = choices(
  'T+1',
  '周结',
  '半月结',
  '月结',
  '季度结',
  '个人结算(按单笔订单)',
  '自定义周期',
)
export const ways = choices('扣除手续费结算', '成本价结算')
export const holders = choices('对公', '对私', '对私非法人')
