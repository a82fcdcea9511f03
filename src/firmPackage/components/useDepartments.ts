import { computed } from 'vue'
import { useRecord } from '@/components/use/useRecord'
import { getDepartmentSelect, listOf } from '@/utils/api'
import { ownFirm } from './ownFirm'

/** The enterprise's departments, to choose one in a form. */
export function useDepartments() {
  const departments = useRecord(async () => {
    const { id } = await ownFirm()
    return id ? getDepartmentSelect() : { data: null }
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
