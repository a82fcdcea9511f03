/*
 * Plays a signing service: operations report whether a user has proved their name and list
 * contracts, and small HTML pages change both. The two sides meet in the state behind service(c),
 * so a form posted on a page shows up in the next answer of the operations. Contracts have no id
 * of their own; their index ties name, status and address together.
 */
import type { Context } from 'hono'
import type { Calls, Operations } from '../index.ts'
import { ok, routerOk, routerPage } from '../reply.ts'
import { userById } from '../session.ts'
import { tenantName } from '../tenant/settings.ts'
import { daysAgo } from '../tenant/time.ts'
import { isDemo } from '../tenant/users.ts'
import { part } from '../world.ts'

/**
 * The position here is also the index into status and the number in the page address, so a new
 * name needs a status at the same place, and the single-digit route allows ten at most.
 */
const names = ['社群店主合作协议', '年度采购框架合同', '门店场地租赁合同', '物料借用协议', '旧版合作协议']

/** What the signing service knows: who has proved their name, and how each contract stands. */
const service = part(() => ({ known: new Set<string>(), status: [0, 1, 2, 3, 4] }))

const page = (title: string, body: string) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${title}</title>
<style>body{margin:0;padding:24px;font:16px/1.7 system-ui;color:#2b2622;background:#f5f7fa}h1{font-size:20px}
button{width:100%;padding:12px;border:0;border-radius:24px;background:#2f6fb3;color:#fff;font:inherit}</style>
<h1>${title}</h1>${body}</html>`
/**
 * The form has no action, so it posts to the address of the page it stands on; each GET page
 * therefore has a POST route on the same path.
 */
const button = (text: string) => `<form method="post"><button>${text}</button></form>`

const origin = (c: Context) => new URL(c.req.url).origin
const at = (c: Context) => Number(c.req.param('at'))

export const operations: Operations = {
  signing: {
    'SigningClient.registerAccount': (c, { user_id }: { user_id?: string }) =>
      routerOk(c, {
        is_real: Number(service(c).known.has(String(user_id))),
        person_verify_url: `${origin(c)}/sandbox/signing/person/${user_id}`,
      }),
    'SigningClient.SignList': (
      c,
      asked: { user_id?: string; status?: string; page?: number; limit?: number },
    ) => {
      const user = userById(c, String(asked.user_id))
      // Anyone but a demo user, or an unknown id, gets an empty list.
      const list = (user && isDemo(user) ? names : []).map((file_name, index) => {
        const status = service(c).status[index]!
        const address = `${origin(c)}/sandbox/signing/contract/${index}`
        return {
          file_name,
          status,
          add_time: daysAgo(index * 30 + 2),
          signing_url: address,
          singning_result:
            status === 1
              ? JSON.stringify({ viewpdf_url: address, download_url: `${address}?download=1` })
              : null,
        }
      })
      // Both sides are compared as strings, so "0" is a real filter, while an empty or missing
      // status keeps the whole list.
      const wanted = list.filter(({ status }) => !asked.status || String(status) === asked.status)
      return ok(c, { list: routerPage(wanted, asked) })
    },
  },
}

const calls: Calls = (app) => {
  app.get('/sandbox/signing/person/:user', (c) =>
    c.html(page('实名认证', `<p>确认由本人操作。</p>${button('确认实名')}`)),
  )
  app.post('/sandbox/signing/person/:user', (c) => {
    // Kept as the string from the path, which is why registerAccount turns its user_id into a
    // string before looking it up.
    service(c).known.add(c.req.param('user'))
    return c.html(page('实名认证成功', '<p>请返回继续签约。</p>'))
  })
  app.get('/sandbox/signing/contract/:at{\\d}', (c) => {
    const isSigned = service(c).status[at(c)] === 1
    const text = `<p>甲方：${tenantName}<br>乙方：本人</p><p>双方就《${names[at(c)]}》所列事项达成一致。</p>`
    return c.html(page(names[at(c)]!, text + (isSigned ? '<p>已签署</p>' : button('签署合同'))))
  })
  app.post('/sandbox/signing/contract/:at{\\d}', (c) => {
    // Status 1 is what the contract page shows as signed and what makes SignList hand out the
    // viewing and download addresses.
    service(c).status[at(c)] = 1
    return c.html(page('签署完成', '<p>请返回查看合同。</p>'))
  })
}
export default calls
