/*
 * Fetches the messaging configuration, and the messages of one user within a period.
 */
import { request } from '@/utils/api/request'
import { call, path, type Id } from '@/utils/api/shared'

export const getJiguangConfig = call('/mallapi/jiguang/config', 'get')
/**
 * Both times go into the address as the caller gives them, so their format is the caller's
 * concern.
 */
export const getJiguangMessages = ({
  userName,
  beginTime,
  endTime,
}: {
  userName: Id
  beginTime: Id
  endTime: Id
}) =>
  request(
    `/mallapi/jiguang/messages?userName=${path(userName)}&beginTime=${path(beginTime)}&endTime=${path(endTime)}`,
    'get',
  )
