import { rpx } from '@/platform/device'

type Length = number | string | null | undefined

const plain = (length: Length, otherwise: number) => Number(length) || otherwise

/** A decoration setting that is drawn in px. */
export const px = (length: Length, otherwise = 0) => `${plain(length, otherwise)}px`

/** A decoration setting in px of a screen 375 px wide; it grows with the screen. */
export const scaled = (length: Length, otherwise = 0) => rpx(2 * plain(length, otherwise))

/** The same two for a setting that may be missing: then the content decides. */
export const pxIfSet = (length: Length) => (Number(length) ? px(length) : undefined)
export const scaledIfSet = (length: Length) => (Number(length) ? scaled(length) : undefined)
