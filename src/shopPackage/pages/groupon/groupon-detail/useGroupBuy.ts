/*
 * Holds one group buy by its id, the list of groups fetched for it, the text for its state and two
 * guarded submits that hand an order line to confirmOrder. Both reads go through `load`, which
 * runs when the page is shown and again at the turn that periodTurn works out from the record. The
 * state text, the open flag and both submits read the same record, so a reload changes them
 * together.
 */
import { computed, ref } from 'vue'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { plainLine, promotionLine } from '@/components/goods/chooser/orderLine'
import { confirmOrder, traitsOf } from '@/components/promotions/confirmOrder'
import { periodTurn } from '@/components/promotions/periodTurn'
import { usePagedList } from '@/components/use/usePagedList'
import { useRecord } from '@/components/use/useRecord'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { useTurn } from '@/components/use/useTurn'
import { showToast } from '@/platform/dialogs'
import { onShow } from '@/platform/pages'
import {
  grouponInfoGet,
  grouponUserPageGrouponing,
  inBackground,
  withoutMask,
  type GrouponUser,
} from '@/utils/api'

/** A group buy with its open groups, both read again whenever the page is shown, and the two ways to buy. */
export function useGroupBuy(id: string) {
  const detail = useRecord(() => grouponInfoGet(id), { mayBeGone: true })
  const { record: groupBuy } = detail

  // The page count of the last reply goes back with the next request; a reply without one keeps
  // the former count.
  let pages = 1
  /** The whole list is offered until there were fewer than two groups. */
  const longer = ref(true)
  const groups = usePagedList<GrouponUser>({
    size: 5,
    followPage: false,
    load: async (page) => {
      const reply = await withoutMask(() =>
        grouponUserPageGrouponing({
          grouponId: id,
          isLeader: '1',
          status: '0',
          searchCount: true,
          ...page,
          ascs: '',
          descs: 'create_time',
          pages,
        }),
      )
      pages = reply.data?.pages ?? pages
      // Only the first page can tell: a later page with a single record may just be the end of a
      // long list.
      if (page.current === 1 && (reply.data?.records?.length ?? 0) < 2) longer.value = false
      return reply
    },
  })

  const load = () => Promise.all([detail.reload(), groups.refresh()])
  onShow(load)
  useTurn(
    () => periodTurn(groupBuy.value),
    () => inBackground(load),
  )

  const stateText = computed(() => {
    const { enable, status } = groupBuy.value ?? {}
    if (isCode(enable, 0)) return t('grouponDetail.Groupingclosed')
    const texts = { 0: 'grouponDetail.notstarted', 1: 'grouponDetail.title', 2: 'grouponDetail.hasexpired' }
    // A closed activity has been answered above, so the status counts only for the others. A
    // status of '1' becomes the key 1; an undefined one becomes NaN, which finds no text and gives
    // an empty string.
    const text = texts[Number(status) as keyof typeof texts]
    return text ? t(text) : ''
  })
  const isOpen = computed(() => isCode(groupBuy.value?.status, 1) && isCode(groupBuy.value?.enable, 1))

  /** What the lines of both ways say alike. */
  function variant() {
    // Gives undefined until the record has come with both its goods and its variant, so both
    // submits must check the result before they build a line.
    const { goodsSpu, goodsSku, shopInfo } = groupBuy.value ?? {}
    return goodsSpu && goodsSku ? { goods: goodsSpu, sku: goodsSku, shopInfo } : undefined
  }

  /** Starts a group: the buyer leads it. */
  const { submit: toGroupon } = useSubmitGuard(async () => {
    const { status, enable, goodsSku, grouponPrice, picUrl } = groupBuy.value ?? {}
    if (!isCode(status, 1)) return showToast(t('grouponDetail.grouptemporarily'))
    if (isCode(enable, 0)) return showToast(t('grouponDetail.groupclosed'))
    const bought = variant()
    // The comparison is negated on purpose: a missing stock becomes NaN, for which `> 0` is false,
    // so it is refused too, while a test for `<= 0` would let it through.
    if (!bought || !(Number(goodsSku?.stock) > 0))
      return showToast({ title: t('grouponDetail.commodities'), duration: 2000 })
    await confirmOrder(
      promotionLine(
        { ...bought, picture: picUrl },
        { salesPrice: grouponPrice, orderType: '2', marketId: id },
      ),
      traitsOf(bought.goods),
      '/shopPackage/pages/groupon/groupon-order-confirm/index',
    )
  })

  /** Buys alone, at the ordinary price. */
  const { submit: tobuy } = useSubmitGuard(async () => {
    const bought = variant()
    if (bought) await confirmOrder(plainLine(bought), traitsOf(bought.goods))
  })

  return { detail, groups, longer, stateText, isOpen, toGroupon, tobuy }
}
