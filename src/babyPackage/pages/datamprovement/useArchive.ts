/*
 * Loads a family archive into a form, checks the fields that its state requires, and saves it in
 * two steps. The state is 0 for the cycle, 1 for an expected child and 2 for a born one; the
 * server's status is one higher. Saving first makes sure that the server has the archive in this
 * state, then sends the details under its id. That id and the last state the server accepted are
 * kept between saves, so trying again after a failure goes on with the same archive.
 */
import { computed, reactive, ref } from 'vue'
import { timeOf } from '@/common/date'
import { useFieldChecks } from '@/components/fields/useFieldChecks'
import { useDraft } from '@/components/use/useDraft'
import { backOr } from '@/components/use/useLeaveLater'
import { useRecord } from '@/components/use/useRecord'
import { useRecordForm } from '@/components/use/useRecordForm'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { frontPage, onShow, pageBeneath, pageQuery, switchTab, usePage } from '@/platform/pages'
import { attempt } from '@/utils/api'
import {
  getFamilyArchive,
  saveBabyInfo,
  saveFamilyArchive,
  saveMotherInfo,
  type ArchiveDetail,
} from '@/utils/api/archive'
import { birthdayFault, dayOf, dayText, dueDateFault, pregnancyDays } from '../../components/days'

/**
 * The order matters: position plus one is the code sent to and read from the server, so 男 is 1 and
 * 女 is 2.
 */
export const genders = [
  { value: '男', text: '男' },
  { value: '女', text: '女' },
]

/** The archive that the page's address names, or a new one, as a form. */
export function useArchive() {
  const query = pageQuery<{
    state: string
    user_extend_id: string
    /** "1": opened from the list of archives. */
    type: string
    isEdit: string
    is_default: string
  }>()
  const page = usePage()
  // Taken during setup, while the page beneath is still the one that opened this form.
  const opener = pageBeneath()?.methods
  const isEdit = query.isEdit === '1'
  const state = ref(Number(query.state) || 0)
  const form = reactive({
    period: '',
    cycle: '',
    childbirth_date: '',
    babyName: '',
    birthday: '',
    gender: '',
    weight: '',
    height: '',
    child_portrait: '',
  })

  const text = (value: unknown) => String(value ?? '')
  /** Servers write a number of days with or without its word. */
  const lengthOf = (days: unknown) => (Number.parseInt(text(days)) ? `${Number.parseInt(text(days))}天` : '')
  const slashed = (date: unknown) => text(date).replaceAll('-', '/')
  /** The archive, and the state in which the server knows it: a save that fails later doesn't make another one. */
  let user_extend_id = query.user_extend_id ?? ''
  // Undefined for a new archive, so its first save has to register it whatever state is chosen.
  let knownState = isEdit ? state.value : undefined
  function fill(archive: ArchiveDetail) {
    // The child may be born by now. Some servers don't tell.
    if (Number(archive.status)) state.value = knownState = Number(archive.status) - 1
    // Assigns into the existing reactive object, because the draft, the checks and the returned
    // form all hold on to it.
    Object.assign(form, {
      period: lengthOf(archive.period),
      cycle: lengthOf(archive.cycle),
      childbirth_date: slashed(archive.childbirth_date),
      babyName: text(archive.introduction),
      birthday: text(archive.birthday),
      gender: genders[Number(archive.gender) - 1]?.value ?? '',
      weight: text(archive.weight),
      height: text(archive.height),
      child_portrait: text(archive.avatar),
    })
  }
  // Comes before the draft and the record, which need its basis and its takeRecord.
  const { basis, take: takeRecord, mayReplace } = useRecordForm({ form, state }, fill)
  useDraft({ form, state, basis })
  const archive = useRecord(() => getFamilyArchive({ id: query.user_extend_id ?? '' }), { use: takeRecord })
  // A new archive has nothing to load, and isReady is true for it from the start.
  if (isEdit) onShow(() => void archive.reload())
  const isReady = computed(() => !isEdit || archive.status.value === 'there')

  // Indexed by state: the fields listed at each position are the required ones, with the message
  // shown when one is missing.
  const rules = [
    { period: '请选择经期长度', cycle: '请选择周期长度' },
    { childbirth_date: '请设置预产期' },
    {
      babyName: '请输入宝宝姓名',
      birthday: '请选择宝宝生日',
      gender: '请选择宝宝性别',
      weight: '请输入出生体重',
      height: '请输入出生身高',
    },
  ] as const
  // The portrait is optional, so it has no rule and no check.
  type Field = Exclude<keyof typeof form, 'child_portrait'>
  const required = computed<Partial<Record<Field, string>>>(() => rules[state.value] ?? {})
  const isDay = (name: Field) => name === 'childbirth_date' || name === 'birthday'
  // A date that can't be parsed counts as missing. A field that the current state doesn't require
  // has no message and so no fault.
  const { faults, check, checkAll } = useFieldChecks<Field>((name) => {
    const isMissing = !form[name].trim() || (isDay(name) && Number.isNaN(timeOf(form[name])))
    return isMissing && required.value[name]
  })

  // Writes first, since the check reads the value from the form.
  function take(name: Field, value: string) {
    form[name] = value
    check(name)
  }
  // Creates the archive or moves it to the chosen state, and tells whether there is an id to save
  // details under. With the id known and the state unchanged it sends nothing.
  async function ensureArchive(): Promise<boolean> {
    if (user_extend_id && knownState === state.value) return true
    const reply = await attempt(
      saveFamilyArchive({
        id: user_extend_id || undefined,
        status: state.value + 1,
        is_default: query.is_default === '1' ? '1' : undefined,
      }),
    )
    if (!reply) return false
    // An answer without an id keeps the one already known.
    user_extend_id = String(reply.data?.user_extend_id ?? user_extend_id)
    knownState = state.value
    return Boolean(user_extend_id)
  }

  // Reads user_extend_id when called, so it must run after ensureArchive, which may have just set
  // it.
  function send() {
    const { period, cycle, babyName: introduction, birthday, weight, height, child_portrait } = form
    if (state.value === 0) return saveMotherInfo({ user_extend_id, type: 1, period, cycle })
    if (state.value === 1) {
      const childbirth_date = slashed(form.childbirth_date)
      // Counts back 280 days: a child due on 2025/10/08 gives 2025/01/01.
      const pregnancy_date = dayText(dayOf(childbirth_date, -pregnancyDays))
      return saveMotherInfo({ user_extend_id, type: 2, childbirth_date, pregnancy_date })
    }
    // No match gives -1 + 1 = 0.
    const gender = genders.findIndex(({ value }) => value === form.gender) + 1
    return saveBabyInfo({ user_extend_id, introduction, gender, birthday, weight, height, child_portrait })
  }

  const { busy, submit: save } = useSubmitGuard(async () => {
    if (!checkAll(Object.keys(required.value) as Field[])) return
    // The child may have grown past the age up to which an archive can be begun.
    const isKnown = timeOf(form.birthday) === timeOf(archive.record.value?.birthday ?? '')
    // State 0 has no date to judge, so fault is false there.
    const fault =
      state.value === 1
        ? dueDateFault(form.childbirth_date)
        : state.value === 2 && !isKnown && birthdayFault(form.birthday)
    if (fault) return showToast(fault)
    // For an existing archive a refusal here ends the save before anything is sent.
    if (isEdit && !(await mayReplace(archive.reload))) return
    // The details go out only once ensureArchive has succeeded; a failure of either step leaves
    // the form open for another try.
    const reply = (await ensureArchive()) && (await attempt(send()))
    if (!reply) return
    showToast(reply.msg ?? '')
    // Home follows the default one.
    if (isEdit && query.is_default === '1' && opener && 'pregnantId' in opener)
      opener.pregnantId = user_extend_id
    // Whoever has left stays where they are.
    if (frontPage() !== page) return
    // Only a form opened from the list of archives goes back there; otherwise the home tab opens.
    if (query.type !== '1') return void (await attempt(switchTab('/pages/index/index')))
    await backOr('/babyPackage/pages/babyInfo/babyInfo')
  })

  return { archive, isEdit, isReady, state, form, faults, check, take, busy, save }
}
