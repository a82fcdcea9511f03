/*
 * Describes an enterprise form as plain data: messages for required fields, text lines grouped by
 * section, and banded choices. The keys of the messages also feed the type of the field names, so
 * a line can't name an unknown field.
 */
import type { TextLine } from '../../components/TextFields.vue'

/** What an enterprise is asked for in any case. */
export const required = {
  name: '请输入企业名称',
  creditCode: '请输入企业信用代码',
  legalPerson: '请输入法人姓名',
  legalPersonCardNo: '请输入法人身份证号',
}

export type TextName = keyof typeof required | 'address' | 'introduction'
/**
 * Returns its arguments unchanged; it is there for the types. Known is inferred from the names
 * passed in, so each list is typed with its own names only, and a name outside TextName doesn't
 * compile.
 */
const table = <Known extends TextName>(...lines: TextLine<Known>[]) => lines

export const lines = {
  name: table({ name: 'name', label: '企业名称', placeholder: required.name, star: true }),
  creditCode: table({
    name: 'creditCode',
    label: '信用代码',
    placeholder: required.creditCode,
    star: true,
    input: { maxlength: 18 },
  }),
  person: table(
    { name: 'legalPerson', label: '法人姓名', placeholder: '请输入 真实姓名', star: true },
    {
      name: 'legalPersonCardNo',
      label: '身份证号',
      placeholder: '请输入 身份证号',
      star: true,
      input: { autocomplete: 'off', maxlength: 18 },
    },
  ),
  profile: table(
    { name: 'address', label: '详细地址', placeholder: '请输入 详细地址', star: true },
    { name: 'introduction', label: '企业简介', placeholder: '请输入企业简介' },
  ),
}

/**
 * Value and label are one string, so rewording a label also changes the value.
 */
const choices = (...texts: string[]) => texts.map((text) => ({ value: text, text }))

/** Fields with a few answers, such as the yearly turnover. What is sent is the text that is chosen. */
export const bands = [
  {
    name: 'transactionAmount',
    title: '年交易额',
    placeholder: '请选择年交易额',
    choices: choices('500万以下', '500-1000万', '1000-5000万', '5000万以上'),
  },
  {
    name: 'factoryArea',
    title: '厂房面积',
    placeholder: '请选择厂房面积',
    choices: choices('200平以下', '200-1000平', '1000-5000平', '5000平以上'),
  },
  {
    name: 'employeeCount',
    title: '员工数量',
    placeholder: '请选择员工数量信息',
    choices: choices('50人以下', '50-100人', '100-500人', '500人以上'),
  },
] as const
