/*
 * Covers a live broadcast from both sides: the host sets up, starts, pauses and ends it, while
 * viewers enter, send gifts and messages, and quit. Addresses under /live act on rooms and
 * broadcasts; those under /living serve reading alone.
 */
import { creating } from '@/utils/api/creating'
import { request } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

export const initLiveRoom = call('/socialhub/client/live/liveRoom/init', 'post')
export const startLive = call('/socialhub/client/live/start', 'post')
/**
 * Pausing, resuming and ending name the broadcast in the path and send no body, whereas startLive
 * takes parameters.
 */
export const pauseLive = (id: Id) => request(`/socialhub/client/live/${path(id)}/pause`, 'post')
export const resumeLive = (id: Id) => request(`/socialhub/client/live/${path(id)}/resume`, 'post')
export const endLive = (id: Id) => request(`/socialhub/client/live/${path(id)}/end`, 'post')
export const getLiveList = call('/socialhub/client/live/liveRoom/page', 'get')
export const getLiveDetail = call('/socialhub/client/live/liveRoom/detail', 'get')
export const joinLive = call('/socialhub/client/live/enter', 'post')
export const quitLive = call('/socialhub/client/live/quit', 'post')
export const getGift = call('/socialhub/client/liveGift/page', 'get')
export const sendGift = call('/socialhub/client/live/presentGift', 'post')
export const getRoomUser = call('/socialhub/client/liveUser/page', 'get')
export const modifyLiveRoom = call('/socialhub/client/live/liveRoom/modify', 'post')
export const sendMessage = call('/socialhub/client/liveDamaku/create', 'post')
export const getBehaviour = call('/socialhub/client/living/userLivingBehaviour', 'get')
export const getLiveDashboard = call('/socialhub/client/live/dashboard', 'get')
export const getLivingPage = call('/socialhub/client/living/page', 'get')
export const getLivingData = call('/socialhub/client/living/detail', 'get')
/**
 * The same address as getRoomUser; the two differ only in the mask option.
 */
export const getLivingUser = call('/socialhub/client/liveUser/page', 'get', { mask: true })
/**
 * An application to become a host, sent through `creating` under the name 'anchor'.
 */
export const applyAnchor = creating('anchor', call('/socialhub/client/specialUserApply/create', 'post'))
