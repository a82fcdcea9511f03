import { validateMobile } from '@/common/validators'

/** Who is tested, as it was entered. */
export interface Person {
  /** 1 male, 2 female. */
  gender: 1 | 2
  name: string
  age: string
  phone: string
}
export type PersonField = 'name' | 'age' | 'phone'

/** What is wrong with a field, by the key of its text. */
export function faultOf(field: PersonField, person: Person): string | undefined {
  const text = person[field].trim()
  switch (field) {
    case 'name':
      return text ? undefined : 'constitutionTest.Pleaseenteryourname'
    case 'age':
      if (!text) return 'constitutionTest.Pleaseenterage'
      if (!(Number(text) >= 5 && Number(text) <= 125)) return 'constitutionTest.cannotless'
      return /^\d{1,3}$/.test(text) ? undefined : 'constitutionTest.entercorrect'
    case 'phone':
      if (!text) return 'constitutionTest.entermobile'
      return validateMobile(text) ? undefined : 'constitutionTest.entermobilenumber'
  }
}
