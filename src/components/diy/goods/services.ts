/*
 * Fetches services to book and goods to rent, and maps both to `Offering`, so that a card can draw
 * either without knowing which it has. What a tap does travels with the entry as `open`: a service
 * leads to the goods detail page, a rented article to `goCustomer`.
 */
import { t } from '@/app/translator'
import { push } from '@/platform/pages'
import { attempt, getServiceGoods, listOf, operation, type Params, type ServiceGoods } from '@/utils/api'
import { goCustomer } from '@/utils/goCustomer'
import { goodsDetail } from '@/components/goods/openGoods'

/** What can be booked or rented, as a card shows it. */
export interface Offering {
  id: string
  name?: string
  picture?: string | null
  note?: string
  price?: number | string | null
  unit: string
  offer?: string
  open: () => void
}

/**
 * The price shown is `priceDown`; `marketPrice` only helps to decide on the offer label, which
 * needs a market id as well as a positive market price.
 */
const booking = ({
  id,
  name,
  picUrls,
  serviceExp,
  priceDown,
  marketId,
  marketPrice,
}: ServiceGoods): Offering => ({
  id,
  name,
  picture: picUrls?.[0],
  note: serviceExp
    ? `${t('diyGoodsList.Serviceduration')}:${serviceExp.serviceTime ?? 0}${t('diyGoodsList.minute')}`
    : undefined,
  price: priceDown,
  unit: `/${t('diyGoodsList.second')}`,
  offer: marketId && Number(marketPrice) > 0 ? '特价' : undefined,
  open: () => push(goodsDetail, { id }),
})

export async function bookings(query: Params): Promise<Offering[] | undefined> {
  const reply = await attempt(getServiceGoods(query))
  // Without a reply the result is undefined rather than an empty list, so a caller can tell a
  // failed request from a shop without services.
  return reply && listOf(reply.data?.records).map(booking)
}

interface RentGoods {
  goods_id: string
  goods_name?: string
  default_image?: string | null
  spu?: string
  period_fee_spec?: number | string
}

const getRentGoods = operation<void, { list?: RentGoods[] } | null>('php', 'rent.appGoodsList', {
  method: 'GET',
})

export async function rents(): Promise<Offering[] | undefined> {
  const reply = await attempt(getRentGoods())
  return (
    reply &&
    listOf(reply.data?.list).map(({ goods_id, goods_name, default_image, spu, period_fee_spec }) => ({
      id: String(goods_id),
      name: goods_name,
      picture: default_image,
      note: spu,
      price: period_fee_spec,
      unit: '/天',
      // The shop lends it by agreement.
      open: goCustomer,
    }))
  )
}
