import type { Calls } from '../index.ts'
import { ok, paged, refuse } from '../reply.ts'
import { agreements, articleCategories, articles } from '../tenant/articles.ts'
import { id } from '../tenant/ids.ts'
import { daysAgo } from '../tenant/time.ts'

const calls: Calls = (app) => {
  app.get('/mallapi/articlecategory/page', (c) => paged(c, articleCategories))
  app.get('/mallapi/articleinfo/page', (c) => {
    const { categoryId, articleTitle = '' } = c.req.query()
    return paged(
      c,
      articles.filter(
        (one) => (!categoryId || one.categoryId === categoryId) && one.articleTitle.includes(articleTitle),
      ),
    )
  })
  app.get('/mallapi/articleinfo/:id{\\d+}', (c) => {
    const article = articles.find(({ id }) => id === c.req.param('id'))
    return article ? ok(c, article) : refuse(c, '文章不存在')
  })
  app.get('/mallapi/agreementInfo', (c) => {
    const type = c.req.query('type') ?? ''
    const text = agreements[type]
    return ok(c, text ? [{ id: id('article', 800 + Number(type)), ...text, createTime: daysAgo(300) }] : [])
  })
}
export default calls
