import { expect, test, vi } from 'vitest'
import { useRecord } from './useRecord'

const refusal = { code: 1, msg: '已删除' }

const busy = { code: 1, msg: '系统繁忙' }
const signedOut = { code: 1, msg: '登录信息已失效' }

test.each<[string, { data?: unknown } | string | typeof refusal, boolean, string]>([
  ['a record', { data: { id: 1 } }, false, 'there'],
  ['a text in its place', { data: 'x' }, false, 'failed'],
  ['a page in the place of its list', { data: { records: [], total: 0 } }, false, 'none'],
  ['no data', { data: null }, false, 'none'],
  ['an empty list', { data: [] }, false, 'none'],
  ['a record without a field', { data: {} }, false, 'none'],
  ['a lost answer', 'offline', true, 'failed'],
  ['a refusal', refusal, false, 'failed'],
  ['a refusal for what may be gone', refusal, true, 'none'],
  ['one for another reason', busy, true, 'failed'],
  ['one of whoever asks', signedOut, true, 'failed'],
])('%s', async (_, answer, mayBeGone, status) => {
  const use = vi.fn()
  const fails = typeof answer === 'string' || 'code' in answer
  const found = useRecord(
    () => (fails ? Promise.reject(answer) : Promise.resolve(answer as { data: object })),
    {
      use,
      mayBeGone,
    },
  )
  expect(found.status.value).toBe('loading')
  await found.reload()
  expect(found.status.value).toBe(status)
  expect(use).toHaveBeenCalledTimes(status === 'there' ? 1 : 0)
})

test('a figure of nothing is one', async () => {
  const found = useRecord(() => Promise.resolve({ data: 0 }), { plain: true })
  await found.reload()
  expect(found.status.value).toBe('there')
})

test('only the newest answer counts, and what is there outlives a failure', async () => {
  const answers: { resolve: (reply: { data?: string }) => void; reject: (failure: unknown) => void }[] = []
  const found = useRecord(
    () => new Promise<{ data?: string }>((resolve, reject) => answers.push({ resolve, reject })),
    { mayBeGone: true, plain: true },
  )
  const state = () => [found.record.value, found.status.value]
  const [old, fresh] = [found.reload(), found.reload()]
  answers[1]!.resolve({ data: 'new' })
  await fresh
  answers[0]!.resolve({ data: 'old' })
  await old
  expect(state()).toEqual(['new', 'there'])

  const lost = found.reload()
  answers[2]!.reject(refusal)
  await lost
  expect(state()).toEqual(['new', 'there'])

  const another = found.restart()
  expect(state()).toEqual([undefined, 'loading'])
  answers[3]!.reject('offline')
  await another
  const again = found.reload()
  expect(state()).toEqual([undefined, 'loading'])
  answers[4]!.resolve({})
  await again
  expect(state()).toEqual([undefined, 'none'])

  // Whoever asked before it was asked anew goes on with what came then.
  const cut = found.reload()
  void found.reload()
  answers[5]!.reject('offline')
  setTimeout(() => answers[6]!.resolve({ data: 'newest' }))
  await cut
  expect(state()).toEqual(['newest', 'there'])
})
