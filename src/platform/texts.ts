import { shallowReactive } from 'vue'

/** The few words that the phone itself says. The application sets them when its language changes. */
export const texts = shallowReactive({
  confirm: '确定',
  cancel: '取消',
  back: '返回',
  home: '首页',
  retry: '重试',
  share: '分享',
  pageFailed: '页面出了点问题',
  pageNotLoaded: '页面没有加载成功，请检查网络',
  notLoaded: '没有加载成功，请检查网络后重试',
  startAgain: '重新打开应用后才能继续加载，部分未提交的内容可能会丢失',
  restart: '重新打开',
  takePhoto: '拍照',
  fromAlbum: '从相册选择',
  choose: '选择文件',
  wrongFile: '不支持该文件类型',
  scanHint: '将二维码放入框内，即可自动扫描',
  noCamera: '无法使用相机，可从相册选择二维码图片',
  noCode: '未识别到二维码',
  saveByMenu: '图片已准备好，请在分享菜单中选择“存储图像”',
  open: '打开',
  payment: '支付',
  paymentOpens: '将打开支付页面，付款后请回到这里',
  goPay: '去支付',
  havePaid: '是否已完成付款？',
  paid: '已完成',
  notPaid: '未完成',
  newVersion: '发现新版本，是否更新？',
  allowInBrowser: '请在浏览器的网站设置中允许该权限',
  switchLocationOn: '请在系统设置中打开定位服务',
})

export const setTexts = (changes: Partial<typeof texts>) => void Object.assign(texts, changes)

const tags: Record<string, string> = {
  portuguese: 'pt',
  spanish: 'es',
  russian: 'ru',
  hindi: 'hi',
  thai: 'th',
  arabic: 'ar',
}

/** Tells the phone the language of the texts, by which it reads them aloud and draws Chinese characters. */
export const setLanguage = (name: string) => void (document.documentElement.lang = tags[name] ?? name)
