/*
 * Runs the skin tests: opening one, analysing a photo, listing and reading reports, and unlocking
 * them. The operations are looked up by name under php and share the same steps: tester finds the
 * user or refuses, kindIn picks the kind of test, and the imported store of tests does the rest.
 * The routes in calls only serve a hosted report page and drawn faces.
 */
import type { Context } from 'hono'
import type { Calls, Operations } from '../index.ts'
import { found } from '../refusal.ts'
import { routerOk, routerPage } from '../reply.ts'
import { userById } from '../session.ts'
import { analysed, earlierReports, faceAt } from '../skinFindings.ts'
import {
  addReport,
  hadBefore,
  openTest,
  prices,
  reportById,
  reportsOf,
  sharedReport,
  takeTest,
  userAsking,
  type Kind,
} from '../skinTests.ts'
import { part } from '../world.ts'

interface Asked {
  user_id?: string
  type?: Kind | string
}
const tester = (c: Context, asked: Asked) => found(userAsking(c, asked), '请先登录')
/**
 * Accepts 2 as a number or as text; anything else, a missing type included, means kind 1.
 */
const kindIn = ({ type }: Asked): Kind => (Number(type) === 2 ? 2 : 1)

// Runs once when the module loads, so the earlier reports are registered before any operation is
// asked for.
hadBefore(1, earlierReports)

/**
 * Counts the photos sent for analysis. The number decides which photo fails and is also handed to
 * analysed.
 */
const photos = part(() => ({ count: 0 }))

/** Days that a history's range has, by its code. */
const ranges = [Infinity, 1, 7, 30, 183, 365]

/** The report as the other site draws it, which hands the care that is chosen there to the client. */
const hostedReport = `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>护理方案</title>
<style>body{margin:0;padding:24px;font:16px/1.7 sans-serif;color:#2a2044;background:#f6f3fd}
section{padding:20px;border-radius:12px;background:#fff}label{display:inline-block;margin:8px 16px 16px 0}
button{width:100%;height:48px;border:0;border-radius:24px;background:#b6a6e2;font:inherit}</style>
<section><h1 style="font-size:20px">今晚的护理方案</h1><p>两颊略干，建议雾化补水。</p>
<label><input type="radio" name="at" value="0"> 低</label><label><input type="radio" name="at" value="1" checked> 中</label><label><input type="radio" name="at" value="2"> 高</label>
<button>去护理</button></section>
<script>document.querySelector('button').onclick=()=>parent.postMessage({strength:[{value:'低'},{value:'中'},{value:'高'}],strIndex:Number(document.querySelector(':checked').value),duration:45},'*')</script>`

const calls: Calls = (app) => {
  app.get('/index.php', (c) => c.html(hostedReport))
  // parseInt reads the leading digits, so 7.svg gives face 7; a name without them, or with 0,
  // gives face 0.
  app.get('/sandbox/face/:name', (c) =>
    c.body(faceAt(parseInt(c.req.param('name'), 10) || 0), 200, {
      'Content-Type': 'image/svg+xml',
      'Cache-Control': 'public, max-age=86400',
    }),
  )
}
export default calls

export const operations: Operations = {
  php: {
    'HealthManage.SkinCheck': (c, asked: Asked) => {
      // The answer holds either a fee, when the test must be paid for, or the opened test; the in
      // check tells the two apart.
      const answer = openTest(c, tester(c, asked), kindIn(asked))
      return 'fee' in answer
        ? c.json({ code: -1, msg: '免费检测次数已用完', data: answer.fee })
        : routerOk(c, answer.test)
    },
    /** Every fourth photo shows nobody. */
    'HealthManage.SkinAnalyze': (
      c,
      asked: Asked & { picture?: string; new?: number; log_id?: number | string },
    ) => {
      const user = tester(c, asked)
      // Failures come in two shapes: callers that send new get code -1 with the reason as msg, the
      // others a successful reply whose id is 0 and whose error_message holds the reason.
      const fail = (reason: string) =>
        asked.new
          ? c.json({ code: -1, msg: reason, data: null })
          : routerOk(c, { id: 0, error_message: reason })
      // Checked before the counter moves, so a request without a picture does not shift which
      // photo fails next.
      if (!asked.picture) return fail('INVALID_IMAGE_URL')
      // Photos 4, 8, 12 and so on fail. This stands before takeTest, so a photo without a face
      // does not use up a test.
      if (++photos(c).count % 4 === 0) return fail('NO_FACE_FOUND')
      // The general test is free.
      if (asked.new && !takeTest(c, user, 1)) return fail('请先完成支付')
      return routerOk(c, { id: addReport(c, user, 1, analysed(photos(c).count)).id })
    },
    'HealthManage.getUserReportInfo': (c, asked: Asked & { day?: number; page?: number; limit?: number }) => {
      // Report times are in seconds, hence the division. Day 2 means 7 days, so the limit is
      // 604800 seconds ago. Code 0, a missing one and an unknown one give Infinity, which makes
      // the limit minus infinity and lets all reports through.
      const since = Date.now() / 1000 - (ranges[asked.day ?? 0] ?? Infinity) * 86_400
      const list = reportsOf(c, tester(c, asked), kindIn(asked)).filter(({ add_time }) => add_time > since)
      // The rows hold one page with chosen fields, while the count below is that of the whole
      // filtered list, which paging needs.
      const rows = routerPage(list, asked).map((report) => {
        const { id, user_id, report_name, picture, add_time, str, result } = report
        return { id, user_id, report_name, picture, add_time, str, result }
      })
      return routerOk(c, { list: rows, count: list.length })
    },
    /** Whoever has the link of a report may read it. */
    'HealthManage.getReportOne': (c, { report_id = '', ...asked }: Asked & { report_id?: string }) => {
      // The user_id names the report's owner first; the asker stands in when no such user exists.
      // A report the owner doesn't have is then sought among the shared ones.
      const owner = userById(c, String(asked.user_id)) ?? tester(c, asked)
      return routerOk(
        c,
        found(reportById(c, owner, report_id) ?? sharedReport(c, report_id), '报告不存在或已删除'),
      )
    },
    'HealthManage.ConfigSet': (c, asked: Asked) =>
      routerOk(c, {
        share_title: '我的肌肤检测报告出炉了',
        share_web_url: 'report',
        share_img_url: '',
        tests_amount: prices[kindIn(asked)].toFixed(2),
      }),
    'HealthManage.saveReport': (c, { id = '', ...asked }: Asked & { id?: string }) => {
      // Sets the flag on the report object that reportById returns. Only the asker's own reports
      // are searched here, unlike in getReportOne.
      found(reportById(c, tester(c, asked), id), '报告不存在或已删除').is_unlocking = 1
      return routerOk(c)
    },
  },
}
