import { getUser } from '@/app/session'
import { requestApiGet } from '@/common/util/distribution'

/** The user's balance in yuan; nothing for a guest, or when it can't be read, which has been said. */
export const readBalance = () =>
  new Promise<number | undefined>((resolve) => {
    const { id } = getUser()
    if (!id) return resolve(undefined)
    requestApiGet<{ current?: number | string | null } | null>(
      `/${encodeURIComponent(id)}/yue/summary`,
      (summary) => resolve(Number(summary?.current) || 0),
      () => resolve(undefined),
    )
  })
