import { expect, test, vi } from 'vitest'
import { reactive, ref, shallowRef } from 'vue'

const showModal = vi.hoisted(() => vi.fn(async () => ({ confirm: false })))
vi.mock('@/platform/dialogs', () => ({ showModal }))
const { useRecordForm } = await import('./useRecordForm')

interface Person {
  name: string
  place: { city: string; door: string }
  tags: string[]
}
const was: Person = { name: '林木', place: { city: '广州', door: '1801' }, tags: ['a'] }

function opened() {
  const form = reactive(structuredClone(was))
  const tags = ref<string[]>([])
  const words = shallowRef('')
  const record = useRecordForm(
    { form, tags },
    (person: Person) => {
      Object.assign(form, structuredClone({ name: person.name, place: person.place }))
      tags.value = [...person.tags]
      words.value = person.tags.join()
    },
    { tags: { words } },
  )
  record.take(was)
  return { form, tags, words, ...record }
}

test.each<[string, Partial<Person>, Partial<Person>, Partial<Person>, boolean]>([
  ['one side alone', {}, { name: '林森' }, { name: '林森' }, false],
  ['different entries', { name: '木木' }, { tags: ['b'] }, { name: '木木', tags: ['b'] }, false],
  ['the same to the same', { name: '林森' }, { name: '林森' }, { name: '林森' }, false],
  ['the same entry', { name: '木木' }, { name: '林森' }, { name: '木木' }, true],
  [
    'what belongs together',
    { place: { city: '广州', door: '1802' } },
    { place: { city: '深圳', door: '3' } },
    { place: { city: '广州', door: '1802' } },
    true,
  ],
])('changed by both: %s', async (_, mine, theirs, shown, isAsked) => {
  showModal.mockClear()
  const { form, tags, words, take, mayReplace } = opened()
  const { tags: typed, ...entered } = structuredClone(mine)
  Object.assign(form, entered)
  if (typed) tags.value = typed
  const newer = { ...was, ...theirs }
  take(newer)
  // Read again it is no other record: the question stays.
  expect(await mayReplace(async () => take(newer))).toBe(!isAsked)
  expect(showModal).toHaveBeenCalledTimes(isAsked ? 1 : 0)
  expect({ ...form, tags: tags.value }).toEqual({ ...was, ...shown })
  expect(words.value).toBe(tags.value.join())
})

test('what goes with an entry stays with it; without the record nothing is saved', async () => {
  const { tags, words, take, mayReplace } = opened()
  tags.value = ['mine']
  take({ ...was, tags: ['b', 'c'] })
  expect([tags.value, words.value]).toEqual([['mine'], 'a'])
  expect(await mayReplace(async () => {})).toBe(false)
})

test('how the server writes what was saved is no change of somebody else’s', async () => {
  const { tags, take, saved, mayReplace } = opened()
  tags.value = ['b', 'a']
  saved()
  tags.value = ['b', 'a', 'c']
  expect(await mayReplace(async () => take({ ...was, tags: ['a', 'b'] }))).toBe(true)
  expect(tags.value).toEqual(['b', 'a', 'c'])
  take({ ...was, tags: ['theirs'] })
  expect(await mayReplace(async () => take({ ...was, tags: ['theirs'] }))).toBe(false)
})

test('what has arrived without an answer is no change of somebody else’s either', async () => {
  const { form, take, mayReplace } = opened()
  form.name = '木木'
  expect(await mayReplace(async () => take(was))).toBe(true)
  form.name = '小木'
  expect(await mayReplace(async () => take({ ...was, name: '木木' }))).toBe(true)
  form.name = '大木'
  expect(await mayReplace(async () => take({ ...was, name: '林森' }))).toBe(false)
})
