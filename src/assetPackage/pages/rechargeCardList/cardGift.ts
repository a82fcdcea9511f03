import { t } from '@/app/translator'
import { takeGift } from '@/components/gifts/takeGift'
import { isListed, useGifts } from '@/components/gifts/useGifts'
import { showModal, showToast } from '@/platform/dialogs'
import { frontPage, usePage, writeUrl } from '@/platform/pages'
import { getMyRechargeCardList, giveCard, receiveCard } from '@/utils/api'
import type { CardListEntry } from './entries'

interface Lists {
  /** Asks again for what is there. */
  reload: () => unknown
  /** Begins the list anew where the card stands that the user has got. */
  showReceived: (id: string) => unknown
}

/** Recharge cards on their way from one user to another. */
export function useCardGift({ reload, showReceived }: Lists) {
  const page = usePage()
  const { unsent, send, fetchBack, putAway, give, forget } = useGifts<{ name: string }>({
    kind: 'givenRechargeCards',
    isForGood: true,
    linkOf: ({ name }, id) => ({
      title: name,
      path: writeUrl(page.route, { pagetype: '2', give_card_id: id }),
    }),
    consent: () => ({
      title: '转赠方式',
      content: '请选择转赠方式',
      confirmText: t('bagDetail.sendOut'),
    }),
    launch: async (given, cardUserRecordId) => {
      await giveCard({ cardUserRecordId })
      return given
    },
    question: () => ({ title: t('bagDetail.tips'), content: '已赠出,请转发给好友' }),
    // Its own link brings it back.
    takeBack: (_, id) => receiveCard({ cardUserRecordId: id }),
    isHeld: (_, id) => isListed(id, getMyRechargeCardList),
    changed: reload,
  })

  /** Asks until the card is taken or the user doesn't want it. */
  async function receive(id: string, again = false): Promise<void> {
    const { confirm } = await showModal({ content: '是否领取卡项', confirmText: t('bagList.receive') })
    // Only the answer may have got lost.
    if (!confirm) return void (again && (await reload()))
    let word: string | null | undefined
    const how = await takeGift(
      'give_card_id',
      async () => void (word = (await receiveCard({ cardUserRecordId: id })).data),
      () => isListed(id, getMyRechargeCardList),
    )
    // A refused session has led to the login page.
    if (!how) return frontPage() === page ? receive(id, true) : undefined
    forget(id)
    if (how === 'over') return void (await reload())
    showToast(word || t('couponList.receivedSuccess'))
    await showReceived(id)
  }

  return {
    unsent,
    send,
    fetchBack: async (id: string) => {
      if (await fetchBack(id)) await showReceived(id)
    },
    putAway,
    give: ({ id, name }: CardListEntry) =>
      id ? give(id, { name }) : Promise.resolve(showToast('赠送失败,暂无卡信息')),
    receive,
  }
}
