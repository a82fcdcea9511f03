/*
 * Looks up who can refer a new agent and works out what reselling the items of an order would
 * earn. Both routes compute their answer from the request and the fixed tables and store nothing
 * themselves.
 */
import type { Calls } from '../index.ts'
import { fen, yuan } from '../orders/money.ts'
import { picture } from '../pictures.ts'
import { ok } from '../reply.ts'
import { forUser } from '../session.ts'
import { goodsById } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'

/** Who can refer a new agent, by phone number and by invitation code. */
const agents = [
  { phone: '13900139000', code: '6688', name: '何姑娘' },
  { phone: '13700137000', code: '1024', name: '老周' },
]

/** Every other goods item earns who sells it on, three yuan in a hundred. */
const share = 3

const calls: Calls = (app) => {
  app.get(
    '/mallapi/userinfo/getDisMemberInfo',
    forUser((c) => {
      const asked = c.req.query('code')
      // One query value is tried as phone and as code. Without a match `found` is undefined, and
      // `ok` is still called, with no member in it.
      const found = agents.find(({ phone, code }) => asked === phone || asked === code)
      return ok(
        c,
        found && {
          uid: id('user', Number(found.phone)),
          name: found.name,
          avatar: picture('avatar', found.name, { w: 120, h: 120 }),
        },
      )
    }),
  )

  app.post('/mallapi/dis/order/pre', async (c) => {
    const { skus } = await c.req.json<{ skus: { spuId: string; quantity: number; salePrice: number }[] }>()
    return ok(
      c,
      skus.map((sku) => {
        // Goods that aren't found count as saleNum 1, which is odd, so they earn 0.
        const earns = (goodsById(sku.spuId)?.saleNum ?? 1) % 2 === 0
        const price = fen(sku.salePrice) * Number(sku.quantity)
        // Worked out in fen and rounded down: a price of 2999 fen gives 89.97, so 89 fen.
        return { ...sku, disAwardPrice: earns ? yuan(Math.floor((price * share) / 100)) : 0 }
      }),
    )
  })
}
export default calls
