import { useChoices } from '@/components/fields/useChoices'
import { getDepartmentSelect } from '@/utils/api'
import { ownFirm } from './ownFirm'

/** The enterprise's departments, to choose one in a form. */
export const useDepartments = () =>
  useChoices(
    async () => {
      const { id } = await ownFirm()
      return id ? getDepartmentSelect() : { data: null }
    },
    ({ id, deptName }) => (id && deptName ? { value: id, text: deptName } : undefined),
  )
