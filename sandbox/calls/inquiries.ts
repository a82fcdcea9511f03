/*
 * Serves a buyer's price inquiries: listing their own sheets, sending one, moving one to its next
 * state and reading one by id. The handlers change the list and counter behind sheets(c) in place,
 * so they rely on later calls getting the same object. Two more routes build the price list that a
 * quoted sheet links to and draw a QR code for a page.
 */
import { qrCode } from '../drawings/qrCode.ts'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { found } from '../refusal.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { daysAgo, timeText } from '../tenant/time.ts'
import { newUser } from '../tenant/users.ts'
import { part } from '../world.ts'

/** A buyer's request for an offer; its further fields are kept as the form sends them. */
interface Sheet extends Record<string, unknown> {
  id: string
  userId: string
  state: number
  createTime: string
}

/**
 * Spread into each seeded sheet. The copy is shallow, so those sheets share the arrays here unless
 * one brings its own; replace an array rather than pushing to it.
 */
const buyer = {
  majorName: '茶饮与烘焙',
  majorScope: '现制茶饮、面包糕点、伴手礼',
  majorProvince: '广东省',
  majorCity: '广州市',
  majorArea: '越秀区',
  addressDetail: '东华东路 508 号',
  concatUser: '陈小满',
  concatPhone: '13800138000',
  concatEmail: '',
  cooperateThink: 2,
  inquiryWay: 2,
  materialPic: [] as string[],
  materialFile: [] as string[],
  inquiryPic: [] as string[],
}

const line = (at: number, featurePrice: string, remark: string) => {
  const { id: spuId, name, picUrls, skus, spuCode, goodsUnit } = goods[at]!
  return {
    spuId,
    skuId: skus[0]!.id,
    spuName: name,
    spuPic: picUrls[0],
    barCode: spuCode,
    featurePrice,
    remark,
    salePrice: skus[0]!.salesPrice,
    unit: goodsUnit,
  }
}

const offer = '/sandbox/offers/木棉里报价单.csv'

const sheets = part(() => {
  // Number 4 gets the id made from 7604. Seeds must stay below 7610, where the ids of sent sheets
  // begin. The spread of more comes last so that it can replace a default such as remark.
  const own = (number: number, state: number, days: number, more: object): Sheet => ({
    ...buyer,
    id: id('other', 7600 + number),
    userId: newUser('13800138000').id,
    state,
    createTime: daysAgo(days),
    remark: '',
    ...more,
  })
  return {
    list: [
      own(4, 0, 1, { spuItemList: [line(0, '42', '60'), line(3, '', '20')], remark: '秋季新店开业用' }),
      own(3, 1, 3, {
        spuItemList: [line(5, '88', '30')],
        inquiryPic: [picture('banner', 'book.sand', { w: 600, h: 800, text: '报价单' })],
      }),
      own(2, 2, 9, {
        spuItemList: [line(1, '36', '100'), line(2, '18', '200')],
        makePriceTime: daysAgo(6),
        qotationId: id('other', 7601),
        materialFile: [offer],
      }),
      own(1, 3, 20, { spuItemList: [] }),
    ],
    count: 0,
  }
})

/** Where a sheet may go from each state. */
const next: Record<number, number> = { 0: 1, 2: 3 }

const calls: Calls = (app) => {
  app.get(
    '/mallapi/inquirySheets/page',
    forUser((c, user) => {
      // The query gives text, so '0' still counts as a chosen state; a missing or empty state
      // lists the user's sheets in every state.
      const state = c.req.query('state') ?? ''
      return paged(
        c,
        sheets(c).list.filter((one) => one.userId === user.id && (!state || String(one.state) === state)),
      )
    }),
  )
  app.post(
    '/mallapi/inquirySheets',
    forUser(async (c, user) => {
      const sheet = await c.req.json<Record<string, unknown> & { state: number }>()
      const needed = [
        'majorName',
        'majorScope',
        'majorProvince',
        'addressDetail',
        'concatUser',
        'concatPhone',
      ]
      // An empty string counts as missing. A new sheet may start as 0 or 1, and a request without
      // a state is refused too.
      if (needed.some((name) => !sheet[name]) || ![0, 1].includes(sheet.state))
        return refuse(c, '请填写完整的询价信息')
      const { list } = sheets(c)
      // Id, owner and time follow the spread so that values in the request cannot replace them.
      // The counter is read before it grows: the first sheet gets 7610, the second 7611.
      list.unshift({
        ...sheet,
        id: id('other', 7610 + sheets(c).count++),
        userId: user.id,
        createTime: timeText(Date.now()),
      })
      return ok(c, true)
    }),
  )
  app.put(
    '/mallapi/inquirySheets/updateState',
    forUser(async (c, user) => {
      const { id: wanted, state } = await c.req.json<{ id: string; state: number }>()
      const sheet = found(
        sheets(c).list.find((one) => one.id === wanted && one.userId === user.id),
        '该询价单不存在',
      )
      // A sheet in state 0 accepts 1 and one in state 2 accepts 3; asking for 3 from 0 is refused
      // and leaves the sheet as it was.
      if (next[sheet.state] !== state) return refuse(c, '询价单的状态已改变，请刷新后再试')
      sheet.state = state
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/inquirySheets/:id{\\d+}',
    forUser((c, user) =>
      ok(
        c,
        found(
          sheets(c).list.find((one) => one.id === c.req.param('id') && one.userId === user.id),
          '该询价单不存在',
        ),
      ),
    ),
  )
  app.get('/sandbox/offers/:name', (c) => {
    // These are the two goods of the seeded sheet in state 2, at 80% of the sales price: 45
    // becomes 36.00. The name in the path plays no part.
    const rows = goods
      .slice(1, 3)
      .map(({ name, skus }) => `${name},${(Number(skus[0]!.salesPrice) * 0.8).toFixed(2)}`)
    // The byte order mark lets spreadsheet programs recognise UTF-8; without it the Chinese text
    // may come out garbled.
    return c.body(`\uFEFF商品,报价(元)\n${rows.join('\n')}\n`, 200, {
      'Content-Type': 'text/csv; charset=utf-8',
    })
  })

  /** A code of the tenant's mini program. */
  app.post('/mallapi/wxqrcode/unlimited', async (c) => {
    const { page, scene } = await c.req.json<{ page: string; scene: string }>()
    // Encoding keeps a scene such as a=1&b=2 one value instead of two parameters.
    const code = qrCode(`${new URL(c.req.url).origin}/#/${page}?scene=${encodeURIComponent(scene)}`)
    return ok(c, `data:image/svg+xml;base64,${Buffer.from(code).toString('base64')}`)
  })
}
export default calls
