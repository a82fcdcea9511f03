/*
 * Finds a name for the store; an empty one falls through to the next source.
 */
import { settings } from '@/app/config'
import { getStorage } from '@/platform/storage'

export const getStoreName = () => settings.storeName || getStorage<string>('store_name') || 'Brantel服务'
