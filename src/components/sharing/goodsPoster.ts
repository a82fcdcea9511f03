import { globalData } from '@/app/globalData'
import type { PosterConfig } from '@/platform/canvas'
import { signedPoster } from './signedPoster'

/** What the poster of a goods item says, whatever it is sold as. */
export interface GoodsPoster {
  headline: string
  name: string
  /** The label before the price. */
  priceLabel: string
  price: number | string
  /** Beside the price: what is sold, or the price without the promotion. */
  side: string
  sellPoint: string
  /** How the code is read, and why. */
  prompt: string
  call: string
  picture: string
}

/** The poster of goods and their promotions. */
export function goodsPoster(said: GoodsPoster): PosterConfig {
  const [red, grey] = ['#ec1731', '#929292']
  return signedPoster(said, [
    {
      x: 59,
      y: 895,
      baseLine: 'middle',
      text: [
        { text: said.priceLabel, fontSize: 28, color: red },
        { text: `${globalData.currencySymbol}${said.price}`, fontSize: 36, color: red, marginLeft: 30 },
      ],
    },
    { x: 522, y: 895, baseLine: 'middle', text: said.side, fontSize: 28, color: grey },
    {
      x: 59,
      y: 945,
      baseLine: 'middle',
      text: [{ text: said.sellPoint, fontSize: 28, color: grey, width: 570, lineNum: 1 }],
    },
  ])
}
