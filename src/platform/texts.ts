import { shallowReactive } from 'vue'

/** The few words that the phone itself says. The application sets them when its language changes. */
export const texts = shallowReactive({
  confirm: '确定',
  cancel: '取消',
  back: '返回',
  home: '首页',
  retry: '重试',
  pageFailed: '页面出了点问题',
  pageNotLoaded: '页面没有加载成功，请检查网络',
})

export const setTexts = (changes: Partial<typeof texts>) => void Object.assign(texts, changes)
