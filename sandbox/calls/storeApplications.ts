/*
 * Takes applications for shops by two ways: a hosted HTML form for enterprises, and JSON routes
 * that check the fields and reply at once. The form files a shop under its enterprise, and the
 * status route reads it back and derives the outcome from the time passed. Registered enterprises
 * are kept by credit code so that later shop applications can name them. Shops sent to the JSON
 * routes are checked but not stored.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { ok, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { tenantName } from '../tenant/settings.ts'
import { part } from '../world.ts'

/** How long the tenant's staff look at an application, in ms. */
const review = 8000

/**
 * One state for both ways: shops is keyed by the enterprise id that the form sends, enterprises
 * maps a credit code to the id given out, and count numbers those ids.
 */
const filed = part(() => ({
  /** Shops that enterprises have applied for on the hosted form, by the enterprise. */
  shops: new Map<string, { name: string; at: number }>(),
  /** Enterprises that came with a shop; the tenant gives them an id. */
  enterprises: new Map<string, string>(),
  count: 0,
}))

/**
 * Title and body go into the HTML as they are, so callers must pass any text from a request
 * through escaped first.
 */
const page = (title: string, body: string) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${title}</title>
<style>body{margin:0;padding:24px;font:16px/1.6 system-ui;color:#2b2622;background:#faf7f2}h1{font-size:20px}
label{display:block;margin:16px 0}input{box-sizing:border-box;width:100%;padding:12px;border:1px solid #d9cfc2;border-radius:8px;font:inherit}
button{width:100%;padding:12px;border:0;border-radius:24px;background:#a5673f;color:#fff;font:inherit}</style>${body}</html>`

/**
 * Turns each special character into a numeric reference, for example < into &#60;. One pass
 * handles them all, so the ampersands it writes are not escaped again. It suits text and
 * attributes in double quotes.
 */
const escaped = (text: string) => text.replaceAll(/[<>&"]/g, (letter) => `&#${letter.charCodeAt(0)};`)

/** Words that the tenant's staff don't accept. */
const isRefused = (...texts: unknown[]) => texts.some((text) => String(text).includes('驳回'))

const form = '/sandbox/hosted/mall/shop/shopapply/form'
/**
 * A field that was not sent becomes an empty text, and so does one of spaces alone, which lets
 * callers test for both at once.
 */
const textOf = (c: Context, form: Record<string, unknown>, name: string) => String(form[name] ?? '').trim()

const calls: Calls = (app) => {
  app.get(
    '/mallapi/shopinfo/enterprise/status/:id',
    forUser((c) => {
      const shop = filed(c).shops.get(c.req.param('id')!)
      // Null means there is no application to show: nothing was filed for this id, or the type
      // asked for isn't 2.
      if (!shop || c.req.query('type') !== '2') return ok(c, null)
      // The status is worked out on reading, without a timer. An application filed at 10:00:00 is
      // 0 until 10:00:08, then 2 if its name holds the refused word and 1 if not.
      const status = Date.now() < shop.at + review ? 0 : isRefused(shop.name) ? 2 : 1
      return ok(c, { name: shop.name, status })
    }),
  )
  app.get('/mallapi/shopinfo/apply/address', (c) => ok(c, `${new URL(c.req.url).origin}/sandbox/hosted/`))
  app.get('/sandbox/hosted/', (c) =>
    c.html(page('店铺申请', `<h1>${tenantName}</h1><p>完成企业认证后即可申请店铺。</p>`)),
  )
  // The enterpriseId from the address travels in a hidden field, because the post handler needs it
  // to file the shop.
  app.get(form, (c) =>
    c.html(
      page(
        '店铺申请',
        `<h1>申请供应商店铺</h1><form method="post" action="${form}">
<input type="hidden" name="enterpriseId" value="${escaped(c.req.query('enterpriseId') ?? '')}">
<label>店铺名称<input name="name" required maxlength="30"></label><button>提交申请</button></form>`,
      ),
    ),
  )
  app.post(form, async (c) => {
    const sent = await c.req.parseBody()
    const [enterprise, name] = [textOf(c, sent, 'enterpriseId'), textOf(c, sent, 'name')]
    if (!enterprise || !name) return c.html(page('店铺申请', '<h1>请填写店铺名称</h1>'), 400)
    // Filing again for the same enterprise replaces the name and starts the wait anew.
    filed(c).shops.set(enterprise, { name, at: Date.now() })
    return c.html(page('店铺申请', `<h1>申请已提交</h1><p>${escaped(name)}正在审核，请返回查看进度。</p>`))
  })

  app.get('/mallapi/shopapply/level', (c) =>
    ok(
      c,
      ['普通店铺', '优选店铺', '旗舰店铺'].map((levelName, at) => ({
        id: id('other', 6800 + at),
        levelName,
      })),
    ),
  )
  app.post('/mall/enterprise', async (c) => {
    const { name, creditCode, license, legalPerson, legalPersonCardNo } =
      await c.req.json<Record<string, string>>()
    // Empty texts count as missing, just like absent fields.
    if (![name, creditCode, license, legalPerson, legalPersonCardNo].every(Boolean))
      return refuse(c, '企业资料不完整')
    if (isRefused(name)) return refuse(c, '该企业名称不能使用')
    const { enterprises } = filed(c)
    // One application per credit code. This comes before the counter moves, so a refused request
    // uses up no id.
    if (enterprises.has(creditCode!)) return refuse(c, '该信用代码已提交过申请')
    // The first enterprise gets number 6900, the next 6901.
    const given = id('other', 6900 + filed(c).count++)
    enterprises.set(creditCode!, given)
    return ok(c, { id: given, name })
  })
  app.post('/mall/shopapply', async (c) => {
    const { enterpriseId, name, userUsername, userPassword, userPhone } =
      await c.req.json<Record<string, string>>()
    if (!name || !userUsername || !userPassword || !userPhone) return refuse(c, '店铺资料不完整')
    // The enterpriseId is optional, but when given it must be one that the enterprise route handed
    // out. Those ids are the map's values, not its keys, hence the search.
    if (enterpriseId && ![...filed(c).enterprises.values()].includes(enterpriseId))
      return refuse(c, '该企业不存在')
    return isRefused(name) ? refuse(c, '该店铺名称不能使用') : ok(c, true)
  })
  app.post(
    '/mallapi/shopinfo/inside/addShop',
    forUser(async (c, user) => {
      const shop = await c.req.json<Record<string, string>>()
      if (!shop.name || !shop.imgUrl || !shop.bindShopId || !shop.shopCategoryCode || !shop.password)
        return refuse(c, '店铺资料不完整')
      // The phone has to equal that of the signed-in user exactly, as no formatting is evened out.
      if (shop.phone !== user.phone) return refuse(c, '手机号与当前账号不一致')
      return isRefused(shop.name) ? refuse(c, '该店铺名称不能使用') : ok(c, true)
    }),
  )
}
export default calls
