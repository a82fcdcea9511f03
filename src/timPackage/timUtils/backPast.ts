import { back, pageStack, relaunch, type QueryValues } from '@/platform/pages'
import { attempt } from '@/utils/api'

/** Back past the page and those that led to it. After a reload fewer lie beneath: then `route` stands alone. */
export const backPast = (steps: number, route: string, query: QueryValues = {}) =>
  attempt<unknown>(pageStack().length > steps ? back(steps) : relaunch(route, query))
