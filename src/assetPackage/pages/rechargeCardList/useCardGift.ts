import { shallowRef } from 'vue'
import { t } from '@/app/translator'
import { onShare } from '@/common/js/share'
import { shareToChat } from '@/components/use/useShareMenu'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showModal, showToast } from '@/platform/dialogs'
import { usePage, writeUrl } from '@/platform/pages'
import { attempt, giveCard, receiveCard } from '@/utils/api'
import { hasCode } from '@/utils/hasCode'

interface GivenCard {
  id: string
  name: string
}

/** Recharge cards on their way from one user to another. `changed` is called when the server has moved one. */
export function useCardGift(changed: () => unknown) {
  const page = usePage()
  /** The last card that was given, which the page's link leads to. */
  const given = shallowRef<GivenCard>()
  onShare(() => ({
    title: given.value?.name ?? '',
    path: writeUrl(page.route, { pagetype: '2', ...(given.value && { give_card_id: given.value.id }) }),
    imageUrl: '',
  }))

  async function send() {
    const { confirm } = await showModal({
      title: t('bagDetail.tips'),
      content: '已赠出,请转发给好友',
      confirmText: t('bagDetail.sendOut'),
    })
    if (!confirm) return
    const outcome = await attempt(shareToChat(page))
    if (outcome === 'copied') showToast(t('widgets.linkCopied'))
    if (!outcome || outcome === 'cancelled') await send()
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
    const reply = await attempt(giveCard({ cardUserRecordId: card.id }))
    hide()
    if (!reply) return showToast('赠送失败')
    given.value = card
    void changed()
    await send()
  })

  /** Asks until the card is taken or the user doesn't want it. */
  async function receive(id: string): Promise<void> {
    const { confirm } = await showModal({ content: '是否领取卡项', confirmText: t('bagList.receive') })
    if (!confirm) return
    const reply = await attempt(receiveCard({ cardUserRecordId: id }))
    // A refused session has led to the login page.
    if (!reply) return usePage() === page ? receive(id) : undefined
    if (hasCode(reply, 0)) showToast(reply.data ?? '')
    await changed()
  }

  return { given, give, receive }
}
