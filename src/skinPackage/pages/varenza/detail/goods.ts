/*
 * Collects the goods attached to the findings into one list without repeats and filters it by
 * category. Both steps leave the report's own data as it was.
 */
import { isCode } from '@/common/isCode'
import { listOf } from '@/utils/api'
import type { SkinGoods } from '@/utils/api/skin'
import { listIn } from '@/common/parsed'
import { itemsOf, type ReportDetail } from '../../../components/skinReport'

export interface RecommendedGoods extends SkinGoods {
  picture: string
}

export interface GoodsCategory {
  cateId: string | number
  cateName: string
}

/** All goods that go with the findings, the most important first, each name once. */
export function recommendedGoods(detail: ReportDetail): RecommendedGoods[] {
  // `flatMap` makes a new array, so sorting in place doesn't touch the report. Goods without a
  // sort count as 0; equals keep the order of the findings.
  const all = itemsOf(detail)
    .flatMap(({ goods_info }) => listOf(goods_info))
    .sort((a, b) => Number(b.sort ?? 0) - Number(a.sort ?? 0))
  const named = new Map<string, SkinGoods>()
  // The first of a name stays, which is the most important one only because the list is sorted
  // already.
  for (const goods of all) if (!named.has(goods.name)) named.set(goods.name, goods)
  // The pictures come as a list in JSON; without a readable first entry the picture is an empty
  // string.
  return [...named.values()].map((goods) => ({ ...goods, picture: listIn<string>(goods.pic_urls)[0] ?? '' }))
}

/**
 * Without a category all goods are given.
 */
export const goodsIn = (goods: RecommendedGoods[], category: GoodsCategory | undefined) =>
  category ? goods.filter(({ category_first }) => isCode(category_first, category.cateId)) : goods
