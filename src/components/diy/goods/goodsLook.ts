import type { PageGlobal } from '@/utils/api'

const size = (px: number | string | undefined) => (Number(px) ? `${px}px` : undefined)

/** The page's look of goods names, prices and small print, as goods cards read it. */
export const goodsLook = (global: PageGlobal = {}) => ({
  '--goods-name-color': global.titleColor || undefined,
  '--goods-name-size': size(global.titleFontSize),
  '--goods-price-color': global.priceColor || undefined,
  '--goods-price-size': size(global.priceFontSize),
  '--goods-fact-color': global.describeColor || undefined,
  '--goods-fact-size': size(global.describeFontSize),
})
