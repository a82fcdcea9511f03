/*
 * Reads the points settings and records, places orders paid with points, and handles the daily
 * sign-in.
 */
import { request, type Params } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'
import { groupLeaderHeaders } from './shared'

export const pointsConfigGet = () => request('/mallapi/pointsconfig', 'get')
export const pointsDetailGet = (id: Id) => request(`/mallapi/pointsinfo/${path(id)}`, 'get', undefined, true)

/**
 * As with orderSub, the headers are read from storage at each call, so they follow the latest code
 * that was scanned.
 */
export const coinOrderInfo = (params?: Params) =>
  request('/mallapi/pointsorderinfo', 'post', params, true, groupLeaderHeaders())
export const rewardPoints = call('/mallapi/pointsrecord', 'post', { quiet: true })
export const signConfigPage = call('/mallapi/signconfig/page', 'get')
export const userSign = call('/mallapi/signrecord/user', 'post')
