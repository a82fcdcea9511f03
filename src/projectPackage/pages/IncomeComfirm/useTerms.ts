import { ref } from 'vue'
import { isCode } from '@/common/isCode'
import { useRecord } from '@/components/use/useRecord'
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
 * Whether a project gives rights for investments or for rewards, and on which terms. `use` gets the terms that the
 * service holds. Only a page that has read them may save others: it would go over what it doesn't know.
 */
export function useTerms(setting_name: keyof typeof ways, project_id: string, use: (terms: unknown) => void) {
  const { find, turn } = ways[setting_name]
  const isOn = ref(false)
  const state = useRecord(
    async () => {
      const [found, setting] = await Promise.all([
        find({ project_id }),
        getProjectSetting({ project_id, setting_name }),
      ])
      if (setting_name === 'open_invest' && setting.msg) showToast(setting.msg)
      return { data: { open: isTurnedOn(found), terms: readTerms(setting.data?.val) } }
    },
    {
      use({ open, terms }) {
        isOn.value = open
        use(terms)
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
  const { busy: saving, submit: save } = useSubmitGuard((terms: object) =>
    told(saveProjectSetting({ project_id, setting_name, val: JSON.stringify(terms) })),
  )
  return { state, isOn, turning, flip, saving, save }
}
