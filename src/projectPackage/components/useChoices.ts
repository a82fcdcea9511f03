import { useRecord } from '@/components/use/useRecord'
import { listOf } from '@/utils/api'
import { getIndustries, getProjectLabels } from '@/utils/api/project'

/** The industries, for a `ManyField`. They are asked for at once. */
export function useIndustryChoices() {
  const industries = useRecord(async () => {
    const { data } = await getIndustries()
    return { data: listOf(data).map(({ id, industry_name: name }) => ({ id, name })) }
  })
  void industries.reload()
  return industries
}

/** What a project can be tagged with, in the same way. */
export function useLabelChoices() {
  const labels = useRecord(async () => {
    const { data } = await getProjectLabels({ page: 1 })
    return { data: listOf(data).map(({ id, label_name: name }) => ({ id, name })) }
  })
  void labels.reload()
  return labels
}
