import { pageQuery } from '@/platform/pages'
import type { ActivityRecord } from '@/utils/api'

/** The activity that a list has handed to this page; nothing when the address was cut short on its way. */
export function useHandedActivity(): ActivityRecord | undefined {
  try {
    const activity = JSON.parse(pageQuery<{ data: string }>().data ?? '') as ActivityRecord | null
    return activity?.id ? activity : undefined
  } catch {
    return undefined
  }
}
