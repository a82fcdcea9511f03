import { usePage } from '@/platform/pages'

/**
 * For a page that says a word and then goes. `leave` runs after `ms`, unless the user has left the page by then.
 */
export function useLeaveLater() {
  const page = usePage()
  return async (ms: number, leave: () => Promise<unknown>) => {
    await new Promise((resolve) => setTimeout(resolve, ms))
    if (usePage() === page) await leave()
  }
}
