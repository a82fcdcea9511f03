import { usePage, type Page } from '@/platform/pages'

export interface FirstPicture {
  fetchpriority?: 'high'
  loading?: 'lazy'
}

const begun = new WeakSet<Page>()

/** What the first picture block of a page gives its leading picture: it is fetched before everything else. */
export function useFirstPicture(): FirstPicture {
  const page = usePage()
  const isFirst = !begun.has(page)
  begun.add(page)
  return isFirst ? { fetchpriority: 'high' } : { loading: 'lazy' }
}
