import type { MiddlewareHandler } from 'hono'
import { rewriteReply } from './manners.ts'
import { english } from './tenant/english.ts'

/** A text of HTML is translated between its tags. */
const translate = (value: unknown) =>
  typeof value === 'string'
    ? value.replace(/[^<>]+/g, (part) => (Object.hasOwn(english, part) ? english[part]! : part))
    : value

/** Answers in the user's language, as far as the tenant has words for it. The modules write Chinese alone. */
export const inLanguage: MiddlewareHandler = async (c, next) => {
  await next()
  if (c.req.header('accept-language') === 'en') await rewriteReply(c, translate)
}
