/*
 * Lists home-service workers and shows one of them, under two sets of field names: the HTTP calls
 * answer through workerRecord and wholeWorker, the operations through masterRecord. Both lists
 * filter the same workers array and sort it with byScore. The last operation files an appeal
 * against a work order and is the one handler here that changes something.
 */
import type { Calls, Operations } from '../index.ts'
import { found, Refusal } from '../refusal.ts'
import { ok, paged, routerOk, routerPage } from '../reply.ts'
import { userById } from '../session.ts'
import { goodsOfShop } from '../tenant/goods.ts'
import { homeServices } from '../tenant/homeServices.ts'
import { spuRecord } from '../tenant/records.ts'
import { timeText } from '../tenant/time.ts'
import { workers, type HomeWorker } from '../tenant/workers.ts'
import { askForAfterSales, workOrderBy } from '../workOrders.ts'

/**
 * Types count from 1, so the first name has type 1 and the fourth type 4. The names must equal the
 * levelName of the workers, since the list filters by name.
 */
const levels = ['初级师傅', '中级师傅', '高级师傅', '金牌师傅'].map((name, at) => ({ name, type: at + 1 }))

/** As lists tell of a worker. */
const workerRecord = ({
  id,
  userId,
  picUrl,
  name,
  levelName,
  province,
  city,
  served,
  score,
}: HomeWorker) => ({
  id,
  userId,
  picUrl,
  name,
  realName: name,
  levelName,
  province,
  city,
  area: city ? '市区' : '',
  totalOrderCount: served,
  serviceCount: served,
  score,
})

/**
 * The empty text stands for a customer who wrote nothing; the three names in wholeWorker go with
 * these by position.
 */
const remarks = ['准时，做完把地也拖了。', '', '讲得很清楚，价钱和说好的一样。']

/**
 * The comments are the same for each worker apart from their dates, which are reckoned at the
 * call: two, three and four days back. Their pictures come from workers 3 to 5, so the array needs
 * at least six entries. goodsList names each service group of the worker's category once.
 */
const wholeWorker = (worker: HomeWorker) => ({
  ...workerRecord(worker),
  shopId: worker.shopId,
  description: worker.skill,
  goodsList: [
    ...new Set(homeServices.filter(({ cateId }) => cateId === worker.cateId).map(({ group }) => group)),
  ].join('、'),
  flairImg: [worker.picUrl],
  goods: homeServices.filter(({ cateId }) => cateId === worker.cateId),
  commentList: remarks.map((comment, at) => ({
    headimg_url: workers[at + 3]!.picUrl,
    nick_name: ['小满', '阿May', '陈先生'][at],
    add_time: timeText(Date.now() - (at + 2) * 86_400_000),
    comment,
  })),
})

/** The older names. */
const masterRecord = ({ id, picUrl, name, levelName, city, skill, served, score }: HomeWorker) => ({
  id,
  pic_url: picUrl,
  name,
  real_name: name,
  level_name: levelName,
  city,
  skill_description: skill,
  service_count: served,
  score,
})

/**
 * Without an order the very same array comes back, not a copy, so callers mustn't change the
 * result. 'asc' puts the lowest score first; any other non-empty order puts the highest first.
 */
const byScore = (list: HomeWorker[], order?: string) =>
  order ? list.toSorted((one, other) => (one.score - other.score) * (order === 'asc' ? 1 : -1)) : list

const calls: Calls = (app) => {
  app.get('/workorder/api/worker/page', (c) => {
    const { cateId, city, levelId } = c.req.query()
    // The order is sought in the whole address, so it is found under whatever parameter carries
    // it: 'score_desc' gives 'desc', and none gives undefined, which leaves the list unsorted.
    const order = /score_(asc|desc)/.exec(c.req.url)?.[1]
    // An unknown levelId finds no level and so filters nothing, instead of emptying the list.
    const level = levels.find(({ type }) => String(type) === levelId)
    const list = workers
      .filter((one) => !cateId || one.cateId === cateId)
      .filter((one) => !city || one.city === city)
      .filter((one) => !level || one.levelName === level.name)
    return paged(c, byScore(list, order).map(workerRecord))
  })
  app.post('/workorder/api/worker/cmd', async (c) => {
    const { id } = await c.req.json<{ id?: string }>()
    const worker = workers.find((one) => one.id === id)
    return ok(c, worker ? wholeWorker(worker) : null)
  })
  app.get('/dis/admin/site/level/staff', (c) => c.json({ msg: '', data: levels }))
  app.get('/mallapi/goodsspu/getMyShopSpu', (c) => {
    // An unknown user gets an empty list; a worker gets at most the first five goods of their
    // shop.
    const worker = workers.find(({ userId }) => userId === c.req.query('userId'))
    return ok(
      c,
      worker
        ? goodsOfShop(worker.shopId)
            .slice(0, 5)
            .map((spu) => spuRecord(c, spu))
        : [],
    )
  })
}
export default calls

interface Asked {
  page?: number
  limit?: number
  sort_name?: string
  sort_value?: string
  field_name?: string
  field_value?: string
}
interface Appeal {
  user_id?: string
  order_id?: string
  reason?: string
}

export const operations: Operations = {
  work: {
    'OrderMatching.worker_WorkerList': (c, asked: Asked) => {
      // The city filter works only when the field is named 'area'; with any other name all workers
      // stay.
      const near = workers.filter(({ city }) => asked.field_name !== 'area' || city === asked.field_value)
      // sort_name merely switches sorting on: whatever it says, the score is compared, and
      // sort_value gives the direction.
      const list = byScore(near, asked.sort_name && asked.sort_value)
      return routerOk(c, { list: routerPage(list, asked).map(masterRecord), count: list.length })
    },
    'OrderMatching.worker_WorkerCmd': (c, { id }: { id?: string }) => {
      const worker = workers.find((one) => one.id === id)
      return routerOk(c, worker ? masterRecord(worker) : null)
    },
    'OrderMatching.order_AfterSalesStatement': (c, { user_id = '', order_id, reason }: Appeal) => {
      // The user is settled before the order, and both before the reason, so the first thing wrong
      // is the one reported.
      const order = workOrderBy(c, found(userById(c, user_id), '请先登录'), order_id)
      if (!reason) throw new Refusal('请选择申诉原因')
      // An order already marked with isSales 1 takes no second appeal.
      if (order.isSales === 1) throw new Refusal('申诉正在处理中')
      askForAfterSales(order)
      return c.json({ code: 0, data: null, msg: '申诉已提交' })
    },
  },
}
