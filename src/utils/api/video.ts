// Video library and live rooms.
import { request, type ApiPage } from './request'
import { call, path, type Id } from './shared'

// Records

export interface VideoRecord {
  id: string
  title?: string | null
  /** The cover. */
  images?: string | null
  readings?: number | null
  likes?: number | null
}

// Calls

export const getHotVideoInfo = <T = unknown>() => request<T>('/mallapi/videoInfo/hot', 'get', undefined, true)
export const getByVideoGroup = <T = unknown>() =>
  request<T>('/mallapi/videoInfo/getByVideoGroup', 'get', undefined, true)
export const getVideoInfoList = call('/mallapi/videoInfo/list', 'get', true)
export const getVideoInfoDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/videoInfo/${path(id)}`, 'get', undefined, true)
export const getVideoList = call<Partial<ApiPage<VideoRecord>>>('/mallapi/videoInfo/list', 'get')
export const getVideoLikesStatus = call('/mallapi/videoLikes/status', 'get', true)
export const videoLikesHandle = call('/mallapi/videoLikes/likes', 'get', true)
export const getVideoComment = call('/mallapi/videoRemark/getRemarks', 'get', true)
export const addVideoComment = call('/mallapi/videoRemark', 'post', true)
export const liveRoomInfoList = call('/mallapi/wxmalive/roominfo/list', 'get', true)
export const recordUserEnterliveRoom = call('/mallapi/liveUsers', 'post', false, {}, false)
