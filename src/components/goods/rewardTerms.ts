import { setStoreValue } from '@/app/store'
import { getPreConfig, inBackground } from '@/utils/api'

let known = false

/** Reads whether goods tell their buyer what they earn with them, and whether that is taken off the price. */
export async function readRewardTerms(): Promise<void> {
  const data = (await inBackground(() => getPreConfig()))?.data
  if (!data) return
  known = true
  setStoreValue('canShow', Boolean(data.canShow))
  setStoreValue('canDeduct', Boolean(data.canDeduct))
}

/** For pages that a link or a reload opens before home, which reads them on every visit. */
export const knowRewardTerms = async () => void (known || (await readRewardTerms()))
