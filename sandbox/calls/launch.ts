import type { Calls } from '../index.ts'
import { ok } from '../reply.ts'

const calls: Calls = (app) => {
  app.get('/mallapi/i18n/lan', (c) =>
    ok(c, [
      { lan: 'zh-CN', name: '简体中文', currency: '￥', isDefault: true },
      { lan: 'zh-HK', name: '繁體中文', currency: 'HK$', isDefault: false },
      { lan: 'en', name: 'English', currency: '￥', isDefault: false },
    ]),
  )
}
export default calls
