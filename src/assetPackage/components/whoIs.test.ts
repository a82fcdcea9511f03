/*
 * Checks that `whoIs` gives "me" for a missing id and the user's own, and any other id as text.
 */
import { expect, test } from 'vitest'
import { setUser, type UserInfo } from '@/app/session'
import { whoIs } from './whoIs'

test('one’s own id is "me", whether it comes as a number or as a text', () => {
  for (const id of ['1722', 1722]) {
    setUser({ id } as UserInfo)
    expect([undefined, '', 1722, '1722', 1723, '1723'].map(whoIs)).toEqual([
      'me',
      'me',
      'me',
      'me',
      '1723',
      '1723',
    ])
  }
})
