import { t } from '@/app/translator'
import type { PointsTask } from '@/utils/api'

const profile = '/shopPackage/pages/user/user-info/index'

/** The key of what a kind of task is called, and where it is done; some are done elsewhere than in the client. */
const tasks: Record<string, [name: string, url?: string]> = {
  0: ['pointsTask.name0'],
  1: ['pointsTask.name0'],
  2: ['pointsTask.name2'],
  3: ['pointsTask.name3'],
  4: ['pointsTask.name4'],
  5: ['pointsTask.name5'],
  6: ['pointsTask.name5'],
  7: ['pointsTask.name7'],
  8: ['pointsTask.name8', profile],
  9: ['pointsTask.name9', profile],
  10: ['pointsTask.name10'],
  11: ['pointsTask.name11', '/assetPackage/pages/cashInfo/inputInfo'],
  12: ['pointsTask.name12', '/shopPackage/pages/goods/goods-list/index'],
  13: ['pointsTask.name13', '/assetPackage/pages/userBalance/userBalance'],
  14: ['pointsTask.name14', '/shopPackage/pages/order/order-list/index'],
  15: ['pointsTask.name15', '/shopPackage/pages/distribution/distribution-card/index'],
  16: ['pointsTask.name16', '/assetPackage/pages/inviteStore/index'],
  17: ['pointsTask.name17', '/findPackage/pages/publishTheme/publishTheme'],
  18: ['pointsTask.name18', '/findPackage/pages/homepage/homepage'],
  19: ['pointsTask.name19', '/findPackage/pages/postsSearch/postsSearch'],
  20: ['pointsTask.name20', '/shopPackage/pages/article/article-list/index'],
  21: ['pointsTask.name21'],
  32: ['pointsTask.name32'],
  33: ['pointsTask.name33', '/videoPackage/pages/list/index'],
}

/** A task as the page shows it; one of an unknown kind is called by its number. */
export function shownTask({ pointsType, presentPoints, finshed }: PointsTask) {
  const [key, url] = tasks[Number(pointsType)] ?? []
  return {
    name: key ? t(key) : String(pointsType),
    url,
    points: Number(presentPoints) || 0,
    done: finshed === true,
  }
}

export type ShownTask = ReturnType<typeof shownTask>
