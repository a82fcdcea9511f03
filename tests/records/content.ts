/*
 * Opens the article, blind box and web view pages with the ids or words that they look up. The
 * agreement article and the web view are opened signed out, and the latter is marked isEmpty.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/article/article-info/index': { query: 'type=6', signedIn: false },
  'shopPackage/pages/article/article-new-detail/index': { query: `id=${id('article', 1)}` },
  'shopPackage/pages/article/article-search/searchList': { query: 'keyword=花' },
  'shopPackage/pages/blindbox/activity-form/activity-form': {
    query: `id=${id('goods', 87)}&shop_id=${id('shop', 2)}`,
  },
  'shopPackage/pages/blindbox/order-confirm/form': { query: `id=${id('other', 600)}` },
  'shopPackage/pages/public/webview/webview': {
    query: 'title=服务协议&url=/nothing',
    signedIn: false,
    isEmpty: true,
  },
}
export default records
