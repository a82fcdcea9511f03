// Archives of pregnancies and children, and the tutors who look after them.
import { operation } from './operation'

// Records

export interface FamilyArchive {
  /** 1: `week_info_id` names the archive's page; otherwise the current week does. */
  type?: number | string
  week_info_id?: string | number
  week_array?: { current?: number | string; week_info_id?: string | number }[] | null
  status?: number
  introduction?: string
}

export interface Tutor {
  user_id?: string | number
  name?: string
  pic_url?: string
}

// Calls

/** The user's archives, or with `is_default` 1 the one that home follows. */
export const getFamilyArchives = operation<
  { page: number; limit: number; is_default?: number },
  { list?: { id: string | number }[] | null; count?: number | string } | null
>('pellow', 'User.getUserInfoExtend', { method: 'GET', user: true, mask: false })
export const getFamilyArchive = operation<{ id: string | number }, FamilyArchive | null>(
  'pellow',
  'Archive.getArchiveInfo',
  { method: 'GET', mask: false },
)

export const findNearestTutor = operation<{ lat: number; lng: number }, Tutor | null>(
  'tutor',
  'OrderMatching.worker_MatchingWorker',
  { method: 'GET', user: true },
)
export const joinTutor = operation<{ worker_id: string }>('tutor', 'OrderMatching.worker_UserJoinWorker', {
  method: 'GET',
  user: true,
})
