import { ref } from 'vue'
import { isCode } from '@/common/isCode'
import { useDraft, type Fields } from '@/components/use/useDraft'
import { useRecord } from '@/components/use/useRecord'
import { useRecordForm } from '@/components/use/useRecordForm'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { readJson } from '@/platform/json'
import { inBackground } from '@/utils/api'
import {
  findInvestSwitch,
  findRewardSwitch,
  getProjectSetting,
  saveProjectSetting,
  turnInvestSwitch,
  turnRewardSwitch,
} from '@/utils/api/projectMoney'
import { told } from '../../components/tell'

const ways = {
  open_invest: { find: findInvestSwitch, turn: turnInvestSwitch },
  open_gift: { find: findRewardSwitch, turn: turnRewardSwitch },
}

const isTurnedOn = ({ data }: Awaited<ReturnType<typeof findInvestSwitch>>) => !isCode(data?.value, 0)

function readTerms(text: string | null | undefined): unknown {
  try {
    return readJson(text || 'null')
  } catch {
    return null
  }
}

/**
 * Whether a project gives rights for investments or for rewards, and on which terms. `fill` gets the terms that the
 * service holds. Only a page that has read them may save others: it would go over what it doesn't know.
 */
export function useTerms(
  setting_name: keyof typeof ways,
  project_id: string,
  fields: Fields,
  fill: (terms: unknown) => void,
) {
  const { basis, take, mayReplace, saved } = useRecordForm(fields, fill)
  useDraft({ ...fields, basis })
  const { find, turn } = ways[setting_name]
  const isOn = ref(false)
  let isKnown = false
  const state = useRecord(
    async () => {
      const [found, setting] = await Promise.all([
        find({ project_id }),
        getProjectSetting({ project_id, setting_name }),
      ])
      if (setting_name === 'open_invest' && setting.msg && !isKnown) showToast(setting.msg)
      isKnown = true
      return { data: { open: isTurnedOn(found), terms: readTerms(setting.data?.val) } }
    },
    {
      use({ open, terms }) {
        isOn.value = open
        take(terms)
      },
    },
  )
  void state.reload()

  const { busy: turning, submit: flip } = useSubmitGuard(async (open: boolean) => {
    isOn.value = open
    if (await told(turn({ project_id, open: open ? 1 : 0 }))) return
    // An answer that got lost may have turned it all the same.
    const found = await inBackground(() => find({ project_id }))
    isOn.value = found ? isTurnedOn(found) : !open
  })
  /** `read` gives what is sent, or tells the user what is missing. */
  const { busy: saving, submit: save } = useSubmitGuard(async (read: () => object | undefined) => {
    if (!read() || !(await mayReplace(state.reload))) return
    const val = JSON.stringify(read())
    if (await told(saveProjectSetting({ project_id, setting_name, val }))) saved()
  })
  return { state, isOn, turning, flip, saving, save }
}
