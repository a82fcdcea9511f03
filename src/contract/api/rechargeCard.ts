/*
 * Fetches the goods packages with a plain GET.
 */
import { call } from '@/utils/api/shared'

export const getPackList = call('/mallapi/goodspackage', 'get')
