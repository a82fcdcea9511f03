// What several modules of calls need.
import { AppStore } from '@/app/store'
import { request, type Params } from './request'

export type Id = string | number

/** What one call of the gateway does otherwise than most. */
export interface GatewayTraits {
  /** A loading mask. */
  mask?: boolean
  headers?: Record<string, string>
  /** The user isn't told of a failure. */
  quiet?: boolean
}

/** What a call takes: nothing for `void`, and a record that may be left out where each of its fields may. */
export type Given<Asked> = [Asked] extends [void]
  ? []
  : Record<never, never> extends Asked
    ? [asked?: Asked]
    : [asked: Asked]

/** `request` deletes what is null from the record that it is given, which mustn't be the caller's form. */
const copied = (asked: object | void) => (asked ? ({ ...asked } satisfies Params) : undefined)

/**
 * A call that sends the one record it is given: a GET as the query, the others as the body.
 *
 *     export const searchFirm = call<{ name: string }, FoundEnterprise[] | null>(
 *       '/mallapi/enterprise/search', 'get', { quiet: true })
 *
 * What it asks with and answers stands here alone: no caller chooses it.
 */
/* @__NO_SIDE_EFFECTS__ */
export function call<Asked extends object | void = Params, Answer = unknown>(
  url: string,
  method: string,
  { mask = false, headers = {}, quiet = false }: GatewayTraits = {},
) {
  return (...[asked]: Given<Asked>) => request<Answer>(url, method, copied(asked), mask, headers, !quiet)
}

/** A call that changes something, though the server takes it as a GET: it isn't one to be asked again. */
/* @__NO_SIDE_EFFECTS__ */
export function changingGet<Asked extends object | void = Params, Answer = unknown>(
  url: string,
  { mask = false }: Pick<GatewayTraits, 'mask'> = {},
) {
  return (...[asked]: Given<Asked>) =>
    request<Answer>(url, 'get', copied(asked), mask, {}, true, { changes: true })
}

/** A value as it may stand in a path or in a query written by hand. */
export const path = (value: Id) => encodeURIComponent(value)

/** A list that is the whole body. */
export const listBody = (list: unknown[]) => list as unknown as Params

export const formEncoded = { 'Content-Type': 'application/x-www-form-urlencoded' }

/** A client of one shop asks for that shop's records unless the caller names another. */
export const shopScope = (): Params => (AppStore.shop_mode === 2 ? { shopId: AppStore.shop_id } : {})
