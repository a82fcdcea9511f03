import { t } from '@/app/translator'
import { entryId } from '@/components/entryId'
import { promotionLine } from '@/components/goods/chooser/orderLine'
import { confirmOrder, traitsOf } from '@/components/promotions/confirmOrder'
import { usePagedList } from '@/components/use/usePagedList'
import { useRecord } from '@/components/use/useRecord'
import { showModal } from '@/platform/dialogs'
import { frontPage, onShow, pageQuery, push, usePage } from '@/platform/pages'
import {
  attempt,
  bargainCutPage,
  bargainCutSave,
  bargainInfoGet,
  bargainUserGet,
  bargainUserSave,
  inBackground,
  orderMarketTypes,
  withoutMask,
  type BargainCutRecord,
  type BargainRecord,
} from '@/utils/api'
import { progressOf } from './bargainState'

/** A bargain of the viewer or of a friend, read again whenever the page is shown, and what becomes of it. */
export function useBargain() {
  const query = pageQuery<{ scene: string; bargainUserId: string; id: string }>()
  const page = usePage()
  /** The bargain that the page was opened for; without it the viewer's own is shown. */
  let bargainUserId = entryId({ scene: query.scene, id: query.bargainUserId })

  let bargainId = query.id ?? ''
  /** The bargain whose cuts are shown. */
  let shown: string | undefined

  const detail = useRecord(
    async () => {
      if (!bargainUserId) return bargainInfoGet({ bargainId })
      const { data: asked } = await bargainUserGet(bargainUserId)
      return asked ? bargainInfoGet({ bargainId: asked.bargainId, id: asked.id }) : undefined
    },
    {
      async use({ id, bargainUser }) {
        bargainId = id
        const former = shown
        shown = bargainUser?.id
        if (shown) await (shown === former ? cuts.refresh() : cuts.restart())
      },
      mayBeGone: true,
    },
  )
  const { record: bargain, reload: load } = detail
  const cuts = usePagedList<BargainCutRecord>({
    key: null,
    followPage: false,
    load: (page) =>
      withoutMask(() =>
        bargainCutPage({
          searchCount: false,
          ...page,
          ascs: '',
          descs: 'create_time',
          bargainUserId: bargain.value?.bargainUser?.id,
        }),
      ),
  })

  onShow(load)

  /** After a refusal, or an answer that got lost: the bargain may not stand as the page shows it. */
  const lookAgain = () => inBackground(load)

  /** Begins a bargain of the viewer's own, which takes the place of what was shown. */
  async function start({ id }: BargainRecord) {
    if (!(await attempt(bargainUserSave({ bargainId: id })))) return void lookAgain()
    bargainUserId = ''
    await load()
  }

  async function help({ bargainUser }: BargainRecord) {
    const reply = await attempt(bargainCutSave({ bargainUserId: bargainUser!.id }))
    if (!reply) return void lookAgain()
    // The user has gone on.
    if (frontPage() !== page) return
    await showModal({
      content:
        t('bargainDetail.Congratulations') +
        (Number(reply.data?.cutPrice) || 0).toFixed(2) +
        t('bargainDetail.dollar'),
      confirmText: t('goodsDetail.determines'),
      confirmColor: '#ff0000',
      showCancel: false,
    })
    await load()
  }

  /** Buys one piece at the price reached. */
  async function buy(offer: BargainRecord) {
    const { id, goodsSpu, goodsSku, shopInfo, bargainUser } = offer
    if (!goodsSpu || !goodsSku) return
    const marks = {
      salesPrice: progressOf(offer).price.toFixed(2),
      orderType: '1',
      newbornId: id,
      orderMarketType: orderMarketTypes.bargain,
      relationId: bargainUser!.id,
    }
    await confirmOrder(promotionLine({ goods: goodsSpu, sku: goodsSku, shopInfo }, marks), traitsOf(goodsSpu))
  }

  const another = ({ id }: BargainRecord) => attempt(push(`/${page.route}`, { id }))

  return { detail, cuts, steps: { start, help, buy, another } }
}
