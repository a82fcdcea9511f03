import { log } from '@/platform/log'
import {
  clearStorage as clear,
  getStorage as read,
  removeStorage as remove,
  setStorage as write,
} from '@/platform/storage'

/** Storage fails when it is full or switched off; the callers carry on without it. */
const quietly = <T>(work: () => T): T | undefined => {
  try {
    return work()
  } catch (error) {
    log.warn('storage', error)
  }
}

export const saveStorageSync = (key: string, value: unknown) => quietly(() => write(key, value))

/** The empty text for a key that was never written, nothing when it can't be read. */
export const getStorageSync = <T = unknown>(key: string): T | '' | undefined => quietly(() => read<T>(key))

export const removeStorageSync = (key: string) => quietly(() => remove(key))

export const clearStorageSync = () => quietly(clear)

// The same for callers that don't wait.

export const saveStorage = (key: string, value: unknown): Promise<void> => {
  saveStorageSync(key, value)
  return Promise.resolve()
}

/** Calls back later with the value, or never when there is none. */
export const getStorage = <T = unknown>(key: string, callback: (value: T) => void) => {
  setTimeout(() => {
    const value = getStorageSync<T>(key)
    if (value !== undefined && value !== '') callback(value)
  })
}

export const removeStorage = removeStorageSync
export const clearStorage = clearStorageSync
