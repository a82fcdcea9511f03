/*
 * Keeps reminders as joined keys in one set, which setReminder adds to or deletes from and
 * isReminded looks up; repeating a call changes nothing.
 */
import type { Context } from 'hono'
import { userOf } from './session.ts'
import { part } from './world.ts'

/** Who wants to be told when an activity begins to sell goods. */
const reminders = part(() => new Set<string>())

/**
 * Without a user the first part is empty: ",a,b" for activity a and goods b.
 */
const key = (c: Context, activityId: string, spuId: string) => [userOf(c)?.id, activityId, spuId].join()

export const isReminded = (c: Context, activityId = '', spuId = '') =>
  reminders(c).has(key(c, activityId, spuId))

export function setReminder(
  c: Context,
  { activityId = '', spuId = '' }: Record<string, string>,
  on: boolean,
) {
  const wanted = reminders(c)
  if (on) wanted.add(key(c, activityId, spuId))
  else wanted.delete(key(c, activityId, spuId))
}
