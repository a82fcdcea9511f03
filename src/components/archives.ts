import { isCode } from '@/common/isCode'
import { listOf } from '@/utils/api'
import type { ArchiveDetail } from '@/utils/api/archive'

/** The micro page of an archive's present week, or of somebody who is preparing; empty when the archive names none. */
export function weekPageOf({ status, type, week_info_id, week_array }: ArchiveDetail): string {
  const weeks = listOf(week_array)
  const week = weeks.find(({ current }) => isCode(current, 1)) ?? weeks[0]
  return String((isCode(status ?? type, 1) ? week_info_id : week?.week_info_id) ?? '')
}

/** What home's header says of an archive. */
export const archiveWord = ({ status, introduction }: Pick<ArchiveDetail, 'status' | 'introduction'>) =>
  ({ 1: '备孕中', 2: '怀孕中', 3: introduction })[Number(status)] ?? ''
