import { expect, test } from 'vitest'
import { backKeyHeld, offerBackKey } from '../backKey'
import { showModal } from '.'

test('the back key answers the modal that is seen, then those that waited behind it', async () => {
  const answers: string[] = []
  const question = showModal({ title: 'question' }).then(({ cancel }) => answers.push(`question ${cancel}`))
  const message = showModal({ title: 'message', showCancel: false }).then(({ confirm }) =>
    answers.push(`message ${confirm}`),
  )
  offerBackKey()
  await question
  expect(answers).toEqual(['question true'])
  offerBackKey()
  await message
  expect(answers).toEqual(['question true', 'message true'])
  expect(backKeyHeld()).toBe(false)
})
