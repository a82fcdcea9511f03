import { picture } from '../pictures.ts'
import { id } from './ids.ts'

/** The tenant that the sandbox plays: a small mall for the home in 广州. */
export const tenantName = '木棉里生活'

export const languages = [
  { lan: 'zh-CN', name: '简体中文', currency: '￥', isDefault: true },
  { lan: 'zh-HK', name: '繁體中文', currency: '￥', isDefault: false },
  { lan: 'en', name: 'English', currency: '￥', isDefault: false },
]

export const theme = {
  id: id('other', 1),
  themeColor: 'brown',
  backgroundColor: 'brown',
  themeColorValue: '#a5673f',
  activityColor: '#c04c34',
  firstColor: '#2b2622',
  secondColor: '#4a433d',
  thirdColor: '#675e56',
  backgroundColorValue: '#ffffff',
  tabbarColor: '#776d64',
  tabbarSelectedColor: '#a5673f',
  tabbarBackgroundColor: '#ffffff',
  tabbarBorderStyle: 'white',
}

/** By their keys; a module that needs a further one adds it here. */
export const settings: Record<string, Record<string, unknown>> = {
  'market.price.display': { value: 1 },
  'order.place': { allowOutOfStock: false, checkAddress: { enable: false } },
  'mall.kf': { type: 2 },
  'goods.list': { fastAddCart: true },
  'mall.user': { allowEmailAccount: true, loginTypes: ['code', 'password'], enableRegister: true },
  'mall.order': { contactAgent: false },
  'order.pay': { offlineNeedProof: true },
  craete_order_limit_amount: { value: 10 },
  'platform.live.room': { value: 0 },
  /** Whom new users of the pregnancy edition choose between. */
  gender: {
    genderWoman: picture('avatar', '木棉妈妈', { w: 480, h: 480 }),
    genderMan: picture('avatar', '父亲', { w: 480, h: 480 }),
  },
  'mall.invest': { showEntrance: true, enableWithdraw: true },
  rider: { domain: '/rider-service' },
  dis: {
    upgradeRule: {
      guides:
        '<p>满足下面任意一条，就可以申请成为店主：</p><ol><li>建一个 50 人以上的街坊微信群，上传群成员截图；</li><li>在商城的消费金额达到 6000 元。</li></ol><p>资料会在一个工作日内审核。</p>',
      growthTo: 6000,
      wxworkQr: '/sandbox/shopkeepers.svg',
    },
  },
}
