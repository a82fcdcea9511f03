/*
 * Runs titles and addresses through `fileName`: the ending comes from the very end of the address,
 * or else from before its query, and isn't added twice.
 */
import { expect, test } from 'vitest'
import { fileName } from './programmeFile'

test.each([
  ['方案.pdf', 'https://files.example/a1b2.pdf', '方案.pdf'],
  ['方案', 'https://files.example/a1b2.pdf?token=1', '方案.pdf'],
  ['报价 2.0', 'https://files.example/a1b2.DocX', '报价 2.0.DocX'],
  ['方案', 'https://files.example/make.php?name=a1b2.jpg', '方案.jpg'],
  ['方案.PDF', 'https://files.example/a1b2.pdf', '方案.PDF'],
  [null, 'https://files.example/a1b2', '方案文件'],
])('%s at %s is kept as %s', (title, wordUrl, name) => expect(fileName({ title, wordUrl })).toBe(name))
