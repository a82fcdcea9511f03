/*
 * Calls for behaviour, friend applications and topics in the community service, with GET for
 * reading and POST for changes.
 */
import { creating } from '@/utils/api/creating'
import { call } from '@/utils/api/shared'

export const getUserDynamic = call('/socialhub/client/behaviour/page', 'get')
/**
 * Alone here in going through `creating`, under the name 'friend'.
 */
export const applyAddFirend = creating('friend', call('/socialhub/client/userFriendApply/apply', 'post'))
export const getApplyList = call('/socialhub/client/userFriendApply/page', 'get')
export const auditFriendApply = call('/socialhub/client/userFriendApply/audit', 'post')
export const getTopicDetail = call('/socialhub/client/topic/detail', 'get')
