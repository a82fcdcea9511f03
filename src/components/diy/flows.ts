import { defineAsyncComponent } from 'vue'

// What hosts place below a page's components; most pages have none of them.

export const DiyGoodsListFlow = defineAsyncComponent(() => import('./DiyGoodsListFlow.vue'))
export const DiyPostFlow = defineAsyncComponent(() => import('./DiyPostFlow.vue'))
export const NewArticleInfo = defineAsyncComponent(() => import('./NewArticleInfo.vue'))
