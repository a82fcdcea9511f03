/*
 * Checks two pure steps of publishing: which lack is reported first, and what body is built from
 * the form. Both start from one form that is complete as a picture post and as a video post, so a
 * case names only what it changes.
 */
import { expect, test } from 'vitest'
import { missing, postBody, type PostForm } from './usePublishing'

/**
 * The title is a single blank, which passes because only an empty string counts as lacking.
 */
const form: PostForm = {
  title: ' ',
  content: 'b',
  pictures: ['2.png', '1.png'],
  video: 'v.mp4',
  poster: 'p.png',
  category: null,
  topic: '',
  goods: [],
}

test.each<[string, Partial<PostForm>, boolean, string]>([
  ['the title first', { title: '', content: '', pictures: [] }, false, '请输入标题'],
  ['then the text', { content: '', pictures: [] }, false, '请输入正文信息'],
  ['a picture', { pictures: [] }, false, '请上传图片'],
  ['the video before its cover', { video: '', poster: '' }, true, '请上传视频'],
  ['the cover', { poster: '' }, true, '请上传视频封面'],
  ['nothing: blanks count, and a video needs no pictures', { pictures: [] }, true, ''],
])('asks for %s', (_, changes, isVideo, lack) => expect(missing({ ...form, ...changes }, isVideo)).toBe(lack))

test('a post carries what was chosen', () => {
  const common = { title: ' ', content: 'b', cuid: 'c1', top: 0, status: 1 }
  expect(postBody(form, false, 'c1')).toEqual({ ...common, goodsIds: [], imgs: ['2.png', '1.png'] })
  // For a video the poster takes the place of both pictures, and the goods keep their order of
  // choosing.
  expect(postBody({ ...form, category: '3', goods: ['9', '8'] }, true, 'c1', '5')).toEqual({
    ...common,
    goodsIds: ['9', '8'],
    imgs: ['p.png'],
    video: ['v.mp4'],
    categoryIds: ['3'],
    topicIds: ['5'],
  })
})
