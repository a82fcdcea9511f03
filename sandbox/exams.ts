/*
 * Runs exams from the start of an attempt to its result: `begin` opens one, `answer` fills it
 * question by question, and `handIn` closes it. The attempts sit in one list in `book(c)`, oldest
 * first, and reading that list through `attempts(c)` also closes those whose time is over. Results
 * are not stored but worked out from the paper and the answers at each request. Enrolments in sets
 * of levels are kept beside the attempts, under a key of user and set.
 */
import type { Context } from 'hono'
import { found, Refusal } from './refusal.ts'
import { courseId } from './tenant/courses.ts'
import { exams, paperById, worth, type Paper, type Question } from './tenant/exams.ts'
import { timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

interface Answer {
  /**
   * For choices the letters joined by commas, such as "A,C"; otherwise free text.
   */
  answer: string
  file_answer_url: string
}
export interface Attempt {
  id: string
  userId: string
  paper: Paper
  /** The enrolment in the set whose level it is. */
  gatherSn: string
  begun: number
  /** When its time is over. */
  end: number
  /**
   * Null as long as the attempt is open; the checks here treat any time as closed.
   */
  handedIn: number | null
  /**
   * By question id. A question without an entry is still open.
   */
  answers: Map<string, Answer>
}

const minute = 60_000

const book = part(() => {
  const userId = newUser('13800138000').id
  const day = 24 * 60 * minute
  // Pairs the labels with the paper's questions by position, so there can't be more labels than
  // questions. `took` is in milliseconds, and null leaves the attempt open.
  const attempt = (n: number, at: number, begun: number, took: number | null, labels: string[]): Attempt => {
    const paper = exams[at]!
    return {
      id: courseId(700_000 + n),
      userId,
      paper,
      gatherSn: '',
      begun,
      end: paper.exam_time ? begun + paper.exam_time * 1000 : Infinity,
      handedIn: took === null ? null : begun + took,
      answers: new Map(
        labels.map((answer, place) => [paper.questions[place]!.id, { answer, file_answer_url: '' }]),
      ),
    }
  }
  return {
    // The demo user has passed one exam, and is in the middle of the only attempt at another.
    attempts: [
      attempt(1, 0, Date.now() - 9 * day, 18 * minute + 25_000, ['B', 'A,C', 'B', 'B', '先缩短时间']),
      attempt(2, 1, Date.now() - 3 * minute, null, ['B']),
    ],
    /** By "<user> <set>". */
    enrolments: new Map<string, string>(),
  }
})

/** What nobody has handed in ends with its time. */
function attempts(c: Context) {
  const { attempts } = book(c)
  // Sets the end of the exam and not the moment of reading, so an attempt that ran out at 10:00
  // and is first looked at on the next day still counts as handed in at 10:00.
  for (const one of attempts) if (!one.handedIn && one.end <= Date.now()) one.handedIn = one.end
  return attempts
}

/** The user's own, the newest first. */
export const attemptsOf = (c: Context, user: User, paperId: string) =>
  attempts(c)
    .filter(({ userId, paper }) => userId === user.id && paper.id === paperId)
    .toReversed()

/**
 * Another user's attempt is treated like one that doesn't exist.
 */
export const attemptBy = (c: Context, user: User, id: string) =>
  found(
    attempts(c).find((one) => one.id === id && one.userId === user.id),
    '答题记录不存在',
  )

export function begin(c: Context, user: User, paperId: string, gatherSn = ''): Attempt {
  const paper = found(paperById(paperId), '该试卷不存在')
  const former = attemptsOf(c, user, paperId)
  // Open and expired attempts count as well: with a `max_num` of 1, a single start uses it up.
  // Zero or no value means no limit.
  if (paper.max_num && former.length >= paper.max_num) throw new Refusal('考试次数已用完')
  // The number comes from the length of the list, which is only ever added to here. With the two
  // seeded attempts the first new one is 700,102, clear of their 700,001 and 700,002. `exam_time`
  // is in seconds, and without it the end is never reached.
  const attempt: Attempt = {
    id: courseId(700_100 + book(c).attempts.length),
    userId: user.id,
    paper,
    gatherSn,
    begun: Date.now(),
    end: paper.exam_time ? Date.now() + paper.exam_time * 1000 : Infinity,
    handedIn: null,
    answers: new Map(),
  }
  // Goes to the end, because `attemptsOf` turns the order round to get the newest first.
  book(c).attempts.push(attempt)
  return attempt
}

/** Without a number the one under way is meant. */
export const underWay = (c: Context, user: User, paperId: string, id?: string) => {
  // With an id the paper's id isn't looked at, which is why `answer` can pass an empty one. This
  // way may also find a closed attempt, hence the check below.
  const attempt = id
    ? attemptBy(c, user, id)
    : found(
        attemptsOf(c, user, paperId).find(({ handedIn }) => !handedIn),
        '没有进行中的答题',
      )
  if (attempt.handedIn) throw new Refusal('本次答题已交卷')
  return attempt
}

export const openQuestions = ({ paper, answers }: Attempt) =>
  paper.questions.filter(({ id }) => !answers.has(id))

export function answer(c: Context, user: User, id: string, questionId: string, given: Answer) {
  const attempt = underWay(c, user, '', id)
  // Called for its check alone: the question has to belong to this attempt's paper.
  found(
    attempt.paper.questions.find((one) => one.id === questionId),
    '题目不存在',
  )
  // The first answer is final.
  if (attempt.answers.has(questionId)) throw new Refusal('该题已作答')
  if (given.answer.includes('广告')) throw new Refusal('答案含有敏感词，请修改后提交')
  attempt.answers.set(questionId, given)
}

/**
 * Doesn't look at the time limit itself, so pass an attempt fresh from the look-ups above, which
 * close expired ones.
 */
export function handIn(attempt: Attempt) {
  if (attempt.handedIn) throw new Refusal('本次答题已交卷')
  attempt.handedIn = Date.now()
}

// What became of it

const isJudged = ({ type }: Question) => type < 30

/** Choices are judged at once, everything else by a teacher. */
export function isRight(question: Question, given: Answer | undefined) {
  // Null means that no verdict exists yet, as opposed to -1 for wrong.
  if (!isJudged(question)) return null
  const right = question.options.filter((one) => one.isRight).map(({ item }) => item)
  // All or nothing, and in the order of the options: if A and C are right, "A,C" gives 1, while
  // "A" and "C,A" give -1. A question left out gives -1 too.
  return given?.answer === right.join(',') ? 1 : -1
}

export const rightOf = ({ paper, answers }: Attempt) =>
  paper.questions.filter((one) => isRight(one, answers.get(one.id)) === 1).length

/**
 * The ratio counts only questions that can be judged at once, and is 0 where there are none, to
 * avoid dividing by zero. With 4 right out of 5 it is 80, and the contrast is 80 × 0.86, rounded
 * to 69. A paper shows as marked only if it is handed in and holds no question for a teacher.
 */
export function resultOf(attempt: Attempt) {
  const { paper, handedIn } = attempt
  const judged = paper.questions.filter(isJudged).length
  const right = rightOf(attempt)
  const ratio = judged ? Math.round((right / judged) * 100) : 0
  return {
    id: attempt.id,
    score: (right * worth).toFixed(2),
    right_ratio: ratio,
    other_user_contrast: Math.round(ratio * 0.86),
    add_time: timeText(attempt.begun),
    created_at: timeText(attempt.begun),
    full_time: handedIn ? timeText(handedIn) : '',
    is_full_txt: handedIn ? '已交卷' : '未交卷',
    is_correct_txt: judged === paper.questions.length && handedIn ? '已批阅' : '待批阅',
  }
}

/** An attempt as the lists of papers tell of it. */
export const joinOf = (attempt: Attempt | undefined) =>
  attempt
    ? {
        id: attempt.id,
        exam_id: attempt.paper.id,
        auto_submit: attempt.paper.auto_submit ?? 1,
        created_at: timeText(attempt.begun),
        full_time: attempt.handedIn ? timeText(attempt.handedIn) : '',
        is_full_txt: attempt.handedIn ? '已交卷' : '未交卷',
      }
    : null

// Sets of levels

export const enrolmentIn = (c: Context, user: User, setId: string) =>
  book(c).enrolments.get(`${user.id} ${setId}`)
export function enrol(c: Context, user: User, setId: string) {
  const { enrolments } = book(c)
  const key = `${user.id} ${setId}`
  if (enrolments.has(key)) throw new Refusal('您已参加该习题组')
  // Numbered by how many enrolments there are, so the first is 800,001; removing entries would
  // make numbers repeat.
  const id = courseId(800_001 + enrolments.size)
  enrolments.set(key, id)
  return id
}
