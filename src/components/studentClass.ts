import { AppStore, setStoreValue } from '@/app/store'
import { listOf } from '@/utils/api'
import { getStudentClasses } from '@/utils/api/lesson'

let reading: Promise<void> | undefined
async function readClasses() {
  const classes = listOf((await getStudentClasses()).data)
  setStoreValue(
    'classList',
    classes.map(({ id, name }) => ({ id: String(id), name: name ?? '' })),
  )
}

/**
 * The class whose lessons and hours the user looks at: the one chosen in the user centre, at first the first of the
 * student's. Without an id when there is none.
 */
export async function studentClass(): Promise<{ id?: string; name?: string }> {
  if (!AppStore.classList.length) await (reading ??= readClasses().finally(() => (reading = undefined)))
  if (!AppStore.selectClass.id) setStoreValue('selectClass', AppStore.classList[0] ?? {})
  return AppStore.selectClass
}
