/*
 * Binds the CreateContract operation by way of `unsigned`.
 */
import type { Params } from '@/utils/api/request'
import { unsigned } from '@/utils/api/signing'

export const createContract = unsigned<Params>('CreateContract')
