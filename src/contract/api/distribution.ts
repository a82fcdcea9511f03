/*
 * Posts the caller's parameters to /mallapi/share.
 */
import { call } from '@/utils/api/shared'

export const shareBindRelationship = call('/mallapi/share', 'post')
