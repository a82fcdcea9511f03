/*
 * Runs useAnsweredQuestions against a growing list that stands in for the server, and counts the
 * records sent to show how rarely the whole list is fetched.
 */
import { expect, test, vi } from 'vitest'
import { getAnsweredQuestions, type ExamQuestion } from '@/utils/api/exam'
import { useAnsweredQuestions } from './answeredQuestion'

vi.mock('@/utils/api/exam')

test('each answered question is found by its id, and asked for alone where the order is known', async () => {
  // Two were answered in an earlier visit.
  const answered: ExamQuestion[] = [{ exercises_id: -1 }, { exercises_id: -2 }]
  let sent = 0
  vi.mocked(getAnsweredQuestions).mockImplementation(({ page, limit }) => {
    const data = answered.slice((page - 1) * limit, page * limit)
    sent += data.length
    return Promise.resolve({ code: 0, data })
  })
  const find = useAnsweredQuestions()
  for (let nth = 1; nth <= 120; nth++) {
    const question = { exercises_id: nth, title: '看图选择' }
    answered.push(question)
    // Every other one isn't told at once.
    if (nth % 2) expect((await find('attempt', question, nth))?.exercises_id).toBe(nth)
  }
  // The first search gets 1 wrong record, then the list of 3, and learns that 2 came before; the
  // other 59 odd rounds get one each: 4 + 59 = 63.
  expect(sent).toBe(63)

  // A record put in front breaks the order, so the search has to fall back on the list.
  answered.unshift({ exercises_id: 200, title: '看图选择' })
  expect((await find('attempt', { exercises_id: 200 }, 121))?.exercises_id).toBe(200)
  expect(await find('attempt', { exercises_id: 999 }, 122)).toBeUndefined()
})
