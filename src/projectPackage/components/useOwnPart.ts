import { ref } from 'vue'
import { hasCode, inBackground } from '@/utils/api'
import { getOwnPart } from '@/utils/api/projectPeople'

/** Whether the user takes part in a project: what it costs is for its people. False until the service says so. */
export function useOwnPart(project_id: string) {
  const isApply = ref(false)
  void inBackground(() => getOwnPart({ project_id })).then((reply) => (isApply.value = hasCode(reply, 0)))
  return isApply
}
