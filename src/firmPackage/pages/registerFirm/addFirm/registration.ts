import { listOf, type EnterpriseRecord } from '@/utils/api'

/** What an enterprise registers with, as it is sent. */
const empty = {
  logo: '',
  name: '',
  address: '',
  companyIndustry: '' as string | number,
  registerPhone: '',
  bank: '',
  bankAccount: '',
  taxpayer: '' as string | number,
  area: '',
  city: '',
  province: '',
  longitude: '' as string | number,
  latitude: '' as string | number,
  legalPerson: '',
  introduction: '',
  transactionAmount: '',
  factoryArea: '',
  employeeCount: '',
  photos: [] as string[],
  qualification: [] as string[],
}
export type Registration = typeof empty

/** A form with what the enterprise has told before; whatever it hasn't is empty. */
export const registrationOf = (firm: Partial<EnterpriseRecord> = {}): Registration => ({
  ...(Object.fromEntries(
    Object.entries(empty).map(([name, value]) => [name, firm[name as keyof Registration] ?? value]),
  ) as Registration),
  photos: [...listOf(firm.photos)],
  qualification: [...listOf(firm.qualification)],
})

/** Fields that have to be filled in, in the form's order, with what is said when they aren't. */
const rules = {
  name: 'firmPackage.enterprisename',
  area: 'firmPackage.Pleaseselectacity',
  longitude: 'firmPackage.Pleaseselectalocation',
  address: 'firmPackage.detailedlocation',
  companyIndustry: 'firmPackage.selecttheindustry',
  registerPhone: 'firmPackage.registrationphonenumber',
  bank: 'userInteral.theopeningbank',
  bankAccount: 'userInteral.cardnumber',
} as const
export type RuledField = keyof typeof rules
export const ruledFields = Object.keys(rules) as RuledField[]

export const faultOf = (form: Registration, field: RuledField) =>
  String(form[field]).trim() ? undefined : rules[field]

const choices = (...texts: string[]) => texts.map((text) => ({ value: text, text }))
export const bands = {
  transactionAmount: choices('500万以下', '500-1000万', '1000-5000万', '5000万以上'),
  factoryArea: choices('200平以下', '200平-1000平', '1000平-5000平', '5000平以上'),
  employeeCount: choices('50人以下', '50-100人', '100-500人', '500人以上'),
}

export const pictureFields = {
  photos: 'firmPackage.pictureintroduction',
  qualification: 'firmPackage.patentqualification',
} as const
