/*
 * Has the page share a material, or the store, to a chat and to moments alike.
 */
import { onShare, onShareToMoments } from '@/common/js/share'
import { usePageShare } from '@/components/sharing/useChatShare'
import type { Material } from '@/utils/api'
import { img } from '@/utils/links'

export const materialPage = '/assetPackage/pages/materialStore/materialDetails'

/** Whoever gets the link sees the material; without one, the page shares the store. */
export function useMaterialShare(shared: () => Material | null | undefined) {
  // Both handlers get this function rather than its result, so `shared` is read at each call and
  // may still give nothing during setup.
  const payload = () => {
    const { dynamic_id, title, imgs } = shared() ?? {}
    return {
      title: title || '素材库',
      path: dynamic_id
        ? `${materialPage}?dynamic_id=${encodeURIComponent(dynamic_id)}`
        : '/assetPackage/pages/materialStore/materialStore',
      imageUrl: img(imgs?.[0]),
    }
  }
  onShare(payload)
  onShareToMoments(payload)
  return usePageShare()
}
