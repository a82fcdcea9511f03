// Video library and live rooms.
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, changingGet, path, type Id } from './shared'
import { creating } from './creating'

// Records

export interface VideoRecord {
  id: string
  title?: string | null
  /** Pictures with "," between them; the first is the cover. */
  images?: string | null
  url?: string | null
  /** Who uploaded it; nobody for the platform's own. */
  author?: string | null
  readings?: number | null
  likes?: number | null
  summary?: string | null
}

export interface VideoGroup {
  videoGroup: string
  videoInfoList?: VideoRecord[] | null
}

/** A viewer's word on a video, with the answers to it. */
export interface VideoComment {
  id: string
  headimgUrl?: string | null
  nickName?: string | null
  remarkTime?: string | null
  remark?: string | null
  videoRemarks?: { nickName?: string | null; remark?: string | null }[] | null
}

export interface LiveRoomRecord {
  roomId: number | string
  name?: string | null
  anchorName?: string | null
  anchorImg?: string | null
  /** The cover. */
  feedsImg?: string | null
  /** 101 on air, up to 107. */
  liveStatus?: number | string | null
}

// Calls

export const getHotVideoInfo = call<Params, VideoRecord[] | null>('/mallapi/videoInfo/hot', 'get', {
  mask: true,
})
export const getByVideoGroup = call<Params, VideoGroup[] | null>(
  '/mallapi/videoInfo/getByVideoGroup',
  'get',
  { mask: true },
)
export const getVideoInfoList = call<PageQuery & { title: string }, Partial<ApiPage<VideoRecord>>>(
  '/mallapi/videoInfo/list',
  'get',
  { mask: true },
)
export const getVideoInfoDetail = (id: Id) =>
  request<VideoRecord | null>(`/mallapi/videoInfo/${path(id)}`, 'get', undefined, true)
export const getVideoList = call<{ videoGroupId: string }, Partial<ApiPage<VideoRecord>>>(
  '/mallapi/videoInfo/list',
  'get',
)
/** 1: the user likes the video. */
export const getVideoLikesStatus = call<{ userId: string; videoId: string }, number | string | null>(
  '/mallapi/videoLikes/status',
  'get',
  { mask: true },
)
/** Gives the user's like, or takes it back. */
export const videoLikesHandle = changingGet<{ userId: string; videoId: string }>(
  '/mallapi/videoLikes/likes',
  { mask: true },
)
export const getVideoComment = call<{ videoId: string }, VideoComment[] | null>(
  '/mallapi/videoRemark/getRemarks',
  'get',
  { mask: true },
)
/** `level` 0 with the video's id, or 1 with the id of the comment that is answered. */
export const addVideoComment = creating(
  'video comment',
  call<{ level: number; relationId: string; remark: string }>('/mallapi/videoRemark', 'post', { mask: true }),
)
export const liveRoomInfoList = call<Params, LiveRoomRecord[] | null>(
  '/mallapi/wxmalive/roominfo/list',
  'get',
  { mask: true },
)
