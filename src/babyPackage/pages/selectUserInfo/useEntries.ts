import { reactive, ref } from 'vue'
import { identity } from '@/components/community/behaviour'
import { useFieldChecks } from '@/components/fields/useFieldChecks'
import { useDraft } from '@/components/use/useDraft'
import { findListed } from '@/components/use/findListed'
import { usePagedList, type ListPage } from '@/components/use/usePagedList'
import { useRecordForm } from '@/components/use/useRecordForm'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { attempt, type Params } from '@/utils/api'
import { periodOf } from './entryDates'

/** Whatever is entered; the id is empty for a new entry. */
interface Form {
  id: string
  bgDate: string
  endDate: string
}

interface Kind<Entry, F extends Form> {
  load: (query: Params) => Promise<ListPage<Entry>>
  create: (body: Params) => Promise<unknown>
  modify: (body: Params) => Promise<unknown>
  remove: (id: string) => Promise<unknown>
  /** The form of an entry, or an empty one. */
  formOf: (entry?: Entry) => F
  /** What the user reads where a field is empty. */
  required: Partial<Record<keyof F & string, string>>
  /** What is sent of the form, which has its months in place by then. */
  bodyOf: (form: F) => Params
  saved?: (isNew: boolean) => string
}

const trimmed = (body: Params): Params =>
  Object.fromEntries(
    Object.entries(body).map(([name, value]) => [name, typeof value === 'string' ? value.trim() : value]),
  )

/** A list of the user's profile with the sheet in which its entries are written. */
export function useEntries<Entry extends { id: string }, F extends Form>(kind: Kind<Entry, F>) {
  const cuid = async () => (await identity())?.cuid ?? ''
  const load = async ({ current: page, size }: { current: number; size: number }) =>
    kind.load({ page, size, cuid: await cuid() })
  const list = usePagedList<Entry>({ size: 20, load })
  void list.refresh()

  const form = reactive(kind.formOf()) as F
  const show = ref(false)
  type Field = keyof F & string
  const { faults, check, checkAll, forgetFaults } = useFieldChecks<Field>(
    (name) => !String(form[name] ?? '').trim() && kind.required[name],
  )
  const required = Object.keys(kind.required) as Field[]

  const known = useRecordForm({ form }, (entry?: Entry) => Object.assign(form, kind.formOf(entry)))
  /** The entry in the sheet as it stands by now. Of one that is gone the server says so itself. */
  async function readAnew() {
    const { id } = form
    const reply = await attempt(findListed<Entry>(load, (one) => one.id === id))
    const now = reply && (reply.data ?? list.records.value.find((one) => one.id === id))
    if (now && form.id === id) known.take(now)
  }
  /** How often the sheet was opened. */
  let opened = 0
  function open(entry?: Entry) {
    opened++
    known.begin(entry)
    forgetFaults()
    show.value = true
  }
  /** After a call: by now the user may be writing another entry in the sheet. */
  const close = (sheet: number) => void (sheet === opened && (show.value = false))
  useDraft({ form, show, basis: known.basis })

  const { busy: saving, submit: save } = useSubmitGuard(async () => {
    if (!checkAll(required)) return
    if (form.id && !(await known.mayReplace(readAnew))) return
    const { period, fault } = periodOf(form)
    if (!period) return showToast(fault)
    const { id } = form
    const sheet = opened
    const body = { ...trimmed(kind.bodyOf({ ...form, ...period })), cuid: await cuid(), id: id || undefined }
    if (!(await attempt((id ? kind.modify : kind.create)(body)))) return
    const said = kind.saved?.(!id)
    if (said) showToast(said)
    close(sheet)
    await list.reload()
  })
  const { busy: removing, submit: remove } = useSubmitGuard(async () => {
    const { id } = form
    const sheet = opened
    if (!(await attempt(kind.remove(id)))) return
    showToast('删除成功')
    close(sheet)
    await list.remove((one) => one.id === id)
  })

  return { list, form, show, open, faults, check, save, saving, remove, removing }
}
