import { latePart } from '../latePart'

// What hosts place below a page's components; most pages have none of them.

export const DiyGoodsListFlow = latePart(() => import('./DiyGoodsListFlow.vue'), { told: true })
export const DiyPostFlow = latePart(() => import('./DiyPostFlow.vue'), { told: true })
export const NewArticleInfo = latePart(() => import('./NewArticleInfo.vue'), { told: true })
