import { isCode } from '@/common/isCode'
import { push } from '@/platform/pages'
import { attempt, type Id } from '@/utils/api'
import { getCourseOfGoods, type Course, type Figure } from '@/utils/api/course'

/** The first of several addresses in one text. */
export const firstPicture = (list: string | null | undefined) => (list ?? '').split(',')[0]!

/** An empty price is no price to pay; one that the server left out is not known to be none. */
export const isFree = (price: Figure | undefined) =>
  price !== undefined && price !== null && Number(price) === 0

/** The page of a course: held in person, a series, or in one piece. */
export function openCourse({ id, type, if_more }: Pick<Course, 'type' | 'if_more'> & { id: Id }) {
  if (isCode(type, 2))
    return attempt(push('/microClass/pages/offlineLession/offlineLessionDetail', { lession_id: id }))
  if (isCode(if_more, 1))
    return attempt(push('/microClass/pages/seriesCourseDetail/seriesCourseDetail', { id }))
  if (isCode(if_more, -1))
    return attempt(push('/microClass/pages/signalClassDetails/signalClassDetails', { id }))
  return undefined
}

/** The course that was bought, or that comes with what was; nothing when there is none any more. */
export async function courseIn({
  listOrderItem,
}: {
  listOrderItem?: { spuId: string }[] | null
}): Promise<Course | null> {
  for (const { spuId } of listOrderItem ?? []) {
    // A consultation, say, is no goods.
    if (!spuId) continue
    const { data } = await getCourseOfGoods({ merchant_id: spuId })
    if (data?.id) return data
  }
  return null
}
