import type { Plugin } from 'postcss'

/** 750 rpx are as wide as the phone, whatever its width in px. */
export const withoutRpx = (value: string) =>
  value.replace(/(?<![\w.-])(-?\d*\.?\d+)rpx\b/g, (_, n: string) => `calc(${n} * var(--rpx))`)

/** As a property has it: on narrow phones the smallest letters would shrink below what can be read. */
export function lengthOf(property: string, value: string) {
  const length = withoutRpx(value)
  // A value is seen again after each change.
  return property === 'font-size' && length !== value
    ? length.replace(/^(.*?)( !important)?$/, 'max(10px, $1)$2')
    : length
}

export const rpxUnit = (): Plugin => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) declaration.value = lengthOf(declaration.prop, declaration.value)
  },
})
