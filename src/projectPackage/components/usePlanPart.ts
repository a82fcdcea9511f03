import { useDraft, type Fields } from '@/components/use/useDraft'
import { useLeaveLater } from '@/components/use/useLeaveLater'
import { useRecord } from '@/components/use/useRecord'
import { useRecordForm } from '@/components/use/useRecordForm'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { back, onShow } from '@/platform/pages'
import { getProject, saveProject, type ProjectPlan, type ProjectRecord } from '@/utils/api/project'
import { creationBeneath } from './creation'
import { planOf } from './project'
import { told } from './tell'

/**
 * A form for one part of a project's plan: what it is for, or what it costs. The service takes the plan whole, so what
 * isn't edited here goes back as it stands when the form is saved: it may have changed since the form was opened. Until
 * the project exists the part goes to the page that creates it.
 */
export function usePlanPart(
  project_id: string,
  fields: Fields,
  {
    fill,
    read,
  }: {
    fill: (project: ProjectRecord) => unknown
    /** What is sent; nothing when something is missing, of which the user has been told. */
    read: () => Partial<ProjectPlan> | undefined
  },
) {
  const { basis, take, mayReplace, saved } = useRecordForm(fields, fill)
  useDraft({ ...fields, basis })
  const project = useRecord(() => getProject({ project_id }), { use: take })
  if (project_id) onShow(project.reload)

  async function send() {
    if (!(await mayReplace(project.reload))) return false
    const part = read()
    if (!part) return false
    if (!(await told(saveProject({ project_id, ...planOf(project.record.value!), ...part })))) return false
    saved()
    return true
  }

  const leaveLater = useLeaveLater()
  const { busy, submit: save } = useSubmitGuard(async () => {
    const creation = creationBeneath()
    if (!read() || (project_id && !(await send()))) return
    if (!creation) return
    creation.takePlan(read()!)
    await leaveLater(0, back)
  })
  return { project, busy, save }
}
