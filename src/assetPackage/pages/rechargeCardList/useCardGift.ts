import { computed, shallowRef, watch, type Ref } from 'vue'
import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { onShare } from '@/common/js/share'
import { shareToChat } from '@/components/sharing/useShareMenu'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showLoading, showModal, showToast } from '@/platform/dialogs'
import { frontPage, usePage, writeUrl } from '@/platform/pages'
import { attempt, giveCard, receiveCard } from '@/utils/api'
import { hasCode } from '@/common/isCode'
import type { CardListEntry } from './entries'

interface GivenCard {
  id: string
  name: string
}

interface Lists {
  /** The user's cards, a new list with every answer. */
  records: Readonly<Ref<readonly CardListEntry[]>>
  /** Begins the list anew, when the server has moved a card. */
  restart: () => unknown
  /** Asks again for what is there. */
  reload: () => Promise<unknown>
  /** Begins the list anew where the card stands that the user has got. */
  showReceived: (id: string) => unknown
}

/** Cards that have left their owner and whose links aren't sent yet: nobody could take them otherwise. */
const gifts = ledger<{ name: string }>('givenRechargeCards', { days: 365 })
const unsentCards = (): GivenCard[] => gifts.open().map(({ id, data }) => ({ id, ...data }))

/** Recharge cards on their way from one user to another. */
export function useCardGift({ records, restart, reload, showReceived }: Lists) {
  const page = usePage()
  const unsent = shallowRef(unsentCards())
  const readGifts = () => (unsent.value = unsentCards())
  function forget(id: string) {
    gifts.settle(id)
    readGifts()
  }
  const held = () => records.value.filter(({ givable }) => givable)
  /** The id of the card that is leaving its owner at this moment. */
  let giving = ''
  // What the server still lists hasn't left its owner.
  watch(records, () => {
    for (const { id } of held()) if (id !== giving) gifts.settle(id)
    readGifts()
  })
  /** The card that the page's link leads to. */
  const given = computed(() => unsent.value.at(-1))
  onShare(() => ({
    title: given.value?.name ?? '',
    path: writeUrl(page.route, { pagetype: '2', ...(given.value && { give_card_id: given.value.id }) }),
    imageUrl: '',
  }))

  async function send(): Promise<void> {
    const id = given.value?.id ?? ''
    const { confirm } = await showModal({
      title: t('bagDetail.tips'),
      content: '已赠出,请转发给好友',
      confirmText: t('bagDetail.sendOut'),
    })
    if (!confirm) return
    const outcome = await attempt(shareToChat(page))
    if (!outcome || outcome === 'cancelled') return send()
    if (outcome === 'copied') showToast(t('widgets.linkCopied'))
    forget(id)
  }

  const { submit: give } = useSubmitGuard(async (card: GivenCard) => {
    const { confirm } = await showModal({
      title: '转赠方式',
      content: '请选择转赠方式',
      confirmText: t('bagDetail.sendOut'),
    })
    if (!confirm) return
    if (!card.id) return showToast('赠送失败,暂无卡信息')
    const hide = showLoading('赠送中')
    // The client may be closed before the answer.
    gifts.note(card.id, { name: card.name })
    giving = card.id
    const reply = await attempt(giveCard({ cardUserRecordId: card.id }))
    giving = ''
    // When only the answer got lost, the card has gone, and nobody could take it without its link.
    if (!reply) await reload()
    hide()
    if (!reply) {
      // Where the list didn't come either, its next answer tells whether the card has gone.
      if (held().some(({ id }) => id === card.id)) return showToast('赠送失败')
      dropMessages()
    }
    readGifts()
    if (reply) void restart()
    await send()
  })

  /** Asks until the card is taken or the user doesn't want it. */
  async function receive(id: string, again = false): Promise<void> {
    const { confirm } = await showModal({ content: '是否领取卡项', confirmText: t('bagList.receive') })
    // Only the answer may have got lost.
    if (!confirm) return void (again && (await reload()))
    const reply = await attempt(receiveCard({ cardUserRecordId: id }))
    // A refused session has led to the login page.
    if (!reply) return frontPage() === page ? receive(id, true) : undefined
    if (hasCode(reply, 0)) showToast(reply.data ?? '')
    forget(id)
    await showReceived(id)
  }

  const { submit: sendGiven } = useSubmitGuard(send)
  return { given, give, sendGiven, receive }
}
