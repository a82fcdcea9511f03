import { isCode } from '@/common/isCode'
import { listOf, type OrderItem } from '@/utils/api'

/** What the first lines of goods made to order show: the drawing of the whole, and the sticker on it. */
const shownDesigns = ['效果图', '贴纸']

/** The picture of a line, by its place in the order. */
export function linePicture(
  { subSpecInfo, picUrl }: Pick<OrderItem, 'subSpecInfo' | 'picUrl'>,
  index: number,
): string | null | undefined {
  const design = listOf(subSpecInfo).find(({ name }) => name === shownDesigns[index])
  if (isCode(design?.valueType, 1)) return String(design!.value ?? '') || picUrl
  if (isCode(design?.valueType, 3) && Array.isArray(design!.value))
    return String(design!.value[0] ?? '') || picUrl
  return picUrl
}
