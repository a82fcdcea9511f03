import { getSubLevel } from '@/utils/api/goodsCategory'
import { request } from '@/utils/api/request'
import { path, type Id } from '@/utils/api/shared'

export const listByCateName = (cateName: Id) =>
  request(`/mallapi/goodslabel/listByCateName?cateName=${path(cateName)}`, 'get', undefined, true)

// Second names of calls that pages make.
export const getChildCate = getSubLevel
