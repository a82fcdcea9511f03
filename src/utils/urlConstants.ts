/*
 * Gathers the addresses and operation names of the older back ends in constant objects, so that
 * callers share one spelling. The values are of three kinds: addresses that already carry basePath
 * or dasDomain, bare paths that start with a slash and still need a host, and dotted names that go
 * to a router as its method. Check the kind before joining an entry to anything. FILE_UPLOADS
 * stands in two of the objects with different values. The addresses are put together once, when
 * the module loads, so a later change of appConfig doesn't reach them.
 */
import { appConfig } from '@/app/config'

/**
 * Takes the path without a leading slash, since it adds one itself: 'shop/info' gives basePath
 * followed by /legacy/shop/info. It has to stand above urlConstants, whose entries call it while
 * the module loads; further down it would not be initialised yet.
 */
const legacy = (path: string) => `${appConfig.basePath}/legacy/${path}`

/** Addresses and operation names of the older back ends. */
export const urlConstants = {
  GET_ZIXUN_LIST: `${appConfig.basePath}/php/router/rest`,
  GET_ORDER: `${appConfig.basePath}/mallapi/orderinfo`,
  seckillGood: '/blade-seckill/seckillGood/query',
  DIS_PREFIX: `${appConfig.dasDomain}/das`,
  DIS_PREFIX_DIS: `${appConfig.dasDomain}/dis`,
  DIS_PREFIX_APP: `${appConfig.dasDomain}/app`,
  GET_COMMUNITY_CATEGORY_TREE: 'community.getCommunityCategoryTree',
  GET_COMMUNITY_DYNAMIC_LIST: 'community.getCommunityDynamicList',
  PUBLISH_COMMUNITY_DYNAMIC: 'community.publishCommunityDynamic',
  GET_COMMUNITY_DYNAMIC_DETAIL: 'community.getCommunityDynamicDetail',
  GET_COMMUNITY_TOPIC_LIST: 'community.getCommunityTopicList',
  GET_COMMUNITY_TOPIC_DETAIL: 'community.getCommunityTopicDetail',
  GET_COMMUNITY_DYNAMIC_COMMENT_LIST: 'community.getCommunityDynamicCommentList',
  SET_COMMUNITY_DYNAMIC_COMMENT_PRAISE: 'community.setCommunityDynamicCommentPraise',
  ADD_COMMUNITY_COMMENT: 'community.addCommunityComment',
  SET_COMMUNITY_DYNAMIC_PRAISE: 'community.setCommunityDynamicPraise',
  GET_USER_INFO: 'community.getUserInfo',
  SET_USER_FOLLOW: 'community.setUserFollow',
  GET_USER_DYNAMIC_LIST: 'community.getUserDynamicList',
  getCommunityCategoryList: 'community.getCommunityCategoryList',
  getHistoryLabor: '/admin/asset/history/',
  getUserSummary: '/points/summary',
  GET_STAKEHOLDER_SUMMMARY: '/admin/stakeholder/summary/',
  GET_SITE_STAKEHOLDER: '/admin/stakeholder',
  GET_STAKEHOLDER_LOG_LATEST: '/admin/stakeholder/logs/change/latest/',
  delCommunityDynamic: 'community.delCommunityDynamic',
  GET_SALE_STATE_AND_STOCK: 'GoodsMarket.checkSkuSaleStateAndStock',
  FILE_UPLOADS: legacy('picture/upload'),
  UPLOAD_VIDEO: legacy('video/upload'),
  GET_REGIST_INFO: legacy('user/registration'),
  GET_ARTICLE_VAGUE: legacy('article/search'),
  GET_INDEX: legacy('home'),
  GET_STANDARD_INDEX: legacy('home/standard'),
  GET_LOCATION_SHOP: legacy('shop/nearest'),
  GET_SHOPINFO: legacy('shop/info'),
  GET_SHOP_DETAIL: legacy('shop/detail'),
  get_user: legacy('user/info'),
  DELECT_REPORT: legacy('report/delete'),
  ADD_REAL_NAME: legacy('user/realName'),
  GET_USER_INCOME_INDEX: legacy('income/summary'),
  my_coin: legacy('coin/summary'),
  UNFINISHED_COIN_LIST: legacy('coin/unfinished'),
  coin_info: legacy('coin/list'),
} as const

/** Paths of the distribution service: withdrawals and levels. */
export const dasPathConstants = {
  CALC_WITHDRAW_FEE: '/front/withdraw/fee',
  GET_CASHOUT_RECORE: '/front/withdraw/requests',
  POST_CASHOUT: '/front/withdraw/request',
  POST_YUE_CASHOUT: '/front/withdraw/yue/request',
  GET_YUE_CASHOUT_INFO: '/front/withdraw/yue/info',
  GET_LEVE_LLIST: '/admin/site/level',
  GET_STAFF_LEVEL: '/admin/site/level/staff',
} as const

/** Paths of the decoration service. */
export const diyPathConstants = {
  FILE_UPLOADS: '/newapi/index.php?app=storeImage&act=new_file_uploads',
  GET_TAB_DETAIL: '/api/diytab/detail',
  USER_ADD_TAB: '/newapi/index.php?app=diyTab&act=userAddTab',
  GET_RECOMMEND_GOODS: '/mallapi/diy/spu/recommond',
} as const
