import { getStorage, setStorage } from '@/platform/storage'

export interface SearchedWord {
  name: string
}

const key = 'searchHistory'
const length = 10

/** What was searched for on this phone, the last one first. */
export const searchHistory = () => getStorage<SearchedWord[]>(key) || []

export const remember = (name: string) =>
  setStorage(key, [{ name }, ...searchHistory().filter((word) => word.name !== name)].slice(0, length))

export const forgetSearches = () => setStorage(key, [])
