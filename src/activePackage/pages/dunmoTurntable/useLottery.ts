/*
 * Gathers the parts of one lottery page as separate refs that a single `load` fills. The config
 * comes first, since `shows` reads its flags to decide which optional calls go out; the wheel and
 * the detail are asked for regardless. After that the calls run side by side, so one slow or
 * missing part holds up none of the others. Only a missing answer for the config or the wheel sets
 * `failed`.
 */
import { ref, shallowRef, type Ref } from 'vue'
import { $onLaunched } from '@/app/launch'
import { isCode } from '@/common/isCode'
import { useRecord } from '@/components/use/useRecord'
import { showToast } from '@/platform/dialogs'
import {
  attempt,
  getActiveDetail,
  getActiveRule,
  getBigWheel,
  getLeadInfo,
  getLuckNum,
  getPartake,
  getRaffleActivityInfoConfig,
  getShareInfo,
  getWinningBarrage,
  getWinningList,
  inBackground,
  type RaffleAllowance,
  type RaffleDetail,
  type RaffleLead,
  type RaffleParticipants,
  type RaffleRules,
  type RaffleShare,
  type RaffleShowConfig,
  type RaffleWheel,
} from '@/utils/api'

/** What a lottery's page shows: each part comes by itself, those that the shop has switched off aren't asked for. */
export function useLottery(activeId: string) {
  const config = shallowRef<RaffleShowConfig>({})
  const wheel = shallowRef<RaffleWheel>({})
  const detail = shallowRef<RaffleDetail>({})
  const luck = shallowRef<RaffleAllowance>({})
  /** Who has taken part so far; nothing until it is known. */
  const partake = shallowRef<RaffleParticipants>()
  const winners = useRecord(() => getWinningList(activeId))
  const barrage = shallowRef<string[]>([])
  const rules = shallowRef<RaffleRules>({ luckNum: 0 })
  const lead = shallowRef<RaffleLead>({})
  const share = shallowRef<RaffleShare>({})
  const failed = ref(false)

  /** Leaves what is there when there is no answer, and gives whether there was one. */
  async function fill<T>(place: Ref<T | undefined>, call: Promise<{ data?: T | null }>) {
    const reply = await attempt(call)
    // An answer without data keeps the former value yet still counts as an answer, so an empty
    // wheel doesn't set `failed`.
    if (reply?.data) place.value = reply.data
    return Boolean(reply)
  }

  async function loadBarrage() {
    const reply = await inBackground(() => getWinningBarrage({ activeId, current: 1, size: 50 }))
    // An empty list becomes one line of text saying that nobody has won yet; without a reply the
    // former lines stay.
    if (reply) barrage.value = reply.data?.length ? reply.data : ['暂无中奖记录']
  }

  const shows = (flag: keyof RaffleShowConfig) => isCode(config.value[flag], 1)

  async function load() {
    failed.value = false
    const asked = attempt(getRaffleActivityInfoConfig(activeId))
    // Sharing depends on no flag, so it is asked for while the config is still on its way.
    void inBackground(() => fill(share, getShareInfo(activeId)))
    const reply = await asked
    failed.value = !reply
    if (!reply) return
    // Has to precede the calls below: `shows` reads this value.
    config.value = reply.data ?? {}
    void fill(wheel, getBigWheel(activeId)).then((came) => (failed.value ||= !came))
    void fill(detail, getActiveDetail(activeId))
    if (shows('isAppointShow')) void fill(luck, getLuckNum(activeId))
    if (shows('isPartakeShow')) void fill(partake, getPartake(activeId))
    if (shows('isWonShow')) void winners.reload()
    if (shows('isScreenShow')) void loadBarrage()
    if (shows('isRuleShow')) void fill(rules, getActiveRule(activeId))
    if (shows('isLeadShow')) void fill(lead, getLeadInfo(activeId))
  }
  if (activeId) void $onLaunched.then(load)
  else showToast('系统错误，未拿到活动id')

  return { wheel, detail, luck, partake, winners, barrage, rules, lead, share, failed, shows, load }
}
