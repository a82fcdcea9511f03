/*
 * Checks the helpers that rank constitutions, cut them into slices, unpack a report's chapters and
 * strip markup. The inputs mix numeric strings, numbers and absent shares on purpose, because the
 * helpers read a share through `Number` and count what isn't a number as 0.
 */
import { expect, test } from 'vitest'
import { likeliest, modulesOf, replaceHtml, slicesOf } from './constitutions'

const names = (list: { cor: string }[]) => list.map(({ cor }) => cor).join('')

test('the likeliest constitution comes first, of two alike the one that came first', () => {
  const stored = [
    { cor: '甲', prob: '0.2' },
    { cor: '乙', prob: 0.5 },
    { cor: '丙', prob: '0.3' },
    { cor: '丁', prob: 0.5 },
    { cor: '戊' },
  ]
  expect(names(likeliest(stored))).toBe('乙丁丙甲戊')
  // The sort works on a copy, so the stored list keeps its order.
  expect(names(stored)).toBe('甲乙丙丁戊')
  expect(likeliest(null)).toEqual([])
})

test('slices fill the whole, in whatever unit the shares come', () => {
  // The shares add up to 80: 60 / 80 is 0.75, 20 / 80 is 0.25, and the absent one gets an empty
  // slice at the very end.
  expect(slicesOf([{ cor: '甲', prob: 60 }, { cor: '乙', prob: '20' }, { cor: '丙' }])).toEqual([
    { name: '甲', from: 0, share: 0.75 },
    { name: '乙', from: 0.75, share: 0.25 },
    { name: '丙', from: 1, share: 0 },
  ])
  // A sum of 0 is replaced by 1 before dividing, otherwise the share would be NaN.
  expect(slicesOf([{ cor: '甲', prob: 0 }])[0]!.share).toBe(0)
})

test('chapters come as JSON within JSON, or not at all', () => {
  const chapter = { moduleName: '饮食' }
  expect(modulesOf(JSON.stringify({ reportV1: JSON.stringify({ moduleList: [chapter] }) }))).toEqual([
    chapter,
  ])
  for (const broken of ['', '{', '{"reportV1":"["}', '{"reportV1":"{}"}', 'null'])
    expect(modulesOf(broken)).toEqual([])
})

test('a description loses tags, blanks and their entities', () => {
  expect(replaceHtml('<p class="a">温 润&NBSP;</p>\n<br/>甘甜')).toBe('温润甘甜')
  expect(replaceHtml(null)).toBe('')
})
