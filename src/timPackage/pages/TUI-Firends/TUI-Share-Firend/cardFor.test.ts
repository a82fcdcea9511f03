import { expect, test } from 'vitest'
import { fakeServer } from '@/utils/testing'
import { cardFor } from './cardFor'

const post = { id: '5', cuid: 'c7', title: '周末', imgs: null }

test.each([
  [
    'article',
    { id: '3', articleTitle: '三次', articleIntroduction: null, picUrl: 'a.png' },
    'article',
    { title: '三次', describe: '', imageUri: 'a.png', articleId: '3' },
  ],
  [
    'post',
    { ...post, content: '<p class="a">Hello&NBSP;<b>you</b></p>' },
    'dynamic',
    { title: '周末', describe: 'Helloyou', imageUri: '', dynamicId: '5', user_id: 'c7' },
  ],
  [
    'post',
    { ...post, content: '1 < 2<br>', imgs: ['1.png', '2.png'] },
    'dynamic',
    { title: '周末', describe: '1 < 2', imageUri: '1.png', dynamicId: '5', user_id: 'c7' },
  ],
  [
    'video',
    { id: '9', title: '泡茶', summary: null, images: null },
    'video',
    { title: '泡茶', describe: '', imageUri: '', videoId: '9' },
  ],
  [
    'video',
    { id: '9', title: '泡茶', summary: '单丛', images: '1.png,2.png' },
    'video',
    { title: '泡茶', describe: '单丛', imageUri: '1.png', videoId: '9' },
  ],
])('the card of %s %j', async (type, record, data, extension) => {
  fakeServer().answer({ code: 0, data: record })
  expect(await cardFor(type, record.id)).toEqual({
    data,
    description: '',
    extension: JSON.stringify(extension),
  })
})

test('there is no card for what is gone, or for something unknown', async () => {
  fakeServer().answer({ code: 0, data: null })
  expect(await cardFor('video', '9')).toBeUndefined()
  expect(await cardFor('course', '9')).toBeUndefined()
})
