import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { showLoading, showToast } from '@/platform/dialogs'
import { push, replace } from '@/platform/pages'
import { getStorage, storeForTab } from '@/platform/storage'
import { attempt, withoutMask } from '@/utils/api'
import { joinExam, type Exercise, type ExerciseAttempt, type NewAttempt } from '@/utils/api/exam'

/** Where an exercise is practised from: a level of a set, a knowledge point, a course. */
export type ExerciseOrigin = 'breakBarrier' | 'knowPoints' | 'courseExercise'

export const answeringPage = '/microClass/pages/exerciseChallenge/questionMaking/questionMaking'
const resultsPage = '/microClass/pages/exerciseChallenge/exerciseResults/exerciseResults'

/** The list that the user has begun an exercise of, for its results to lead on to the next one. */
interface Series {
  exerciseList: Exercise[]
  index: number
  /** The enrolment in the set whose levels they are. */
  gather_sn_id?: Exercise['id']
}
const seriesKey = 'currentExerciseData'

export const isHandedIn = (attempt: Pick<ExerciseAttempt, 'is_full_txt'> | null | undefined) =>
  attempt?.is_full_txt === '已交卷'

/** Begins an attempt, or gives nothing when the server refuses it. `loading` is the mask's text. */
export async function beginAttempt(
  exam_id: Exercise['id'],
  loading: string,
  gather_sn_id?: Exercise['id'],
): Promise<NewAttempt | undefined> {
  const { nickName: user_name, phone: user_phone } = getUser()
  const hideMask = showLoading(loading, true)
  try {
    const reply = await attempt(
      withoutMask(() =>
        joinExam({ exam_id, user_name, user_phone, gather_sn_id: gather_sn_id || undefined }),
      ),
    )
    if (reply && !reply.data) showToast({ title: reply.msg || t('widgets.loadFailed'), duration: 3000 })
    return reply?.data ?? undefined
  } finally {
    hideMask()
  }
}

const toQuestions = (examData: object, originForm: string | undefined, open = push) =>
  attempt(open(answeringPage, { examData: JSON.stringify(examData), type: 10, originForm }))

const loadingTexts = {
  breakBarrier: 'clerksDetail.Loading',
  knowPoints: 'showLoadingTitle.QuestionLoading',
  courseExercise: 'showLoadingTitle.ProblemLoading',
}

/**
 * Opens the exercise at this place of a list: goes on with the attempt that is under way, or begins one. `gather_sn_id`
 * is the enrolment in the set whose levels the list holds. False when nothing has begun as far as the user knows: the
 * list has to be read again, since the server may know better.
 */
export async function startExercise(
  exerciseList: Exercise[],
  index: number,
  origin: ExerciseOrigin,
  gather_sn_id?: Exercise['id'],
): Promise<boolean> {
  storeForTab(seriesKey, { exerciseList, index, gather_sn_id } satisfies Series)
  const { id, examJoinInfo: former } = exerciseList[index]!
  if (former && !isHandedIn(former) && origin !== 'knowPoints') {
    const { exam_id, auto_submit } = former
    const originForm = origin === 'breakBarrier' ? origin : undefined
    await toQuestions({ exam_id, auto_submit: auto_submit ?? 1 }, originForm)
    return true
  }
  const begun = await beginAttempt(id, t(loadingTexts[origin]), gather_sn_id)
  if (begun) await toQuestions(begun, origin)
  return Boolean(begun)
}

/**
 * The exercise after the one whose results the page shows takes its place. Only those of a course are handed in when
 * they are left: after any other the user is asked.
 */
export async function startNextExercise(origin?: string) {
  const series = getStorage<Series>(seriesKey)
  const index = series ? series.index + 1 : 0
  const next = series && series.exerciseList[index]
  if (!next) return showToast('已完成所有练习')
  const begun = await beginAttempt(next.id, t('clerksDetail.Loading'), series.gather_sn_id)
  if (!begun) return
  storeForTab(seriesKey, { ...series, index })
  await toQuestions(begun, origin === 'courseExercise' ? origin : undefined, replace)
}

/** Opens the page that shows what became of an attempt. */
export const openResults = (snId: Exercise['id']) =>
  attempt(push(resultsPage, { origin: 'exerciseList', snId }))
