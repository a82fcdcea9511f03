/*
 * Keeps what users tell of themselves in order to be paid: a real name, a bank account under
 * review and a membership with the payment service. Each lives in its own map under the user's id,
 * and none depends on another. An account is submitted, waits and passes once its time is up. A
 * membership begins with binding a phone and is completed on the contract page, after which the
 * query for it reports a signature.
 */
import type { Calls } from '../index.ts'
import { pace } from '../orders/life.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { newUser } from '../tenant/users.ts'
import { part } from '../world.ts'
import { isCode } from './user.ts'

/**
 * A status of "0" is under review, "1" has passed, and "2" can be changed and sent again. The
 * index signature lets further fields through, but they must be text as well.
 */
interface Account {
  id: string
  realName: string
  certNo: string
  cardNum: string
  status: string
  applyMsg: string
  [field: string]: string
}

/** What users have told of themselves: their names, their bank accounts, how far they are with Allinpay. */
const files = part(() => ({
  names: new Map<string, { realName: string; idCard: string }>(),
  accounts: new Map<string, Account>([
    [
      newUser('13800138000').id,
      {
        id: '8301',
        realName: '陈小满',
        certNo: '440104199405201220',
        certValidityType: '0',
        certBeginDate: '20170612',
        certEndDate: '20370612',
        belongBank: '招商银行广州东山支行',
        cardNum: '6225882012345678',
        mp: '13800138000',
        bankProvince: '广东省',
        bankCity: '广州市',
        bankArea: '越秀区',
        status: '2',
        applyMsg: '银行卡即将到期，请更新卡号后重新提交',
      },
    ],
  ]),
  /** When somebody looks at an account. */
  reviews: new Map<string, number>(),
  members: new Map<string, { phone: string; isSigned: boolean }>(),
}))

/**
 * The shared head of both contract pages. Each appends its title and body, and the browser closes
 * what is left open.
 */
const contract = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>body{max-width:480px;margin:48px auto;padding:0 24px;font:16px/1.7 sans-serif;text-align:center}
button{width:100%;height:48px;margin-top:24px;border:0;border-radius:24px;background:#1a6fd4;color:#fff;font-size:16px}</style>`

const calls: Calls = (app) => {
  app.get(
    '/mallapi/userinfo/real/name/check',
    forUser((c, { id }) => ok(c, files(c).names.has(id))),
  )
  app.get(
    '/mallapi/userinfo/real/name/authentication',
    forUser((c, { id }) => ok(c, files(c).names.get(id) ?? null)),
  )
  app.post(
    '/mallapi/userinfo/real/name/authentication',
    forUser(async (c, { id }) => {
      const { realName, idCard } = await c.req.json<Record<string, string>>()
      if (!realName?.trim() || !idCard) return refuse(c, '请填写姓名和身份证号码')
      // A stored name is final here: a second attempt is refused instead of overwriting it.
      if (files(c).names.has(id)) return refuse(c, '您已完成实名认证')
      files(c).names.set(id, { realName, idCard })
      return ok(c, true)
    }),
  )

  app.get(
    '/mallapi/user/verified',
    forUser((c, { id }) => {
      const { accounts, reviews } = files(c)
      const account = accounts.get(id)
      // No timer ends a review. The first look after the deadline does, and it changes the stored
      // account, so later calls see "1" too. A deadline exists whenever the status is "0", because
      // submitting sets both.
      if (account?.status === '0' && Date.now() > reviews.get(id)!)
        Object.assign(account, { status: '1', applyMsg: '' })
      return ok(c, account ?? null)
    }),
  )
  app.post(
    '/mallapi/user/verified',
    forUser(async (c, { id }) => {
      const { accounts, reviews } = files(c)
      const former = accounts.get(id)
      const sent = await c.req.json<Account>()
      // Only an account that was sent back can be replaced, and then the request must carry its
      // id.
      if (former && ['0', '1'].includes(former.status)) return refuse(c, '账户正在审核或已通过，不能修改')
      if (former && sent.id !== former.id) return refuse(c, '账户记录不完整')
      if (!sent.realName || !sent.certNo || !sent.cardNum) return refuse(c, '请填写完整的账户信息')
      // The fields after the spread win, so a status or message sent by the client has no effect.
      // An account keeps its id when sent again; a new one is numbered from the size before it is
      // added, so with one account present it gets 8303.
      accounts.set(id, {
        ...sent,
        id: former?.id ?? String(8302 + accounts.size),
        status: '0',
        applyMsg: '资料已提交，审核通过后即可收款',
      })
      reviews.set(id, Date.now() + pace.review)
      return ok(c, true)
    }),
  )

  // Allinpay.
  app.get(
    '/payapi/upi/user/queryPayUserInfo',
    forUser((c, { id }) => {
      const known = files(c).members.get(id)
      // Status 3 means that no phone is bound yet, and 4 that one is. Whether the contract is
      // signed is told separately.
      return ok(c, {
        status: known ? 4 : 3,
        bankUserInfo: known ? { isSignContract: known.isSigned } : null,
      })
    }),
  )
  // No message goes out; isCode decides later which codes count.
  app.post(
    '/payapi/upi/special/tonglianbiz/sendCode',
    forUser((c) => ok(c, true)),
  )
  app.post(
    '/payapi/upi/special/tonglianbiz/bindPhone',
    forUser(async (c, { id }) => {
      // This call sends form fields, not JSON.
      const { code, phone } = await c.req.parseBody<{ code: string; phone: string }>()
      if (!isCode(code)) return refuse(c, '验证码错误')
      // Binding again replaces the membership, so the contract has to be signed anew.
      files(c).members.set(id, { phone, isSigned: false })
      return ok(c, true)
    }),
  )
  // The link is absolute, built on the address of this request, and carries the member's id.
  // Without a bound phone the answer is still ok, with a bizMsg in place of the link.
  app.post(
    '/payapi/upi/special/tonglianbiz/signContract',
    forUser((c, { id }) =>
      files(c).members.has(id)
        ? ok(c, { signUrl: new URL(`/sandbox/contract?member=${id}&lang=zh-CN`, c.req.url).href })
        : ok(c, { bizMsg: '请先绑定手机号' }),
    ),
  )
  // The form has no action, so it posts to the page's own address and the member in the query
  // comes along.
  app.get('/sandbox/contract', (c) =>
    c.html(
      `${contract}<title>电子签约</title><h1>通联支付会员协议</h1><p>签署后即可收款。</p><form method="post"><button>同意并签署</button></form>`,
    ),
  )
  app.post('/sandbox/contract', (c) => {
    const known = files(c).members.get(c.req.query('member') ?? '')
    // This changes the stored member itself, which is how queryPayUserInfo learns of the
    // signature. An unknown member gets the page for a failed signing.
    if (known) known.isSigned = true
    return c.html(`${contract}<title>电子签约</title><h1>${known ? '签约完成' : '签约失败'}</h1>`)
  })
}
export default calls
