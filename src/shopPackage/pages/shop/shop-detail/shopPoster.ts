/*
 * Turns a shop's record into the configuration of its poster: texts and picture go to
 * `signedPoster`, together with three lines for address, phone and favourites. Fields that are
 * missing become empty texts, and a missing count becomes 0.
 */
import { t } from '@/app/translator'
import { signedPoster } from '@/components/sharing/signedPoster'
import type { PosterConfig } from '@/platform/canvas'
import type { ShopRecord } from '@/utils/api'

export function shopPoster({
  name,
  imgUrl,
  address,
  phone,
  collectCount,
}: Partial<ShopRecord>): PosterConfig {
  // A string, because its length places the text below: "12345" has two digits beyond three, so x
  // is 540 - 32 = 508.
  const count = String(collectCount ?? 0)
  const look = { baseLine: 'middle', fontSize: 28, color: '#666666' } as const
  return signedPoster(
    {
      headline: t('shopDetail.recommendtoyou'),
      name: name ?? '',
      prompt: t('shopDetail.QRcode'),
      call: t('shopDetail.comebuy'),
      picture: imgUrl ?? '',
      left: 40,
    },
    [
      { ...look, x: 82, y: 900, text: address ?? '', width: 570, lineNum: 1 },
      // The favourites stand beside it.
      { ...look, x: 82, y: 950, text: phone ?? '', width: 420, lineNum: 1 },
      // More than three digits would reach into the frame.
      {
        ...look,
        x: 540 - 16 * Math.max(0, count.length - 3),
        y: 950,
        text: count + t('shopDetail.Peoplecollected'),
      },
    ],
  )
}
