/*
 * Checks that `withDomain` swaps only the first occurrence of a domain, leaves the address alone
 * when there is nothing to swap, and gives an empty text for no address.
 */
import { expect, test } from 'vitest'
import { withDomain } from './addresses'

/**
 * Holds the domain twice, so a replacement of both would show.
 */
const link = 'https://sign.example/to?back=https://sign.example/a'

test.each([
  [
    'the first occurrence',
    link,
    'sign.example',
    'our.example',
    'https://our.example/to?back=https://sign.example/a',
  ],
  ['an address without it', link, 'other.example', 'our.example', link],
  ['a pair that is not set', link, 'sign.example', '', link],
  [
    'marks that a replacement would read',
    link,
    'sign.example',
    '$&.example',
    'https://$&.example/to?back=https://sign.example/a',
  ],
  ['no address', null, 'sign.example', 'our.example', ''],
])('%s', (_, address, theirs, ours, opened) => expect(withDomain(address, theirs, ours)).toBe(opened))
