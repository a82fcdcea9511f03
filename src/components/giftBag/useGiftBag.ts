import { computed, ref, shallowRef } from 'vue'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { attempt, drawGifBagH, getGifBagH, inBackground, type GiftBag } from '@/utils/api'
import { awardCards } from './awards'

/** The gift bags that a signed-in user is offered, one after the other; a `GiftBagWindow` shows them. */
export function useGiftBag(belonging?: 'belongId' | 'type') {
  const gifBagInfo = shallowRef<GiftBag>()
  /** The group of users that the bag was offered to: 1 is asked for first, then 2. */
  const gifBagType = ref<1 | 2>(1)
  /** The user has received it. */
  const gifBagEnable = ref(false)

  async function ask(targetUserFlag: 1 | 2 = 1): Promise<void> {
    const reply = await inBackground(() => getGifBagH({ targetUserFlag }))
    if (!reply) return
    gifBagType.value = targetUserFlag
    if (reply.data?.id) gifBagInfo.value = reply.data
    else if (targetUserFlag === 1) return ask(2)
  }
  function close() {
    gifBagInfo.value = undefined
    gifBagEnable.value = false
    if (gifBagType.value === 1) void ask(2)
  }
  const { submit: draw } = useSubmitGuard(async () => {
    if (gifBagEnable.value) return close()
    const bag = gifBagInfo.value
    if (!bag || !(await attempt(drawGifBagH({ id: bag.id })))) return
    // The user may have closed it meanwhile, and see the next one.
    if (gifBagInfo.value === bag) gifBagEnable.value = true
  })

  return {
    gifBagInfo,
    gifBagEnable,
    awards: computed(() => awardCards(gifBagInfo.value?.giftBagAwards ?? [], belonging)),
    ask,
    close,
    draw,
  }
}
