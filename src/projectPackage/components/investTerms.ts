import { recordIn } from '@/common/parsed'
import type { Id } from '@/utils/api'
import { getProjectSetting } from '@/utils/api/projectMoney'

/** What a project offers its investors, as its initiator has typed it. */
export interface InvestTerms {
  /** The share in percent; both hold the same. */
  min: string
  max: string
  /** Yuan that are looked for. */
  money: string
  /** How many may invest. */
  people_num: string
  msg: string
}

export async function investTermsOf(project_id: Id): Promise<Partial<InvestTerms>> {
  const { data } = await getProjectSetting({ project_id, setting_name: 'open_invest' })
  return recordIn<InvestTerms>(data?.val)
}
