// Community: who its users are, what they tell of themselves, whom they follow.
import { listOf } from '@/common/parsed'
import type { CommUser } from './community'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, path, type Id } from './shared'
import { creating } from './creating'

// Records

export interface CommUserRegion {
  /**
   * Codes and names go in pairs over three levels. All six are required here, but the profile
   * takes them as `Partial`, so a city may come without its district.
   */
  provinceCode: string
  provinceName: string
  cityCode: string
  cityName: string
  districtCode: string
  districtName: string
}

/** An industry with a part of it, which may be missing. */
export interface Guild {
  guildPid: string
  guildPname: string
  guildId: string
  guildName: string
}

/**
 * The `id` belongs to a stored entry; `setCommUserIndustry` sends the four guild fields without
 * one.
 */
export interface CommUserGuild extends Guild {
  id: string
}

/** Dates are months, told by their first day; no end means "until now". */
interface Period {
  /**
   * March 2020 is told as 1 March 2020, so the day must not be shown as if somebody had entered
   * it.
   */
  bgDate?: string | null
  endDate?: string | null
}

/**
 * `Partial<Guild>` lets a job stand without an industry; only `id` is certain.
 */
export interface CommUserEmployed extends Partial<Guild>, Period {
  id: string
  companyVal?: string | null
  branchVal?: string | null
  positionVal?: string | null
  /** What the work is about. */
  userMsg?: string | null
}

export interface CommUserEducation extends Period {
  id: string
  schoolId?: string | null
  schoolName?: string | null
  /**
   * May come as a number or as text, so bring both sides to one type before comparing: 1 === '1'
   * is false.
   */
  teachingType?: number | string | null
  academicDegree?: number | string | null
  majorName?: string | null
}

interface Label {
  labelVal?: string | null
}

/**
 * Only `cuid` is sure to be there. `community.ts` uses this type for its sync call while this
 * module uses its `CommUser`; both imports are type-only, so no cycle exists at run time.
 */
export interface CommUserProfile extends CommUser {
  /** "1" for a man. */
  gender?: string | number | null
  phone?: string | null
  realName?: string | null
  identityNo?: string | null
  birthday?: string | null
  introduction?: string | null
  nowCity?: Partial<CommUserRegion> | null
  homeCity?: Partial<CommUserRegion> | null
  fansCount?: number | null
  dynamicCount?: number | null
  dynamicPraiseCount?: number | null
  /** What others say of them. */
  impressionLabelList?: Label[] | null
  /** Their interests, spelled so by the server. */
  usreLabelList?: Label[] | null
  guildList?: CommUserGuild[] | null
  employedList?: CommUserEmployed[] | null
  educationList?: CommUserEducation[] | null
}

/** Somebody in a list. What the inner record says comes first. */
export interface FollowRecord extends CommUser {
  id?: string
  introduce?: string | null
  /**
   * Each field may be missing by itself, and the outer one then stands in: an inner nickname "B"
   * beside an outer "A" with an avatar gives "B" with the outer avatar.
   */
  commUser?: (Partial<CommUser> & { introduce?: string | null }) | null
}

/**
 * The tree has two levels: a child has no children of its own.
 */
export interface IndustryNode {
  id: string
  name: string
  children?: { id: string; name: string }[] | null
}

export interface SchoolRecord {
  id: string
  name: string
}

export interface ImageStoreEntry {
  id: string
  createdAt?: string | null
  /** Addresses, or one text that joins them by ",". */
  imageUrl?: string | string[] | null
}

// Calls

export const getCommUser = (cuid: Id) =>
  request<CommUserProfile | null>(`/socialhub/client/commUser/info/${path(cuid)}`, 'get')
/**
 * The answer is a page even for a single phone number, so look into its records and allow for
 * null.
 */
export const findCommUser = call<{ phone: string }, ApiPage<FollowRecord> | null>(
  '/socialhub/client/commUser/page',
  'get',
)
/**
 * `Partial` lets a caller send just the fields that change.
 */
export const commUserModify = call<Partial<CommUserProfile>>('/socialhub/client/commUser/modify', 'post')

export const getUserFans = call<PageQuery & { cuid: string }, ApiPage<FollowRecord> | null>(
  '/socialhub/client/behaviour/fansList',
  'get',
)
export const behaviourIdolList = call<
  PageQuery & { fills: string; cuid?: string },
  ApiPage<FollowRecord> | null
>('/socialhub/client/behaviour/idolList', 'get')

/** Says something of another user. */
export const createUserLabel = creating(
  'impression',
  call<{ cuid?: string; otherCuid: string; type: number; labelVal: string }>(
    '/socialhub/client/commUser/createUserLabel',
    'post',
  ),
)

export const getIndustryList = call<Params, IndustryNode[] | null>('/socialhub/client/industry/all', 'get')
export const setCommUserIndustry = creating(
  'industry',
  call<{ cuid?: string; guildPid: string; guildPname: string; guildId: string; guildName: string }>(
    '/socialhub/client/userGuild/create',
    'post',
  ),
)
/**
 * The id travels in the address and no body is sent, as with the other deletions below.
 */
export const deleteCommUserIndustry = (id: Id) =>
  request(`/socialhub/client/userGuild/delete/${path(id)}`, 'post')

export const getCommUserEducation = call<Params, ApiPage<CommUserEducation> | null>(
  '/socialhub/client/userEducation/page',
  'get',
)
/**
 * `call` is given no types here, so the compiler does not hold the body against
 * `CommUserEducation`.
 */
export const setCommUserEducation = creating(
  'education',
  call('/socialhub/client/userEducation/create', 'post'),
)
/**
 * The address bears no id, unlike that of a deletion, so the body has to say which entry changes.
 */
export const modifyCommUserEducation = call('/socialhub/client/userEducation/modify', 'post')
export const deleteCommUserEducation = (id: Id) =>
  request(`/socialhub/client/userEducation/delete/${path(id)}`, 'post')

export const getCommUserOccupation = call<Params, ApiPage<CommUserEmployed> | null>(
  '/socialhub/client/userEmployed/page',
  'get',
)
export const setCommUserOccupation = creating(
  'occupation',
  call('/socialhub/client/userEmployed/create', 'post'),
)
/**
 * As with education, the entry has to be named in the body.
 */
export const modifyCommUserOccupation = call('/socialhub/client/userEmployed/modify', 'post')
export const deleteCommUserOccupation = (id: Id) =>
  request(`/socialhub/client/userEmployed/delete/${path(id)}`, 'post')

/** The user's own. The first record holds the entries. */
export const getCommUserAlbum = call<
  PageQuery,
  ApiPage<{ imageStoreList?: ImageStoreEntry[] | null }> | null
>('/socialhub/client/userImageStore/page', 'get')
/**
 * `imageUrl` is one text here, although an entry that is read back may hold a list.
 */
export const saveImageToAlbum = creating(
  'album',
  call<{ cuid?: string; isShow: number; type: number; imageUrl: string }>(
    '/socialhub/client/userImageStore/create',
    'post',
  ),
)
/**
 * Takes the `id` of an `ImageStoreEntry`; the record around the entries declares none.
 */
export const deleteImageToAlbum = (id: Id) =>
  request(`/socialhub/client/userImageStore/delete/${path(id)}`, 'post')

/**
 * Paged by `page` and `limit`, where `getShoolLIst` takes `current` and `size` from its callers
 * and translates them.
 */
export const getSchoolPage = call<
  { page: number; limit: number; keyword: string | null },
  ApiPage<SchoolRecord>
>('/socialhub/client/school/page', 'get')

/** Schools by name, as a plain list. */
export const getShoolLIst = async ({
  name,
  current,
  size,
}: {
  name?: string
  current: number
  size: number
}) => {
  // A missing or empty name becomes a null keyword. A failed request is not caught here, so the
  // caller gets the rejection.
  const reply = await getSchoolPage({
    page: current,
    limit: size,
    keyword: name || null,
  })
  // Copies the reply and puts the records in place of the page: `{ records: ['A'] }` becomes
  // `['A']`. Whatever else the page held, such as a total, is lost to the caller. The `?.` covers
  // a reply without data.
  return { ...reply, data: listOf(reply.data?.records) }
}
