import { shallowRef } from 'vue'
import { ledger } from '@/app/ledger'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { formatDate } from '@/common/date'
import { money } from '@/common/money'
import type { PaymentEnd } from '@/components/payment/usePayment'
import { serverTime } from '@/platform/clock'
import { showModal, showToast } from '@/platform/dialogs'
import type { ApiReply } from '@/utils/api'
import { askRiderService } from '@/utils/riderService'

interface Deposit {
  /** ms; when it was paid last, or may have been. */
  at: number
  /** Yuan. Missing where the service doesn't name it: then only the wallet does. */
  amount?: number | string
  /** By the phone's word. Until it comes the money may have gone. */
  isPaid?: true
}

/**
 * The deposits that were paid here, or may be, by the rider's number. Nobody can ask the service about one: it takes the
 * money as often as it is asked.
 */
const deposits = ledger<Deposit>('riderDeposits', { days: 365 })

/** A rider's deposit, which is paid once, also after a reload or on another day. */
export function useRiderDeposit(rider = '') {
  const known = shallowRef<Deposit>()
  const read = () => (known.value = deposits.find(rider))
  const note = (deposit: Deposit) => {
    deposits.note(rider, deposit)
    read()
  }
  /** The number comes with a link, which anybody can write: words aren't shown. */
  const shown = /^[\w-]{1,40}$/.test(rider) ? rider : ''
  const isPaid = () => Boolean(known.value?.isPaid)

  /** The deposit as the phone is to pay it. That binds the rider to the user's WeChat account. */
  async function prepare(): Promise<ApiReply> {
    const { openId: openid } = getUser()
    if (!openid) {
      showToast(t('pay.riderInWeChat'))
      return Promise.reject('no WeChat account')
    }
    const asked = { motorman_sn: rider }
    // Nobody pays for a rider who may belong to nobody.
    const bound = await askRiderService('/api/motorman/bindWinxin', { ...asked, openid })
    const deposit = bound
      ? await askRiderService<{ data?: Pick<Deposit, 'amount'> & { pay_info?: string } }>(
          '/api/motorman/payDeposit',
          {
            ...asked,
            zf_type: 'APP_WX',
          },
        )
      : undefined
    try {
      const parameters = JSON.parse(deposit?.data?.pay_info ?? '') as Record<string, unknown>
      note({ at: serverTime(), amount: deposit?.data?.amount })
      return { code: 0, data: { ...parameters, packageValue: parameters.package } }
    } catch {
      showToast(t('goodsDetail.networkBusy'))
      return Promise.reject('no deposit')
    }
  }

  const notePaid = () => note({ ...known.value, at: serverTime(), isPaid: true })

  const say = ({ at, isPaid }: Deposit, showCancel = true) =>
    showModal({
      showCancel,
      title: t('shopDetail.Tips'),
      content: t(isPaid ? 'pay.depositPaid' : 'pay.depositDoubt', {
        rider: shown,
        time: formatDate('YYYY-mm-dd HH:MM', at),
      }),
      confirmText: showCancel ? t('pay.again') : undefined,
    })

  /** A rider who got their deposit back may have to pay it anew. */
  async function pay(payNow: () => Promise<PaymentEnd | undefined>): Promise<PaymentEnd | undefined> {
    const former = read()
    if (former && !(await say(former)).confirm) return 'left'
    const end = await payNow()
    const begun = read()
    if (end === 'unknown' && begun) void say(begun, false)
    // No wallet has opened, or what was paid before is all that is sure.
    if (end === 'refused' || (end === 'unpaid' && former?.isPaid)) {
      if (former) note(former)
      else deposits.settle(rider)
      read()
    }
    return end
  }

  /** What the page says of it. */
  const rows = () => {
    const { at = 0, amount, isPaid } = known.value ?? {}
    return [
      { title: '商品名称', value: t('pay.deposit') },
      { title: '骑手编号', value: shown },
      ...(amount ? [{ title: '支付金额', value: money(amount) }] : []),
      ...(isPaid ? [{ title: '支付时间', value: formatDate('YYYY-mm-dd HH:MM', at) }] : []),
    ]
  }

  return { isPaid, read, prepare, notePaid, pay, rows }
}
