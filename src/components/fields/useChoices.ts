import { listOf } from '@/utils/api'
import { useRecord, type RecordState } from '../use/useRecord'
import type { Choice } from './ChoiceSheet.vue'

/**
 * What a `PickField` offers where a call lists it, which goes out at once. `choiceOf` gives nothing for what can't be
 * chosen.
 */
export function useChoices<T, Value extends string | number>(
  load: () => Promise<{ data?: T[] | null } | undefined>,
  choiceOf: (one: T) => Choice<Value> | undefined,
): RecordState<Choice<Value>[]> {
  const choices = useRecord(async () => ({
    data: listOf((await load())?.data).flatMap((one) => choiceOf(one) ?? []),
  }))
  void choices.reload()
  return choices
}
