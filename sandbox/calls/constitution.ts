/*
 * Turns answers about how often someone feels something into a constitution report kept for that
 * user, by HTTP routes or by named operations. Both ways collect weights by constitution name,
 * which probsOf makes into shares and reportOn into the record that addReport receives. Answers
 * are matched to constitutions by position, so the table must keep its order between asking and
 * answering. On loading, two earlier reports are also registered through hadBefore. The hosted
 * page posts its own query string to the router and draws the report that comes back.
 */
import type { Context } from 'hono'
import type { Calls, Operations } from '../index.ts'
import { picture } from '../pictures.ts'
import { found, Refusal } from '../refusal.ts'
import { ok, routerOk } from '../reply.ts'
import { forUser, userById } from '../session.ts'
import { addReport, hadBefore, removeReport, takeTest, userAsking, type NewReport } from '../skinTests.ts'
import { constitutions, frequencies, type Constitution } from '../tenant/constitutions.ts'
import { goods } from '../tenant/goods.ts'

/**
 * cor has to be a name in constitutions, since reportOn looks up its texts by it; prob is a
 * fraction of 1.
 */
interface Prob {
  cor: string
  prob: number
}
const byName = (name: string) => constitutions.find((one) => one.name === name)

/** The shares of a person, from what they feel how often: 0 never, 4 always. */
function probsOf(weights: Map<string, number>): Prob[] {
  // Weights of zero or below drop out first, so the -1 of an answer missing from frequencies
  // cannot lower the sum.
  const likely = [...weights].filter(([, weight]) => weight > 0)
  const whole = likely.reduce((sum, [, weight]) => sum + weight, 0)
  // The list is therefore never empty, which mainOf relies on: its reduce has no starting value.
  if (!whole) return [{ cor: constitutions[0]!.name, prob: 1 }]
  const order = constitutions.map(({ name }) => name)
  // Shares are taken of the whole before the cut to four, so they may add up to less than 1:
  // weights 4, 3, 2, 1 and 1 give 0.364, 0.273, 0.182 and 0.091, together 0.91. The second sort
  // restores the order of the table.
  return likely
    .map(([cor, weight]) => ({ cor, prob: Math.round((weight / whole) * 1000) / 1000 }))
    .sort((one, other) => other.prob - one.prob)
    .slice(0, 4)
    .sort((one, other) => order.indexOf(one.cor) - order.indexOf(other.cor))
}
/**
 * The strict comparison lets the earlier entry win a tie, which after probsOf is the one earlier
 * in constitutions.
 */
const mainOf = (probs: Prob[]) => probs.reduce((most, one) => (one.prob > most.prob ? one : most)).cor

const chapters = ({ name, look, life, food, avoid }: Constitution) => [
  {
    moduleName: '体质特点',
    moduleDesc: look,
    descList: [
      { descName: '起居', descText: life },
      { descName: '少碰', descText: avoid },
    ],
  },
  {
    moduleName: '饮食调理',
    dietPlan: {
      title: `适合${name}的一日三餐`,
      planList: [
        {
          className: '家常',
          foodList: food.map(([foodName, use]) => ({ foodName, detailsList: [{ name: '好处', desc: use }] })),
        },
      ],
    },
  },
  {
    moduleName: '跟着做',
    imgUrls: [
      {
        imgPath: picture('tea', 'honey', { w: 690, h: 460, view: 'home' }).slice(1),
        imgDesc: '早晨一杯温热的茶',
      },
      {
        imgPath: picture('mug', 'moss', { w: 690, h: 460, view: 'home' }).slice(1),
        imgDesc: '睡前两小时放下手机',
      },
    ],
  },
]

const article = ({ name, look, life, food, avoid }: Constitution) =>
  [
    `<h3>${name}是什么样的</h3><p>${look}</p>`,
    `<h3>怎么过日子</h3><p>${life}</p>`,
    `<h3>吃什么好</h3><ul>${food.map(([dish, use]) => `<li>${dish}：${use}</li>`).join('')}</ul>`,
    `<h3>少碰这些</h3><p>${avoid}</p>`,
  ].join('')

interface Person {
  nick_name: string
  facePicture?: string
  daysAgo?: number
  /** With chapters of its own; otherwise there are the articles. */
  analysed?: boolean
}
function reportOn(
  probs: Prob[],
  { nick_name, facePicture = '/sandbox/face/0.svg', daysAgo = 0, analysed }: Person,
): NewReport {
  const main = byName(mainOf(probs))!
  // report_analysis is encoded twice: reportV1 inside it must be parsed again to reach moduleList.
  // Spreading undefined, false or 0 adds no key, so without analysed or daysAgo those fields are
  // absent. add_time counts seconds; 12 days ago is now minus 1,036,800.
  return {
    report_name: `${nick_name}的体质报告`,
    picture: facePicture,
    nick_name,
    str: JSON.stringify({ facePicture, corporeityProbs: probs }),
    result: probs,
    article: article(main),
    img_prefix: '',
    ...(analysed && {
      report_analysis: JSON.stringify({ reportV1: JSON.stringify({ moduleList: chapters(main) }) }),
    }),
    ...(daysAgo && { add_time: Math.floor(Date.now() / 1000 - daysAgo * 86_400) }),
  }
}

const shares = (...probs: [cor: string, prob: number][]) => probs.map(([cor, prob]) => ({ cor, prob }))
// The older report leads with 气虚质 at 0.52 and has chapters; the newer leads with 平和质 at 0.48 and
// has only the article, so both forms occur.
hadBefore(2, ({ nickName }) => [
  reportOn(shares(['平和质', 0.21], ['气虚质', 0.52], ['阳虚质', 0.27]), {
    nick_name: nickName,
    daysAgo: 96,
    analysed: true,
  }),
  reportOn(shares(['平和质', 0.48], ['气虚质', 0.36], ['痰湿质', 0.16]), {
    nick_name: nickName,
    daysAgo: 12,
  }),
])

/** What follows from two photos: one question for each constitution but the sound one. */
const asked = constitutions.slice(1)

const goodsNamed = (...names: string[]) =>
  names.map((start) => {
    // The first goods whose name starts with the text are taken, so renaming goods can break the
    // suggestions.
    const { id, name, picUrls, priceDown, description, saleNum } = found(
      goods.find((one) => one.name.startsWith(start)),
      `没有商品 ${start}`,
    )
    return { id, name, picUrls, priceDown, description, saleNum }
  })

/** The report as another site draws it; a tap there hands its picture to the client. */
const hostedReport = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>体质报告</title>
<style>body{margin:0;font:16px/1.7 sans-serif;color:#23402f;background:#eef5f0}canvas{display:block;width:100%}
button{position:fixed;right:24px;bottom:24px;left:24px;height:48px;border:0;border-radius:24px;background:#2c6347;color:#fff;font:inherit}</style>
<canvas width="750" height="1100"></canvas><button disabled>保存报告图片</button>
<script>
const canvas = document.querySelector('canvas'), button = document.querySelector('button'), pen = canvas.getContext('2d')
const write = (text, x, y, size, colour = '#23402f') => { pen.fillStyle = colour; pen.font = size + 'px sans-serif'; pen.fillText(text, x, y) }
const asked = Object.fromEntries(new URLSearchParams(location.search))
fetch('/php/router/rest', { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(asked) })
  .then((reply) => reply.json()).then(({ data, msg }) => {
    pen.fillStyle = '#eef5f0'; pen.fillRect(0, 0, 750, 1100); pen.fillStyle = '#fff'; pen.fillRect(40, 40, 670, 1020)
    if (!data) return write(msg, 80, 130, 34)
    write(data.report_name, 80, 130, 44)
    JSON.parse(data.str).corporeityProbs.forEach(({ cor, prob }, at) => {
      const y = 230 + at * 110
      write(cor, 80, y, 34); write(Math.round(prob * 100) + '%', 600, y, 34)
      pen.fillStyle = '#dcebe1'; pen.fillRect(80, y + 24, 590, 18); pen.fillStyle = '#3f8f6b'; pen.fillRect(80, y + 24, 590 * prob, 18)
    })
    button.disabled = false
    button.onclick = () => parent.postMessage(canvas.toDataURL('image/png'), '*')
  })
</script>`

const calls: Calls = (app) => {
  app.get('/index3.html', (c) => c.html(hostedReport))
  app.post('/legacy/report/delete', async (c) => {
    const { user_id = '', report_id = '' } = await c.req.parseBody<Record<string, string>>()
    const user = userById(c, user_id)
    // Without a user removeReport is not called, and the reply is the same as for a report that
    // could not be removed.
    return c.json(user && removeReport(c, user, report_id) ? { status: 0 } : { status: 1, msg: '报告不存在' })
  })

  // A code holds the constitution's index and then the round: P31 is the second feeling of the
  // constitution at index 3. The commit route reads one digit for each, so the table can hold at
  // most ten. Option values are positions in frequencies.
  app.get('/health-service/api/physique/subjects', (c) =>
    ok(
      c,
      // One feeling of each constitution after the other.
      [0, 1, 2, 3, 4].flatMap((turn) =>
        constitutions.map(({ feelings }, at) => ({
          code: `P${at}${turn}`,
          title: feelings[turn as 0],
          itemList: frequencies.map((desc, value) => ({ value: String(value), desc })),
        })),
      ),
    ),
  )
  app.post(
    '/health-service/api/physique/commit',
    forUser(async (c, user) => {
      const { fileId, list = '' } = await c.req.json<{ fileId?: string; list?: string }>()
      if (!fileId) throw new Refusal('请先建立档案')
      const weights = new Map<string, number>()
      // The first digit picks the constitution, the second is only matched, and the value loses 1
      // without going below 0. P30:4, P31:2 and P32:1 give index 3 a weight of 3 + 1 + 0 = 4.
      for (const [, at, value] of list.matchAll(/P(\d)\d:(\d)/g)) {
        const { name } = constitutions[Number(at)]!
        weights.set(name, (weights.get(name) ?? 0) + Math.max(0, Number(value) - 1))
      }
      const report = addReport(c, user, 2, reportOn(probsOf(weights), { nick_name: user.nickName }))
      return ok(c, { id: report.id, reportType: 2 })
    }),
  )
  app.get('/health-service/api/physique/explain', (c) => {
    const isKnown = byName(c.req.query('title') ?? '')
    return ok(c, {
      suggestProjects: isKnown
        ? [
            { name: '茶饮', suggestGoods: goodsNamed('八年新会陈皮', '小种红茶', '冬蜜柚子茶') },
            { name: '起居', suggestGoods: goodsNamed('冷制手工皂', '梅子青提梁茶壶') },
          ]
        : [],
    })
  })
}
export default calls

interface Answered {
  user_id?: string
  nick_name?: string
  facePicture?: string
  mainCorporeity?: string
  answers?: string
  requestId?: string
  files_id?: string
}
const tester = (c: Context, of: { user_id?: string }) => found(userAsking(c, of), '请先登录')

export const operations: Operations = {
  php: {
    /** A name with 模糊 in it stands for a photo that shows too little. */
    'HealthManage.Questionnaire': (c, person: Answered & { tonguePicture?: string; self?: number }) => {
      const { id } = tester(c, person)
      if (!person.facePicture || !person.tonguePicture) throw new Refusal('请先拍摄面部和舌苔照片')
      if (person.nick_name?.includes('模糊')) throw new Refusal('舌苔照片不清晰，请重新拍摄')
      // CorporeityResult expects its answers in the order of these questions. mainCorporeity is a
      // fixed value, not drawn from the photos.
      return routerOk(c, {
        questions: asked.map(({ feelings }) => ({ con: `最近一个月，${feelings[0]}？` })),
        options: frequencies.map((con) => ({ con })),
        mainCorporeity: '气虚质',
        requestId: crypto.randomUUID(),
        temp_user_id: id,
        self: person.self ?? 1,
      })
    },
    /** Who is tested by their health file has a free test or pays for one. */
    'HealthManage.CorporeityResult': (c, given: Answered) => {
      const user = tester(c, given)
      // Answers come as frequency words joined by |. Their number is checked before takeTest, so
      // an incomplete set never gets as far as taking a test.
      const answers = given.answers?.split('|') ?? []
      if (answers.length !== asked.length) throw new Refusal('还有问题没有回答')
      if (given.files_id && !takeTest(c, user, 2)) throw new Refusal('请先完成支付')
      // The position in frequencies is the whole weight here; nothing is taken off as in the
      // commit route.
      const weights = new Map(asked.map(({ name }, at) => [name, frequencies.indexOf(answers[at]!)]))
      const main = given.mainCorporeity ?? ''
      // The named constitution gains 1, so an answer at position 2 weighs 3. A name outside the
      // table is ignored, because reportOn would find no texts for it.
      if (byName(main)) weights.set(main, (weights.get(main) ?? 0) + 1)
      const probs = probsOf(weights)
      const { facePicture, nick_name = user.nickName } = given
      const report = addReport(c, user, 2, reportOn(probs, { nick_name, facePicture, analysed: true }))
      return routerOk(c, { report_id: report.id, corporeityProbs: probs })
    },
    'HealthManage.getProgrammeOne': (c, { field_value = '' }: { field_value?: string }) => {
      const one = byName(field_value)
      return routerOk(c, one ? { content: article(one) } : null)
    },
  },
}
