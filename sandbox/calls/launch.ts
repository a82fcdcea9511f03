/*
 * Answers the reads that describe the mall to its app: languages, theme, tenant, configuration and
 * opening screens. The handlers change nothing; they return fixed settings, some of them chosen by
 * the profile in worldOf(c), so the same routes can describe malls arranged in different ways.
 * Appointment settings are fetched per request through appointmentSetting(c), and the skin
 * settings are merged in just where one setting is asked by key.
 */
import { appointmentSetting } from '../appointments.ts'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok } from '../reply.ts'
import { skinSettings } from '../skinFindings.ts'
import { id } from '../tenant/ids.ts'
import { languages, settings, tenantName, theme } from '../tenant/settings.ts'
import { shops } from '../tenant/shops.ts'
import { shopModes, worldOf } from '../world.ts'

const guides = [
  { drawing: 'guide', name: 'home', text: '把日子，过成喜欢的样子' },
  { drawing: 'guide', name: 'tea', text: '一盏茶的功夫，慢下来' },
  { drawing: 'guide', name: 'flower', text: '街坊小店，当日送到家' },
]

const calls: Calls = (app) => {
  app.get('/mallapi/i18n/lan', (c) => ok(c, languages))
  app.get('/mallapi/thememobile', (c) => ok(c, theme))

  app.get('/mallapi/pagedevise/diy/indexmode', (c) => ok(c, { indexMode: shopModes[worldOf(c).profile] }))
  app.get('/mallapi/tenant/config', (c) => {
    const { profile } = worldOf(c)
    // With the profile shop, the first shop becomes the default and its id and name are sent; with
    // another profile both are null.
    const ofShops = profile === 'shop'
    return ok(c, {
      switchShopType: ofShops ? 1 : 0,
      switchDefaultShop: ofShops,
      switchDefaultShopRule: 1,
      defaultShopId: ofShops ? shops[0]!.id : null,
      defaultShopName: ofShops ? shops[0]!.name : null,
      availableShops: [],
      lockShopRule: 0,
      shopChainType: 0,
      // How the category tab shows its tree: goods, titles, or else icons.
      shopCategory: { place: 1, code: 3 }[profile as string] ?? null,
    })
  })
  app.get('/mallapi/tenant/info', (c) =>
    ok(c, { id: id('other', 2), name: tenantName, phone: '020-88886666', logo: picture('logo', 'tenant') }),
  )

  app.get('/mallapi/sysconfig/obj', (c) => {
    // Later entries win, so the appointment setting replaces one of that name from the spreads. An
    // unknown or missing key is answered with null.
    const own: Record<string, unknown> = {
      ...settings,
      ...skinSettings,
      appointment: appointmentSetting(c),
    }
    return ok(c, own[c.req.query('key') ?? ''] ?? null)
  })
  app.get('/mallapi/sysconfig/allValues', (c) =>
    ok(c, {
      ...settings,
      appointment: appointmentSetting(c),
      // How goods for points are grouped: by ranges of points, or by category.
      'mall.points': { switchPointRange: worldOf(c).profile === 'shop' },
    }),
  )
  app.get('/upms/tenant/fansConfig/:tenant', (c) => ok(c, { config: 0 }))
  app.get('/upms/tenant/:tenant', (c) =>
    ok(c, {
      id: c.req.param('tenant'),
      name: tenantName,
      shareApplet: 1,
      shareHF: 1,
      shareUrl: `${new URL(c.req.url).origin}/#`,
      qrcodeType: 2,
      shareConfig: 1,
    }),
  )
  app.get('/payapi/upi/trans/getTenantPayConfig/:tenant', (c) => ok(c, 'none'))
  app.get('/mallapi/appVersion/latest', (c) => ok(c))

  // Type 1 gets the guide pictures in the order of their table; another type gets a single advert
  // with showTime 3.
  app.get('/mallapi/appScreenSaver/:type', (c) =>
    ok(
      c,
      c.req.param('type') === '1'
        ? guides.map(({ drawing, name, text }) => ({
            imageUrl: picture(drawing, name, { w: 1080, h: 2000, text }),
          }))
        : [{ imageUrl: picture('guide', 'advert', { w: 1080, h: 2000, text: '春日焕新季' }), showTime: 3 }],
    ),
  )
}
export default calls
