import { ref } from 'vue'
import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { restore, valuesOf, type Fields } from './useDraft'

/**
 * For a form that changes a record. The record may become newer than the form: on another phone, or by a change that was
 * still on its way when the form was opened. So the page reads it whenever it is shown, and gives it to `take`: a form
 * that nobody has touched takes the new values, a touched one keeps its own and asks before they replace them.
 *
 * `fill` sets every field to what the record says, with those of `beside`, which the user doesn't enter. `useDraft` keeps
 * `basis` as well.
 */
export function useRecordForm<T>(fields: Fields, fill: (record: T) => unknown, beside: Fields = {}) {
  const valuesNow = () => JSON.stringify(valuesOf(fields))
  /** The values that the form began with. */
  const basis = ref(valuesNow())
  let isOutdated = false

  function take(record: T) {
    const all = { ...fields, ...beside }
    const entered = valuesOf(all)
    const before = valuesNow()
    fill(record)
    const fresh = valuesNow()
    const isTouched = before !== basis.value && before !== fresh
    isOutdated = isTouched && fresh !== basis.value
    if (isTouched) restore(all, entered)
    else basis.value = fresh
  }

  /** Whether the form may be saved: the user is asked if that undoes what is newer. */
  const mayReplace = async () =>
    !isOutdated ||
    (
      await showModal({
        title: t('bagDetail.tips'),
        content: t('widgets.newerRecord'),
        confirmText: t('widgets.saveAnyway'),
      })
    ).confirm

  /** For a form that stays open: what it holds is the record now. */
  function saved() {
    basis.value = valuesNow()
    isOutdated = false
  }

  return { basis, take, mayReplace, saved }
}
