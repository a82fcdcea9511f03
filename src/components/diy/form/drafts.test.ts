/*
 * Follows one draft from a guest through two users, since reading a draft without an owner binds
 * it to whoever is signed in.
 */
import { expect, test } from 'vitest'
import { freshAnswers } from '@/components/remark/remark'
import { setStorage } from '@/platform/storage'
import type { RemarkField } from '@/utils/api'
import { draftOf, keepDraft } from './drafts'

const field = (id: string): RemarkField => ({ id, name: id, type: 2, sort: 1, required: 1, value: null })
const signIn = (id: string) => setStorage('user_info', { id })

test('what a guest filled in is there after the sign-in, and is nobody else’s from then on', () => {
  const fields = [field('name'), field('phone')]
  const answers = freshAnswers(fields).map((answer) => ({ ...answer, value: ['138'] }))
  keepDraft('form', answers)
  // One field against two answers doesn't fit, and that ends the read before the draft is kept
  // anew, so it still has no owner.
  expect(draftOf('form', [field('name')])).toBeUndefined()
  signIn('a')
  expect(draftOf('form', fields)).toEqual(answers)
  signIn('b')
  expect(draftOf('form', fields)).toBeUndefined()
  signIn('a')
  expect(draftOf('form', fields)).toEqual(answers)
})
