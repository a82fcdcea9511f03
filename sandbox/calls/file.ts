import { createHash } from 'node:crypto'
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { refuse } from '../reply.ts'

/** What was uploaded last, under the address that the file service gives it. */
const kept = new Map<string, { body: ArrayBuffer; type: string }>()
const most = 200

/** Gives the address of the file that was sent, if one was. */
async function keep(c: Context): Promise<string | undefined> {
  const { file, dir = c.req.query('dir') } = await c.req.parseBody()
  if (!(file instanceof File)) return undefined
  const body = await file.arrayBuffer()
  const ending = /\.\w+$/.exec(file.name)?.[0] ?? ''
  const name = createHash('sha1').update(new Uint8Array(body)).digest('hex').slice(0, 16) + ending
  const link = `/sandbox/file/${encodeURIComponent(String(dir || 'files'))}/${name}`
  kept.set(link, { body, type: file.type || 'application/octet-stream' })
  if (kept.size > most) kept.delete(kept.keys().next().value!)
  return link
}

const calls: Calls = (app) => {
  app.post('/mallapi/file/upload', async (c) => {
    const link = await keep(c)
    return link ? c.json({ code: 0, data: link, link, msg: 'success' }) : refuse(c, '请选择文件')
  })
  /** The answers of exams: whoever is answered with an address has stored the file. */
  for (const road of ['/upms/file/upload', '/upms/file/upload/open'])
    app.post(road, async (c) => {
      const link = await keep(c)
      return link ? c.json({ link }) : refuse(c, '请选择文件')
    })

  app.get('/sandbox/file/:dir/:name', (c) => {
    const file = kept.get(new URL(c.req.url).pathname)
    if (!file) return c.notFound()
    return c.body(file.body, 200, { 'Content-Type': file.type, 'Content-Security-Policy': 'sandbox' })
  })
}
export default calls
