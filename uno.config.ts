/*
 * Sets up the utility classes: theme colours resolve to CSS variables at run time, shortcuts
 * bundle utilities, and each generated declaration then passes through postprocess, which hands
 * rpx lengths to lengthOf. Utilities are scoped under .phone, which raises their specificity.
 */
import { defineConfig, presetWind3 } from 'unocss'
import { lengthOf } from './build/rpx.ts'

export default defineConfig({
  presets: [presetWind3({ important: '.phone', preflight: 'on-demand' })],
  theme: {
    colors: {
      theme: 'var(--theme-color)',
      'theme-ink': 'var(--theme-ink)',
      ink: 'var(--ink)',
      soft: 'var(--ink-soft)',
      faint: 'var(--ink-faint)',
      line: 'var(--line)',
      page: 'var(--page)',
    },
  },
  // The names of the servers' themes, which look/colors.css gives their colours.
  blocklist: [
    /^(bg|text)-(red|orange|yellow|olive|green|cyan|blue|purple|mauve|pink|brown|gr[ae]y|scarlet)$/,
  ],
  shortcuts: {
    card: 'bg-white rounded-16rpx p-24rpx',
    'row-between': 'flex items-center justify-between',
    'center-all': 'flex items-center justify-center',
    'one-line': 'truncate',
    'two-lines': 'line-clamp-2',
    'long-field': 'block w-full border-0 rounded-12rpx bg-page p-20rpx text-28rpx resize-none',
    'search-way':
      'flex items-center gap-12rpx min-h-44px px-28rpx border-0 rounded-22px bg-white text-28rpx text-faint text-left',
  },
  postprocess(util) {
    for (const entry of util.entries) {
      // Entries are property and value pairs, changed in place: p-24rpx arrives as padding and
      // 24rpx. Values can be numbers, so the type check must precede includes.
      if (typeof entry[1] === 'string' && entry[1].includes('rpx')) entry[1] = lengthOf(entry[0], entry[1])
    }
  },
})
