/*
 * Checks the way of a field from server to form and back: `readField` makes the answer,
 * `writeField` the value that is sent, and `isMissing` judges what is demanded. The last test
 * takes the same way through `useSections`, for whole sections.
 */
import { expect, test } from 'vitest'
import type { FileField } from '@/utils/api/health'
import { isMissing, readField, writeField } from './fields'
import { useSections } from './useSections'

const options = (...values: string[]) => JSON.stringify(values.map((value) => ({ value, price: 1 })))
const field = (type: number, value: unknown, more: Partial<FileField> = {}): FileField => ({
  code: 'a',
  type,
  value,
  ...more,
})
/**
 * Leaves out the price, so a test can tell that options are sent as this writer shapes them.
 */
const mark = ({ value }: { value: string }, check: boolean) => ({ value, check })
const abc = options('A', 'B', 'C')

// "A,Z" reads as A alone but is sent as "A,Z", since the answer still equals what was read.
// Pictures and videos are always written anew, so "/a,,/b" loses its gap and "[]" becomes an empty
// text.
test.each<[what: string, field: FileField, answer: string | string[], sent: unknown]>([
  ['a text', field(1, '无'), '无', '无'],
  ['nothing', field(1, null), '', null],
  ['a number that came as one', field(2, 5), '5', '5'],
  ['chosen options, joined', field(4, 'A,C', { enums: abc }), ['A', 'C'], 'A,C'],
  ['chosen options as JSON', field(4, '["A","C"]', { enums: abc }), ['A', 'C'], '["A","C"]'],
  ['an option that is gone', field(4, 'A,Z', { enums: abc }), ['A'], 'A,Z'],
  [
    'brackets that are no JSON',
    field(4, 'A,B [旧]', { enums: options('A', 'B [旧]') }),
    ['A', 'B [旧]'],
    'A,B [旧]',
  ],
  ['pictures with a gap', field(6, '/a,,/b'), ['/a', '/b'], '/a,/b'],
  ['no videos', field('9' as never, '[]'), [], ''],
  ['a file, which has no control', field(7, '/a.pdf'), '/a.pdf', '/a.pdf'],
  ['an unknown kind', field(8, { x: 1 }), '{"x":1}', { x: 1 }],
])('%s is read, and goes back when nobody has changed it', (_, one, answer, sent) => {
  expect(readField(one)).toEqual(answer)
  expect(writeField(one, readField(one), mark).value).toEqual(sent)
})

// The old marks on A are stripped before `mark` runs; otherwise A would still count as chosen
// beside B.
test('options go back as JSON once, with the marks of this choice alone', () => {
  const enums = JSON.stringify([{ value: 'A', check: true, checked: true }, { value: 'B' }])
  const sent = writeField(field(4, 'A', { enums }), ['B'], mark)
  expect(sent.value).toBe('B')
  expect(JSON.parse(sent.enums!)).toEqual([
    { value: 'A', check: false },
    { value: 'B', check: true },
  ])
})

// Z is no option of the field, so it reads as an empty list and is missing. The text "0" is an
// answer. Fields without a control or without options can't hold the form back.
test.each<[demanded: boolean, field: FileField]>([
  [true, field(1, '')],
  [true, field(6, '[]')],
  [true, field(4, 'Z', { enums: abc })],
  [false, field(1, '0')],
  [false, field(7, null)],
  [false, field(3, null, { enums: null })],
  [false, field(8, null)],
])('%s: what is necessary is demanded if there is a way to fill it', (demanded, one) => {
  expect(isMissing({ ...one, necessary: true }, readField(one))).toBe(demanded)
})

// The file field has no control and returns as it came. The final check makes sure that the record
// passed to `begin` keeps its "a".
test('sections leave out empty entries and are sent without touching what came', () => {
  const combo = { name: '习惯', fileFields: [field(1, 'a'), field(7, 'f')] }
  const form = useSections()
  form.begin([null, combo])
  form.answers.value[0]![0] = 'b'
  expect(form.write(mark)).toEqual([{ name: '习惯', fileFields: [field(1, 'b'), field(7, 'f')] }])
  expect(combo.fileFields[0]!.value).toBe('a')
})
