import type { PointsTask } from '@/utils/api'

const profile = '/shopPackage/pages/user/user-info/index'

/** What a kind of task is called, and where it is done; some are done elsewhere than in the client. */
const tasks: Record<string, [name: string, url?: string]> = {
  0: ['新用户注册'],
  1: ['新用户注册'],
  2: ['商品赠送'],
  3: ['退款赠送减回'],
  4: ['商品抵扣'],
  5: ['退款抵扣加回'],
  6: ['退款抵扣加回'],
  7: ['签到'],
  8: ['生日', profile],
  9: ['完善资料', profile],
  10: ['到店打卡'],
  11: ['实名认证', '/assetPackage/pages/cashInfo/inputInfo'],
  12: ['消费赠送', '/shopPackage/pages/goods/goods-list/index'],
  13: ['充值赠送', '/assetPackage/pages/userBalance/userBalance'],
  14: ['订单评价', '/shopPackage/pages/order/order-list/index'],
  15: ['邀请新人', '/shopPackage/pages/distribution/distribution-card/index'],
  16: ['推广收益', '/assetPackage/pages/inviteStore/index'],
  17: ['发布帖子', '/findPackage/pages/publishTheme/publishTheme'],
  18: ['获得点赞', '/findPackage/pages/homepage/homepage'],
  19: ['回复帖子', '/findPackage/pages/postsSearch/postsSearch'],
  20: ['阅读文章', '/shopPackage/pages/article/article-list/index'],
  21: ['分享小程序'],
  32: ['分享直播'],
  33: ['播放视频', '/videoPackage/pages/list/index'],
}

/** A task as the page shows it; one of an unknown kind is called by its number. */
export function shownTask({ pointsType, presentPoints, finshed }: PointsTask) {
  const [name, url] = tasks[Number(pointsType)] ?? [String(pointsType)]
  return { name, url, points: Number(presentPoints) || 0, done: finshed === true }
}

export type ShownTask = ReturnType<typeof shownTask>
