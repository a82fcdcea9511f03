/*
 * Follows `pickFiles` with `isIos` held at true, so that only a click just before lets it open a
 * picker without the action sheet.
 */
import { expect, test, vi } from 'vitest'
import { showActionSheet } from '../dialogs'
import { pickFiles } from './pick'

vi.mock(import('../device'), async (original) => ({ ...(await original()), isIos: () => true }))
vi.mock(import('../dialogs'), async (original) => ({ ...(await original()), showActionSheet: vi.fn() }))

test('iPhones open a picker in answer to a tap, and are offered one after a wait', async () => {
  const opened = vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementation(function (
    this: HTMLInputElement,
  ) {
    // `pickFiles` settles on this event, here with no files; otherwise its promise would stay
    // pending.
    this.dispatchEvent(new Event('cancel'))
  })
  const afterTap = async (wait: () => Promise<unknown>) => {
    dispatchEvent(new Event('click'))
    // A resolved promise goes on before the timer that ends the tap; a wait of 5 ms outlasts it.
    await wait()
    return pickFiles({})
  }
  await afterTap(() => Promise.resolve())
  expect(opened).toHaveBeenCalledTimes(1)
  expect(showActionSheet).not.toHaveBeenCalled()

  const later = () => new Promise((done) => setTimeout(done, 5))
  // -1 is a closed sheet and opens nothing, so the count stays at 1; 0 is a choice and brings it
  // to 2.
  vi.mocked(showActionSheet).mockResolvedValueOnce(-1).mockResolvedValueOnce(0)
  await afterTap(later)
  expect(opened).toHaveBeenCalledTimes(1)
  await afterTap(later)
  expect(opened).toHaveBeenCalledTimes(2)
})
