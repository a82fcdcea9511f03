import { computed } from 'vue'
import { $onLaunched } from '@/app/launch'
import { useRecord } from '@/components/use/useRecord'
import { getDepartmentSelect, listOf } from '@/utils/api'
import { ownFirmId } from './useCredit'

/** The enterprise's departments, to choose one in a form. */
export function useDepartments() {
  const departments = useRecord(async () => {
    await $onLaunched
    return ownFirmId() ? getDepartmentSelect() : { data: null }
  })
  void departments.reload()
  const choices = computed(() =>
    departments.status.value === 'loading'
      ? undefined
      : listOf(departments.record.value).flatMap(({ id, deptName }) =>
          id && deptName ? { value: id, text: deptName } : [],
        ),
  )
  return { departments, choices }
}
