import { id } from './ids.ts'

const choice = (n: number, type: 4 | 5, name: string, ...value: { key: string; value: string[] }[]) => ({
  id: id('other', 8200 + n),
  name,
  type,
  sort: n,
  required: 1,
  value,
})

/** What is asked before a skin test. It hangs on goods, as every form does. */
export const skinForm = {
  id: id('other', 8200),
  name: '肌肤状况问卷',
  goodsRemarkList: [
    choice(
      1,
      4,
      '日常习惯',
      { key: '洗脸后，脸颊通常是什么感觉？', value: ['清爽舒服', '紧绷发干', '很快又出油'] },
      { key: '最近一个月，一般几点睡？', value: ['十一点前', '十一点到一点', '一点以后'] },
    ),
    choice(2, 5, '肌肤困扰', {
      key: '最想改善哪些问题？可以多选',
      value: ['痘痘闭口', '泛红敏感', '暗沉色斑', '细纹松弛', '毛孔黑头'],
    }),
    choice(3, 4, '防晒', { key: '平时会涂防晒吗？', value: ['每天都涂', '出门久才涂', '几乎不涂'] }),
  ],
}
