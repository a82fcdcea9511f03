import type { Calls } from '../index.ts'
import { ok } from '../reply.ts'
import { worldOf, type Profile } from '../world.ts'

/**
 * A page as the tenant's designer laid it out. Each module of decorated/ exports one, or a list of them; it needs no
 * entry anywhere.
 */
export interface DecoratedPage {
  pageType: string
  /** Micro pages are asked for by their id. */
  id?: string
  /** Shown only for this shop, or to this profile. */
  shopId?: string
  profile?: Profile
  page: Record<string, unknown>
}

const modules = import.meta.glob<{ default: DecoratedPage | DecoratedPage[] }>('../decorated/*.ts', {
  eager: true,
})
const pages = Object.values(modules).flatMap((module) => module.default)

const calls: Calls = (app) => {
  app.get('/mallapi/pagedevise/diy', (c) => {
    const { pageType, shopId } = c.req.query()
    const { profile } = worldOf(c)
    const found = pages
      .filter((one) => one.pageType === pageType && (one.profile ?? profile) === profile)
      .filter((one) => !one.shopId || one.shopId === shopId)
      // A profile's own page goes before everybody's.
      .toSorted((a, b) => Number(Boolean(b.profile)) - Number(Boolean(a.profile)))[0]
    return ok(c, found ? { pageType, shopId: shopId ?? null, pageComponent: found.page } : null)
  })
  app.get('/mallapi/pagedevise/diy/micro', (c) => {
    const id = c.req.query('id')
    const found = pages.find((one) => one.pageType === 'DIY_MICRO_PAGE' && one.id === id)
    return ok(c, found ? { id, pageType: found.pageType, pageComponent: found.page } : null)
  })
}
export default calls
