import { handOverForTab } from '@/app/handOver'
import { push } from '@/platform/pages'
import { attempt, type CategoryNode } from '@/utils/api'

/** The goods list takes categories of all levels alike. */
export const openCategory = ({ id, name }: CategoryNode) =>
  void attempt(
    push('/shopPackage/pages/goods/goods-list/index', { categorySecond: id, ...handOverForTab(name) }),
  )
