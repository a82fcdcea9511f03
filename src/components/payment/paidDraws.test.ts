/*
 * Checks how purchases of draws are kept from payment until their payer has seen the result. Every
 * test starts with two purchases in an emptied store and moves a fake clock, on which both the
 * giving up and the time span handed to recall depend. Draw and recall are stubs, so their calls
 * show whether the server would be asked twice.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import {
  drawnFor,
  drawOnce,
  keepPurchase,
  noteRefused,
  noteSeen,
  unopened,
  type DrawPurchase,
} from './paidDraws'

const purchase = (purchase: string, count: number): DrawPurchase => ({
  purchase,
  count,
  type: 'blind',
  spuId: '7',
  blindId: 'b',
  price: '39',
  multiple: '1',
  goods_name: '',
})
const offered = () => unopened('blind', '7').map(({ purchase }) => purchase)

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
  keepPurchase(purchase('never paid', 1))
  vi.advanceTimersByTime(1000)
  keepPurchase(purchase('paid', 5))
})

test('a purchase that was never paid hides no other, and is given up after a day', async () => {
  expect(offered()).toEqual(['never paid', 'paid'])
  // It is one second old here, short of the 24 hours before which a refusal changes nothing.
  noteRefused('never paid')
  expect(offered()).toEqual(['never paid', 'paid'])
  vi.advanceTimersByTime(24 * 60 * 60 * 1000)
  noteRefused('never paid')
  expect(offered()).toEqual(['paid'])
})

test('a purchase is drawn once, and can be looked at again', async () => {
  const draw = vi.fn(() => Promise.resolve([{ name: '木梳' }, null]))
  const recall = vi.fn(() => Promise.resolve(undefined))
  draw.mockRejectedValueOnce('offline')
  await expect(drawOnce('paid', draw, recall)).rejects.toBe('offline')
  expect(recall).not.toHaveBeenCalled()
  const drawn = await Promise.all([drawOnce('paid', draw, recall), drawOnce('paid', draw, recall)])
  expect(drawn).toEqual([drawn[0], drawn[0]])
  expect([drawnFor('paid'), drawnFor('never paid')]).toEqual([drawn[0], undefined])
  // Whoever hasn't seen them is offered them before they pay again.
  expect(offered()).toEqual(['never paid', 'paid'])
  noteSeen('paid')
  expect([drawnFor('paid'), offered()]).toEqual([drawn[0], ['never paid']])
  // The failed call is one, and the two simultaneous openings share the other.
  expect(draw).toHaveBeenCalledTimes(2)
})

test('what was drawn while the answer got lost isn’t drawn again', async () => {
  const began = Date.now()
  const draw = vi.fn(async () => {
    vi.advanceTimersByTime(8000)
    return Promise.reject('offline')
  })
  const recall = vi.fn((): Promise<{ name: string }[] | undefined> => Promise.resolve([{ name: '木梳' }]))
  // The first recall finds nothing, so the second opening draws again and loses that answer too.
  // Its span, 68 to 76 seconds after the start, replaces the first one of 0 to 8, and the third
  // opening finds the comb there without drawing.
  recall.mockResolvedValueOnce(undefined)
  await expect(drawOnce('paid', draw, recall)).rejects.toBe('offline')
  // Another purchase may be opened in between.
  vi.advanceTimersByTime(60_000)
  await expect(drawOnce('paid', draw, recall)).rejects.toBe('offline')
  expect(await drawOnce('paid', draw, recall)).toEqual([{ name: '木梳' }])
  expect(recall.mock.calls).toEqual([
    [began, began + 8000],
    [began + 68_000, began + 76_000],
  ])
  expect(draw).toHaveBeenCalledTimes(2)
})
