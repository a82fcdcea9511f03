import type { TextLine } from '../../components/TextFields.vue'

/** The fields that have to be filled in, with what is said when they aren't, in the order in which they are tested. */
export const required = {
  name: '请输入店铺名称',
  area: '请选择地区',
  longitude: '请选择定位',
  phone: '手机号码不正确',
  realName: '请输入真实姓名',
  idCard: '请输入身份证号',
  password: '请输入密码',
}

const name: TextLine<'name'>[] = [
  { name: 'name', label: '店铺名称', placeholder: '请输入 店铺名称', star: true, input: { maxlength: 50 } },
]
const address: TextLine<'address'>[] = [
  { name: 'address', label: '详细地址', placeholder: '请输入 详细地址', input: { maxlength: 200 } },
]
const person: TextLine<'phone' | 'realName' | 'idCard' | 'password'>[] = [
  { name: 'phone', label: 'C端用户', placeholder: '', star: true, input: { type: 'tel', disabled: true } },
  {
    name: 'realName',
    label: '真实姓名',
    placeholder: '请输入 真实姓名',
    star: true,
    input: { autocomplete: 'name', maxlength: 30 },
  },
  {
    name: 'idCard',
    label: '身份证号',
    placeholder: '请输入 身份证号',
    star: true,
    input: { autocomplete: 'off', maxlength: 18 },
  },
  {
    name: 'password',
    label: '密码',
    placeholder: '请输入 密码',
    star: true,
    input: { type: 'password', autocomplete: 'new-password' },
  },
]
export const lines = { name, address, person }

/** Opening and closing time as the server keeps them; one may be missing. */
export const hoursOf = (...times: string[]) => times.filter(Boolean).join()
