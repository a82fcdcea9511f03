/*
 * Deletes or collects chosen cart lines and clears those that can't be bought. Both deletions ask
 * the user first and change the cart only after the server has accepted. The selection and the
 * lists belong to the cart passed in, so this code keeps no copy of them.
 */
import { t } from '@/app/translator'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { attempt, shoppingCartDel, userCollectAdd } from '@/utils/api'
import type { Cart } from './useCart'

/** What can be done with the chosen lines besides ordering them, and with those that can't be bought any more. */
export function useManaging(cart: Cart, onRemoved: () => void) {
  const { selected, select, shoppingCartDataInvalid, shoppingCartLoad } = cart

  const ask = async (content: string, confirmText: string) =>
    (
      await showModal({
        content,
        cancelText: t('userCenter.cancelText'),
        confirmText,
        confirmColor: '#ff0000',
      })
    ).confirm

  const { busy: removing, submit: removeChosen } = useSubmitGuard(async () => {
    // Taken before the dialog opens, so the number in the question and the lines deleted agree
    // even if the selection changes meanwhile.
    const ids = selected.value.map(({ id }) => id)
    const question = `${t('shoppingCart.Confirmthat')}${ids.length}${t('shoppingCart.Babiesdeleted')}`
    if (!(await ask(question, t('sc.su'))) || !(await attempt(shoppingCartDel(ids)))) return
    // Marks are cleared synchronously, before the reload starts. If that load brings no reply, the
    // deleted lines stay listed but no longer count as chosen.
    void select(() => false)
    await shoppingCartLoad()
    onRemoved()
  })

  const { submit: clearInvalid } = useSubmitGuard(async () => {
    const ids = shoppingCartDataInvalid.value.map(({ id }) => id)
    if (!(await ask(t('shoppingCart.delAllGoods'), t('goodsDetail.determines')))) return
    // Emptying the list locally is enough: these lines are neither priced nor grouped by shop, so
    // no reload is needed.
    if (await attempt(shoppingCartDel(ids))) shoppingCartDataInvalid.value = []
  })

  const { busy: collecting, submit: collect } = useSubmitGuard(async () => {
    // Two chosen variants of the same goods put the same `spuId` in the list twice.
    const relationIds = selected.value.map(({ spuId }) => spuId)
    if (await attempt(userCollectAdd({ type: '1', relationIds })))
      showToast({ title: t('shoppingCart.collectionSuccess'), icon: 'success', duration: 2000 })
  })

  return { removing, removeChosen, clearInvalid, collecting, collect }
}
