import type { EnterpriseProof } from '@/utils/api'

/** What an enterprise is certified with, as it is sent: the licence, then its administrator. */
export const emptyProof = (): EnterpriseProof => ({
  license: '',
  licenseNo: '',
  licenseValidityType: '',
  licenseBeginDate: '',
  licenseEndDate: '',
  legalPerson: '',
  legalPersonCardNo: '',
  legalCertValidityType: '',
  legalCertBeginDate: '',
  legalCertEndDate: '',
  legalPersonCardFront: '',
  legalPersonCardBack: '',
})

/** What is said of a field that is empty; the two sides of the identity card make one. */
const rules = {
  license: 'firmPackage.businesslicensed',
  licenseNo: 'firmPackage.licensenumber',
  licenseValidityType: 'firmPackage.selectiontype',
  licenseBeginDate: 'userInteral.starttime',
  licenseEndDate: 'userInteral.endtime',
  legalPerson: 'userInteral.yourrealname',
  legalPersonCardNo: 'userInteral.IDcardnumber',
  legalCertValidityType: 'firmPackage.selectiontype',
  legalCertBeginDate: 'userInteral.starttime',
  legalCertEndDate: 'userInteral.endtime',
  legalPersonCardFront: 'firmPackage.IDcardphoto',
} as const
export type ProofField = keyof typeof rules

/** A licence or card without end needs no last day. */
export const needsEnd = (type: string) => type !== '1'

export const fieldsOf = (proof: EnterpriseProof) =>
  (Object.keys(rules) as ProofField[]).filter(
    (field) =>
      (field !== 'licenseEndDate' || needsEnd(proof.licenseValidityType)) &&
      (field !== 'legalCertEndDate' || needsEnd(proof.legalCertValidityType)),
  )

export function faultOf(proof: EnterpriseProof, field: ProofField) {
  const isThere =
    field === 'legalPersonCardFront'
      ? proof.legalPersonCardFront && proof.legalPersonCardBack
      : proof[field].trim()
  return isThere ? undefined : rules[field]
}
