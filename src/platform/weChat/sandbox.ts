/*
 * Answers what `WeChatBridge` asks from the user's choices in the phone's own dialogs, with fixed
 * sample values. `sandboxBridge` reads the cookie anew on each call, and index.ts turns to it only
 * when the window has no bridge of its own.
 */
import { showActionSheet, showModal } from '../dialogs'
import type { WeChatBridge } from '.'

const title = '模拟微信'

const addresses = [
  {
    userName: '陈小满',
    telNumber: '13800138000',
    provinceName: '广东省',
    cityName: '广州市',
    countyName: '荔湾区',
    detailInfo: '下九路99号上下九步行街',
  },
  {
    userName: '林小雨',
    telNumber: '13800139001',
    provinceName: '广东省',
    cityName: '深圳市',
    countyName: '福田区',
    detailInfo: '福华三路118号皇庭广场',
  },
]

const ownNumber = '13800138000'

/** Dialogs that stand in for WeChat. A mini program runs the same pages, so another window is one. */
const dialogs: WeChatBridge = {
  isInstalled: () => Promise.resolve(true),
  async launchMiniProgram({ path }) {
    const { confirm } = await showModal({ title, content: '打开商城的小程序？', confirmText: '打开' })
    // The page for food orders is the program's alone.
    const page = path.replace(/^\//, '').replace('orderPackage/apppay/', 'shopPackage/pages/pay/')
    // Declining is looked at first, so that no window opens then. A blocked window gives null and
    // fails likewise, which `launchMiniProgram` in index.ts turns into false.
    if (!confirm || !window.open(`${location.pathname}#/${page}`)) throw 'launch:fail cancel'
  },
  returnToApp() {
    // Browsers let a script close only certain windows, mainly those that a script opened:
    // `closed` tells whether it worked.
    close()
    return window.closed ? Promise.resolve() : Promise.reject('return:fail no app')
  },
  async phoneNumber() {
    const { confirm, content } = await showModal({
      title,
      content: '允许商城使用你的手机号？',
      editable: true,
      placeholder: ownNumber,
      cancelText: '拒绝',
      confirmText: '允许',
    })
    // A field left empty counts as the number in the placeholder. Base64 merely encodes it.
    return confirm ? { encryptedData: btoa(content.trim() || ownNumber), iv: 'sandbox' } : undefined
  },
  async savedAddress() {
    const items = addresses.map(
      ({ userName, cityName, detailInfo }) => `${userName} ${cityName}${detailInfo}`,
    )
    // The sheet's answer is used as an index, so the items must keep the order of `addresses`.
    return addresses[await showActionSheet({ title, items })]
  },
  async profile(purpose) {
    const { confirm } = await showModal({
      title,
      content: `允许商城使用你的昵称和头像？\n${purpose}`,
      cancelText: '拒绝',
      confirmText: '允许',
    })
    const userInfo = { nickName: '小满在微信', avatarUrl: '/sandbox/picture/avatar/weixin.svg', gender: 2 }
    return confirm ? { userInfo } : undefined
  },
  async shareToMoments(post) {
    const { confirm } = await showModal({
      title,
      content: `发表到朋友圈？\n${post.title}`,
      confirmText: '发表',
    })
    return confirm
  },
}

/** There for visitors whose cookie `sandbox` has the word `wechat`. */
export const sandboxBridge = () =>
  /(?:^|; )sandbox=[^;]*\.wechat\b/.test(document.cookie) ? dialogs : undefined
