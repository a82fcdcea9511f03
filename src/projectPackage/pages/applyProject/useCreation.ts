import { reactive, ref } from 'vue'
import { useDraft } from '@/components/use/useDraft'
import { backOr, useLeaveLater } from '@/components/use/useLeaveLater'
import { useRecord } from '@/components/use/useRecord'
import { useRecordForm } from '@/components/use/useRecordForm'
import { showToast } from '@/platform/dialogs'
import { replace } from '@/platform/pages'
import { attempt, listOf } from '@/utils/api'
import {
  createProject,
  getProject,
  saveAchievement,
  saveProject,
  type ProjectRecord,
} from '@/utils/api/project'
import { getIncomeRights, saveIncomeRights, type IncomeRight } from '@/utils/api/projectMoney'
import { getProjectMembers } from '@/utils/api/projectPeople'
import { isDivided, ratioIn, yuanIn } from '../../components/figures'
import { emptyRow, promisedRows, type InvitationRow } from '../../components/invitations'
import { planOf } from '../../components/project'
import { told } from '../../components/tell'

const route = '/projectPackage/pages/applyProject/applyProject'
const text = (value: unknown) => (value === undefined || value === null ? '' : String(value))
const idsOf = (list: { id: string | number }[] | null | undefined) =>
  listOf(list)
    .map(({ id }) => id)
    .join()

/**
 * A project on its way through its three steps. Nothing of a project that exists goes out before it has been read: that
 * would make a second one, or go over what the service holds.
 */
export function useCreation(project_id: string, step: number) {
  const basics = reactive({
    project_name: '',
    industry_ids: '',
    label_ids: '',
    bg_budget: '',
    end_budget: '',
    nature: '1',
    expect_info: '',
    qualify_image: '',
  })
  const plan = reactive({ target: '', target_image: '', budget: '' })
  const progress = reactive({ step, achievement: '' })
  const news = reactive({ info: '', cate_id: '' })
  const rights = ref<IncomeRight[]>([])
  const invited = ref<InvitationRow[]>([emptyRow()])
  /** What these rows began with. */
  const begun = ref<InvitationRow[]>()

  const fillBasics = (project: ProjectRecord) =>
    Object.assign(basics, {
      project_name: text(project.project_name),
      industry_ids: idsOf(project.industry_id_list),
      label_ids: idsOf(project.label_list),
      bg_budget: text(project.bg_budget),
      end_budget: text(project.end_budget),
      nature: text(project.nature) || '1',
      expect_info: text(project.expect_info),
      qualify_image: listOf(project.qualify_image_list)
        .filter((address) => address && address !== 'null')
        .join(),
    })
  const known = useRecordForm({ basics }, fillBasics)
  const knownRights = useRecordForm(
    { rights },
    (list: IncomeRight[]) => (rights.value = list.map((right) => ({ ...right }))),
  )
  // The plan's editors save it by themselves: what was kept here could be older than what the service holds.
  useDraft({ basics, progress, news, invited, begun, basis: known.basis })
  useDraft({ rights, basis: knownRights.basis }, 'rights')

  const fillPlan = (project: ProjectRecord) => Object.assign(plan, planOf(project))
  const project = useRecord(
    async () => (project_id ? getProject({ project_id }) : { data: { id: '' } as ProjectRecord }),
    {
      use(found) {
        if (project_id) known.take(found)
        fillPlan(found)
      },
    },
  )
  void project.reload()

  const incomeRights = useRecord(() => getIncomeRights({ project_id }), { use: knownRights.take })
  if (progress.step > 1) void incomeRights.reload()

  const leaveLater = useLeaveLater()
  /** To the user's own projects, where this one stands. */
  const leave = () => leaveLater(0, () => backOr('/projectPackage/pages/listItem/listItem', { index: 2 }))
  async function sendBasics() {
    if (project_id && !(await known.mayReplace(project.reload))) return
    const sent = { ...basics, bg_budget: yuanIn(basics.bg_budget)!, end_budget: yuanIn(basics.end_budget)! }
    if (!project_id) {
      const made = await told(createProject(sent))
      if (!made) return
      // A project whose number didn't come is found among the user's own. Sent again, it would be there twice.
      if (!made.data?.new_id) return leave()
      // From now on the address names it: also after a reload the page goes on with this one.
      return attempt(replace(route, { project_id: made.data.new_id, step: 2 }))
    }
    if (!(await told(saveProject({ ...sent, project_id })))) return
    known.saved()
    progress.step = 2
    void incomeRights.reload()
  }

  async function saveRights() {
    if (rights.value.length && !(await knownRights.mayReplace(incomeRights.reload))) return false
    if (!isDivided(rights.value.map(({ profit }) => text(profit)))) {
      showToast('比例相加需在0-100之间')
      return false
    }
    const rows = rights.value.map(({ id, name, profit }) => ({
      id,
      name,
      profit: text(profit).trim() && String(ratioIn(text(profit))),
    }))
    if (!(await told(saveIncomeRights({ project_id, postVal: JSON.stringify(rows) })))) return false
    knownRights.saved()
    return true
  }

  /** The plan's editors have saved it, perhaps without an answer yet: what the service holds is what goes on. */
  async function readPlan() {
    const now = (await attempt(getProject({ project_id })))?.data
    if (now) fillPlan(now)
    return now
  }

  /**
   * The last step begins with those who have been invited before. Without an answer about them it doesn't: an empty list
   * would be sent in their place.
   */
  async function sendPlan(isComplete: () => boolean) {
    const { achievement } = progress
    const asked = attempt(getProjectMembers({ project_id, in_project: 1, level: 3 }))
    // An empty field would go over what has been reached so far, which nothing brings back.
    const achieved = achievement.trim() ? attempt(saveAchievement({ achievement, project_id })) : true
    const now = (await saveRights()) ? await readPlan() : undefined
    const isSaved = now && isComplete() && (await told(saveProject({ project_id, ...plan })))
    const members = await asked
    if (!isSaved || !(await achieved) || !members) return
    begun.value = promisedRows(members.data?.list, now.invite_user_list) ?? []
    if (begun.value.length) invited.value = begun.value
    progress.step = 3
  }

  return {
    project_id,
    basics,
    plan,
    progress,
    news,
    rights,
    invited,
    begun,
    project,
    incomeRights,
    sendBasics,
    sendPlan,
    leave,
  }
}
