import type { ExamPaper } from '@/utils/api/exam'

/** How many attempts are left; below 0 where more were made than are allowed by now. */
export const attemptsLeft = ({ max_num, userJoinInfo }: ExamPaper) =>
  (Number(max_num) || 0) - (Number(userJoinInfo?.userJoinCount) || 0)

export const isUnderWay = ({ userJoinInfo }: ExamPaper) =>
  Object.keys(userJoinInfo?.lastUnderway ?? {}).length > 0
