/*
 * Runs the paying side: which ways to pay are offered, the start of a payment, the provider's
 * answer and the questions about whether money has come in. A client starts a payment, the
 * provider route confirms it, and the client then polls by number or order id. Purchases are tried
 * first; numbers that belong to none are looked up among the other payables. Transfers take their
 * own path, since they only hand in a voucher to be reviewed.
 */
import type { Calls } from '../index.ts'
import { purchaseBy, reviewTransfer } from '../orders/book.ts'
import { yuan } from '../orders/money.ts'
import { purchasePayable } from '../orders/payable.ts'
import { confirmPayment, hasMoney, payableBy, settledIn, startPayment, type PayRequest } from '../payments.ts'
import { ok, refuse } from '../reply.ts'
import { expired, forUser, userOf } from '../session.ts'
import { icon } from '../tenant/design.ts'
import { settings } from '../tenant/settings.ts'
import { walletOf } from '../wallet.ts'

/**
 * The array's order is the order in which clients get the ways. `code` is what requests send back
 * as the payment type, and `onlyOrders` hides a way from every scene but 'ORDER'.
 */
const ways = [
  { name: '微信支付', code: '1', tradeType: 'APP', icon: icon('chat', 'e2f1e3', '3f8f4b') },
  { name: '支付宝', code: '2', tradeType: 'APP', icon: icon('coin', 'e0ecf7', '3a74b5') },
  { name: '余额支付', code: '3', tradeType: 'MWEB', icon: icon('wallet'), tip: '余额不足' },
  { name: '充值卡支付', code: '4', tradeType: 'MWEB', icon: icon('card'), onlyOrders: true },
  { name: '企业信用额', code: '10', tradeType: 'MWEB', icon: icon('crown'), onlyOrders: true },
  { name: '网银支付', code: '15', tradeType: 'APP_ZFB', icon: icon('shop', 'e7eaf0', '5a6b85') },
  {
    name: '线下转账',
    code: '0',
    tradeType: 'MWEB',
    icon: icon('refund', 'eeeae4', '6d6259'),
    onlyOrders: true,
  },
]

/**
 * Gives an empty text for an unknown code. The payment record uses this too, so a code taken out
 * of `ways` loses its name there as well.
 */
export const wayName = (code: string) => ways.find((way) => way.code === code)?.name ?? ''

/** Callers may leave out what the shop settles itself. */
const switches: Record<string, string> = { useBalance: '3', useOffline: '0', useCredit: '10' }

/** Where an online bank sends its customers. */
const bankPage = (action: string) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1"><title>模拟网银</title>
<style>body{font:16px/1.6 sans-serif;margin:0;padding:48px 24px;background:#f3f5f9;color:#28344a;text-align:center}
button{display:block;width:100%;margin:14px 0;padding:14px;border:0;border-radius:10px;font-size:16px;background:#dde4ef;color:#28344a}
button:first-of-type{background:#34568b;color:#fff}</style>
<h1>模拟网银</h1><p>测试环境，不会真实扣款</p><form method="post" action="${action}">
<button name="outcome" value="paid">付款</button><button name="outcome" value="late">付款，稍后到账</button>
<button name="outcome" value="failed">付款失败</button></form></html>`

/**
 * Reuses the bank's page but swaps everything from the first paragraph to the end of the form for
 * one sentence. The `s` flag matters, because the buttons stand on several lines and `.` would
 * otherwise stop at the first line break.
 */
const bankAnswer = (text: string) =>
  bankPage('').replace(/<p>.*<\/form>/s, `<p>${text}，请返回商城查看订单。</p>`)

const calls: Calls = (app) => {
  app.get('/mallapi/payType/getPayType', (c) => {
    const { scene, ...query } = c.req.query()
    // A way is left out only when its switch is exactly 'false': `useBalance=false` removes code
    // '3', while a missing switch or any other value keeps it.
    const isLeftOut = (code: string) =>
      Object.entries(switches).some(([name, own]) => own === code && query[name] === 'false')
    return ok(
      c,
      ways
        .filter(({ code, onlyOrders }) => !(onlyOrders && scene !== 'ORDER') && !isLeftOut(code))
        .map(({ name, code, tradeType, icon, tip = null }) => ({
          id: `way-${code}`,
          paymentTypeName: name,
          paymentTypeValue: code,
          tradeType,
          icon,
          tip,
        })),
    )
  })

  // Checks the user by hand instead of through `forUser`, because it has to be able to pass the
  // request on with `next`.
  app.post('/mallapi/pay/doGo', async (c, next) => {
    const user = userOf(c)
    if (!user) return expired(c)
    const request = await c.req.json<PayRequest & { outTradeNo?: string }>()
    const no = request.outTradeNo ?? ''
    const purchase = purchaseBy(c, user, no)
    // A purchase is made payable together with its user; any other number goes to `payableBy`,
    // which knows it by the number alone.
    const payable = purchase ? purchasePayable(c, user, purchase) : payableBy(c, no)
    // A number that nothing here knows is left to whichever handler comes next, not refused.
    if (!payable) return next()
    return ok(c, startPayment(c, payable, request))
  })
  app.post(
    '/mallapi/pay/doQuery/:no',
    forUser((c, user) => {
      const no = c.req.param('no')!
      const purchase = purchaseBy(c, user, no)
      // True as soon as either the purchase is marked as paid or money has arrived under this
      // number. The second test covers numbers without a purchase.
      return c.json({
        code: 0,
        ok: true,
        data: Boolean(purchase?.paidAt) || hasMoney(c, no),
      })
    }),
  )
  // Looks only at the purchase: an unknown id gives false rather than a refusal.
  app.get(
    '/mallapi/orderinfo/getOrderStatus/:id',
    forUser((c, user) => {
      return ok(c, Boolean(purchaseBy(c, user, c.req.param('id')!)?.paidAt))
    }),
  )

  /** Pays an order by its id; a transfer only hands in its voucher. */
  app.post(
    '/mallapi/orderinfo/unifiedOrder2',
    forUser(async (c, user) => {
      // Without a payment type the order is paid by way '1', so a transfer has to be asked for
      // with '0'.
      const {
        id,
        paymentType = '1',
        tradeType,
        paymentVoucher = '',
      } = await c.req.json<Record<string, string>>()
      const purchase = purchaseBy(c, user, id ?? '')
      if (!purchase) return refuse(c, '订单不存在')
      // The amount is taken from the purchase, not from the request, so the client has no say in
      // it here.
      if (paymentType !== '0')
        return ok(
          c,
          startPayment(c, purchasePayable(c, user, purchase), {
            amount: purchase.amounts.paymentPrice,
            payType: paymentType,
            tradeType,
          }),
        )
      // A voucher is demanded only if the tenant's settings ask for proof; otherwise an empty one
      // goes to the review.
      if (settings['order.pay']?.offlineNeedProof && !paymentVoucher) return refuse(c, '请上传图片')
      reviewTransfer(purchase, paymentVoucher)
      return ok(c, true)
    }),
  )
  app.get('/mallapi/tenantPaymentInfo', (c) =>
    ok(c, {
      paymentUsername: '广州木棉里商贸有限公司',
      paymentBank: '中国工商银行广州东山支行',
      paymentAccount: '3602 0286 0920 0311 876',
      paymentQrCode: '/sandbox/code/transfer.svg',
    }),
  )

  // What the buyer has.
  app.get(
    '/mallapi/rechargecard/user/availableRechargeCard',
    forUser((c, user) =>
      ok(
        c,
        walletOf(c, user.id)
          .cards.filter(({ sold }) => sold.cardType === 1)
          .map(({ id, name, left }) => ({
            cardId: id,
            cardName: name,
            remainAmount: yuan(left),
          })),
      ),
    ),
  )

  // The provider: the phone's test payment tells it that the user has agreed; the online bank asks them.
  app.get('/sandbox/provider/:payment', (c) => c.html(bankPage(c.req.path)))
  // Two callers share this route. The bank's form sends an `outcome` and gets a page back; a call
  // without one gets JSON. The bank's page posts to the path it was opened under, so both routes
  // must keep the same address.
  app.post('/sandbox/provider/:payment', async (c) => {
    const { outcome } = await c.req.parseBody<{ outcome?: string }>()
    const isPaid = confirmPayment(c, c.req.param('payment'), outcome)
    return outcome ? c.html(bankAnswer(isPaid ? '付款完成' : '付款失败')) : c.json({ paid: isPaid })
  })
  app.get('/sandbox/paid', (c) => c.json(settledIn(c)))
}
export default calls
