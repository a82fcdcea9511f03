import { ref } from 'vue'
import { t } from '@/app/translator'
import { isObject } from '@/utils/isObject'
import { askHere } from './askHere'
import { restore, valuesOf, type Fields } from './useDraft'

type Values = Record<string, unknown>
/** A field of the form, or an entry of the record in it. */
type Part = readonly [field: string, entry?: string]

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/** A record's entries are taken or kept one by one; a list, or anything else, as a whole. */
const partsOf = (entered: Values, shown: Values): Part[] =>
  Object.entries(shown).flatMap(([field, value]) =>
    isObject(value) && isObject(entered[field])
      ? Object.keys({ ...entered[field], ...value }).map((entry): Part => [field, entry])
      : [[field]],
  )
const read = (values: Values, [field, entry]: Part) =>
  entry === undefined ? values[field] : (values[field] as Values | undefined)?.[entry]
function write(values: Values, [field, entry]: Part, value: unknown) {
  values[field] = entry === undefined ? value : { ...(values[field] as Values), [entry]: value }
}

const isSure = async () =>
  (
    await askHere({
      title: t('bagDetail.tips'),
      content: t('widgets.newerRecord'),
      confirmText: t('widgets.saveAnyway'),
    })
  ).confirm

/**
 * For a form that changes a record. The record may become newer than the form: on another phone, or by a change that was
 * still on its way when the form was opened. So the page reads it whenever it is shown and again before it is saved, and
 * gives it to `take`: what the user hasn't changed follows the record. Only where both have changed the same the user is
 * asked, before theirs replaces what is newer.
 *
 * `fill` sets every field to what the record says. What only makes sense together stands in one list, or in one record
 * within a record. `beside` names, by such a field, what goes with it and isn't entered. `useDraft` keeps `basis` as well.
 */
export function useRecordForm<T>(
  fields: Fields,
  fill: (record: T) => unknown,
  beside: Record<string, Fields> = {},
) {
  const valuesNow = () => JSON.stringify(valuesOf(fields))
  /** The values that the form began with. */
  const basis = ref(valuesNow())
  let isOutdated = false
  let isRead = false
  /** The next record that is read is what the server has made of this form: it trims texts and sorts lists. */
  let isSaved = false
  /** What was about to be sent last. It may have arrived without an answer: then it is nobody else's change. */
  let sent: Values | undefined

  function take(record: T) {
    const entered = valuesOf(fields)
    const companions = Object.entries(beside).map(([name, own]) => ({ name, own, values: valuesOf(own) }))
    fill(record)
    const shown = valuesOf(fields)
    const known = JSON.parse(basis.value) as Values
    const fresh = JSON.parse(valuesNow()) as Values
    isOutdated = false
    for (const part of partsOf(entered, shown)) {
      const [was, mine, theirs] = [read(known, part), read(entered, part), read(fresh, part)]
      if (isSame(mine, was) || isSame(mine, theirs)) continue
      write(shown, part, mine)
      if (isSaved || isSame(theirs, was) || (sent && isSame(theirs, read(sent, part)))) continue
      isOutdated = true
      write(fresh, part, was)
    }
    restore(fields, shown)
    for (const { name, own, values } of companions) if (shown[name] === entered[name]) restore(own, values)
    basis.value = JSON.stringify(fresh)
    isSaved = false
    isRead = true
  }

  /**
   * Whether the form may be saved. `reload` reads the record, which comes to `take`: without it nothing is saved. The user
   * is asked if the form undoes what is newer.
   */
  async function mayReplace(reload: () => Promise<unknown>): Promise<boolean> {
    isRead = false
    await reload()
    if (!isRead || (isOutdated && !(await isSure()))) return false
    sent = JSON.parse(valuesNow()) as Values
    return true
  }

  /** For a form that stays open: what it holds is the record. */
  function saved() {
    basis.value = valuesNow()
    isOutdated = false
    isSaved = true
  }

  /** Shows another record. */
  function begin(record: T) {
    fill(record)
    saved()
    isSaved = false
    sent = undefined
  }

  return { basis, take, mayReplace, saved, begin }
}
