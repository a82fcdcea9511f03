import type { InquiryGoodsLine, SpuRecord } from '@/utils/api'

/** What the buyer wishes of one goods item: its price, and how much is needed a month. */
export type Wish = Pick<InquiryGoodsLine, 'featurePrice' | 'remark'>

export function lineOf(
  { id, name, picUrls, spuCode, skus, goodsUnit }: SpuRecord,
  { featurePrice, remark }: Wish = { featurePrice: '', remark: '' },
): InquiryGoodsLine {
  const [sku] = skus ?? []
  return {
    spuId: id,
    skuId: sku?.id,
    spuName: name,
    spuPic: picUrls?.[0],
    barCode: spuCode ?? undefined,
    remark,
    featurePrice,
    salePrice: sku?.salesPrice,
    unit: goodsUnit ?? '',
  }
}
