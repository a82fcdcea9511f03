import { reactive, ref } from 'vue'

/** How often a whole form has been checked: what is still wrong with it is shown again. */
export const formChecks = ref(0)

/**
 * What is wrong with the fields of a form: `faultOf` gives the message for a field, or nothing. `CheckedField` shows it
 * and asks for the check.
 */
export function useFieldChecks<Name extends string>(faultOf: (name: Name) => string | false | undefined) {
  const faults = reactive<Record<string, string>>({})
  function check(name: Name): boolean {
    faults[name] = faultOf(name) || ''
    return !faults[name]
  }
  return {
    faults: faults as Readonly<Partial<Record<Name, string>>>,
    check,
    /** Every field tells of itself. */
    checkAll: (names: readonly Name[]) => {
      formChecks.value++
      return names.map(check).every(Boolean)
    },
    /** For another record in the same form. */
    forgetFaults: () => Object.keys(faults).forEach((name) => delete faults[name]),
  }
}

/** The same where fields only have to be filled in: `words` has what is said of each that isn't. */
export function useRequired<Name extends string>(
  words: Readonly<Record<Name, string>>,
  isThere: (name: Name) => unknown,
) {
  const { faults, check, checkAll } = useFieldChecks<Name>((name) => !isThere(name) && words[name])
  return { faults, check, isComplete: () => checkAll(Object.keys(words) as Name[]) }
}
