import type { Plugin } from 'postcss'

/** 750 rpx are as wide as the phone, whatever its width in px. */
export const withoutRpx = (value: string) =>
  value.replace(/(?<![\w.-])(-?\d*\.?\d+)rpx\b/g, (_, n: string) => `calc(${n} * var(--rpx))`)

export const rpxUnit = (): Plugin => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) declaration.value = withoutRpx(declaration.value)
  },
})
