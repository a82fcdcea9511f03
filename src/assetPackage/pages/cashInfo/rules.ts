import { validateIdCard, validateMobile } from '@/common/validators'
import type { PayoutAccount } from '@/utils/api'

const isBlank = (value: unknown) => !String(value ?? '').trim()

/** The message for a field that can't be saved as it is. */
const rules = {
  realName: ({ realName }) => isBlank(realName) && 'userInteral.realNameCannotBeEmpty',
  certNo: ({ certNo }) =>
    isBlank(certNo)
      ? 'userInteral.IDcardnumber'
      : !validateIdCard(String(certNo).trim()) && 'userInteral.cardnumber',
  certValidityType: ({ certValidityType }) => isBlank(certValidityType) && 'userInteral.periodtype',
  certBeginDate: ({ certBeginDate }) => isBlank(certBeginDate) && 'userInteral.validperiodtype',
  certEndDate: ({ certEndDate }) => isBlank(certEndDate) && 'userInteral.expirydate',
  belongBank: ({ belongBank }) => isBlank(belongBank) && 'userInteral.ChinaMerchants',
  cardNum: ({ cardNum }) => isBlank(cardNum) && 'userInteral.BankcardNoPlaceholder',
  mp: ({ mp }) =>
    isBlank(mp) ? 'userInfo.entermobile' : !validateMobile(String(mp).trim()) && 'userInfo.correctphone',
  bankProvince: ({ bankProvince }) => isBlank(bankProvince) && 'userAddressForm.region',
} satisfies Record<string, (account: PayoutAccount) => string | false>

export type RuledField = keyof typeof rules

export const faultOf = (account: PayoutAccount, field: RuledField) => rules[field](account)

/** The fields that are asked for. Without a payout channel the identity card may be valid for ever. */
export function fieldsOf({ certValidityType }: PayoutAccount, payWay: string): RuledField[] {
  const hidden: RuledField[] = []
  if (payWay === 'none') hidden.push('certValidityType')
  if (payWay === 'none' || String(certValidityType) !== '0') hidden.push('certEndDate')
  return (Object.keys(rules) as RuledField[]).filter((field) => !hidden.includes(field))
}

const unspaced = (number: unknown) => String(number ?? '').replaceAll(/\s/g, '')

/** Card numbers are written in groups, but payments go to the bare number. */
export const asSent = (account: PayoutAccount) => ({
  ...account,
  certNo: unspaced(account.certNo),
  cardNum: unspaced(account.cardNum),
  mp: unspaced(account.mp),
})
