import { expect, test } from 'vitest'
import { backKeyHeld, offerBackKey } from '../backKey'
import { showModal } from '.'

test('the back key closes the modal that is seen, then those that waited behind it', async () => {
  const answers: string[] = []
  const question = showModal({ title: 'question' }).then(({ confirm, cancel }) =>
    answers.push(`question ${confirm || cancel}`),
  )
  const message = showModal({ title: 'message', showCancel: false }).then(({ confirm }) =>
    answers.push(`message ${confirm}`),
  )
  offerBackKey()
  await question
  expect(answers).toEqual(['question false'])
  offerBackKey()
  await message
  expect(answers).toEqual(['question false', 'message true'])
  expect(backKeyHeld()).toBe(false)
})
