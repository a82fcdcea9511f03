/*
 * Turns the sort that a user picks for a list of projects into the query fields that ask for it.
 */
import type { ProjectQuery } from '@/utils/api/project'

/** A list is sorted or narrowed to an industry, never both. */
export type ProjectChoice = Pick<ProjectQuery, 'industry_id' | 'sort' | 'orderBy'>

export const sorts = [
  { value: 0, text: '热度升序', sort: 'host', orderBy: 'asc' },
  { value: 1, text: '热度降序', sort: 'host', orderBy: 'desc' },
  { value: 2, text: '时间升序', sort: 'add_time', orderBy: 'asc' },
  { value: 3, text: '时间降序', sort: 'add_time', orderBy: 'desc' },
] as const

/**
 * `value` serves as an index, so each row of `sorts` must stand at the place its `value` names: 2
 * gives `add_time`, ascending.
 */
export const sortedBy = (value: number): ProjectChoice => {
  const { sort, orderBy } = sorts[value]!
  return { sort, orderBy }
}
