// Start-up's own steps, which run without a page.
export { getLanguageConfig } from '@/app/launch/language'
export { getThirdPayIdentity } from '@/app/launch/settings'
export { $appShowIsResolve, $isResolve } from '@/app/launch/signals'
export { setGlobalStyle } from '@/app/launch/style'
export { getLanguage } from './language'
