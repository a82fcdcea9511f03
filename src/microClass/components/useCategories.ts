import { computed } from 'vue'
import type { Choice } from '@/components/fields/ChoiceSheet.vue'
import { useRecord } from '@/components/use/useRecord'
import { listOf, type RouterReply } from '@/utils/api'
import type { ExamCategory } from '@/utils/api/exam'

/** Categories to choose from, behind the entry for `all` of them, whose value is the empty text. */
export function useCategories(all: string, ask: () => Promise<RouterReply<ExamCategory[] | null>>) {
  const categories = useRecord(async () => ({
    data: [
      { value: '', text: all },
      ...listOf((await ask()).data).map(({ id: value, cate_name }): Choice => ({
        value,
        text: cate_name ?? '',
      })),
    ],
  }))
  return {
    choices: computed(() => categories.record.value),
    failed: computed(() => categories.status.value === 'failed'),
    load: categories.restart,
  }
}
