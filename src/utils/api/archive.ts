// Archives of pregnancies and children, and the tutors who look after them.
import { operation } from './operation'
import { creating } from './creating'

// Records

/** An archive in the list of its user's. */
export interface FamilyArchive {
  id: string | number
  /** 1 preparing, 2 pregnant, 3 the child is born. */
  status?: number | string
  /** 1: home follows it. */
  is_default?: number | string
  avatar?: string | null
  nick_name?: string | null
  phone?: string | null
  /** The child's name. */
  introduction?: string | null
}

/** All that is known of one archive. */
export interface ArchiveDetail extends Omit<FamilyArchive, 'id' | 'is_default'> {
  id?: FamilyArchive['id']
  /** In place of `status` from older servers; only 1 counts. */
  type?: number | string
  /** The page of somebody who is preparing; otherwise the current week names it. */
  week_info_id?: string | number
  week_array?: { current?: number | string; week_info_id?: string | number }[] | null
  /** Days. */
  period?: number | string | null
  cycle?: number | string | null
  childbirth_date?: string | null
  /** 1 a boy, 2 a girl. */
  gender?: number | string | null
  birthday?: string | null
  /** Kilograms and centimetres at birth. */
  weight?: number | string | null
  height?: number | string | null
}

export interface Tutor {
  user_id?: string | number
  name?: string
  pic_url?: string
}

// Calls

type ArchivePage = { list?: FamilyArchive[] | null; count?: number | string } | null

/** The archive that home follows. */
export const getDefaultArchive = operation<{ page: number; limit: number; is_default: 1 }, ArchivePage>(
  'pellow',
  'User.getUserInfoExtend',
  { method: 'GET', user: true, mask: false },
)
export const getArchiveOfHome = operation<{ id: string | number }, ArchiveDetail | null>(
  'pellow',
  'Archive.getArchiveInfo',
  { method: 'GET', mask: false },
)
/** The user's archives. */
export const getFamilyArchives = operation<{ page: number; limit: number }, ArchivePage>(
  'pellow',
  'User.getUserInfoExtend',
  { user: true },
)
export const getFamilyArchive = operation<{ id: string | number }, ArchiveDetail | null>(
  'pellow',
  'Archive.getArchiveInfo',
)
/** Makes an archive, or with its `id` changes one. */
export const saveFamilyArchive = creating(
  'family archive',
  operation<
    { id?: string | number; status: number; is_default?: number | string },
    { user_extend_id?: string | number } | null
  >('pellow', 'User.userInfoExtend', { user: true }),
)
export const deleteFamilyArchive = operation<{ id: string | number }>('pellow', 'Archive.delArchiveInfo', {
  user: true,
})
/** `type` 1: of somebody who is preparing. 2: of a pregnancy. */
export const saveMotherInfo = operation<
  { user_extend_id: string | number } & (
    { type: 1; period: string; cycle: string } | { type: 2; childbirth_date: string; pregnancy_date: string }
  )
>('pellow', 'Archive.handleMotherInfo', { user: true })
export const saveBabyInfo = operation<{
  user_extend_id: string | number
  introduction: string
  gender: number
  birthday: string
  weight: string
  height: string
  child_portrait: string
}>('pellow', 'Archive.handleBabyInfo', { user: true })

export const findNearestTutor = operation<{ lat: number; lng: number }, Tutor | null>(
  'tutor',
  'OrderMatching.worker_MatchingWorker',
  { method: 'GET', user: true },
)
export const joinTutor = operation<{ worker_id: string }>('tutor', 'OrderMatching.worker_UserJoinWorker', {
  method: 'GET',
  user: true,
})
