/*
 * Posts to /mallapi/liveUsers with the quiet option on.
 */
import { call } from '@/utils/api/shared'

export const recordUserEnterliveRoom = call('/mallapi/liveUsers', 'post', { quiet: true })
