import { shallowReactive, type Component } from 'vue'
import { renewDocument } from '@/platform/renew'

/** The file in blocks/ of each type key. Keys are compared exactly; one that isn't here takes no room. */
export const renderers: Record<string, string> = {
  Text: 'DiyText',
  Notice: 'DiyNotice',
  GraphicNav: 'DiyGraphicNav',
  ImageAds: 'DiyImgAds',
  Search: 'DiySearch',
  RichText: 'DiyRichText',
  HorzLine: 'DiyHorzLine',
  HorzBlank: 'DiyHorzBlank',
  GoodsList: 'DiyGoodsList',
  RubikCube: 'DiyRubikCube',
  Seckill: 'DivComponentSeckill',
  Bargain: 'DivComponentBargain',
  Pintuan: 'DivComponentGroupInfo',
  FloatBtn: 'DiyFloatBtn',
  FundPool: 'DiyFoundPool',
  ShopIntro: 'DiyShopIntroduction',
  STORELIST: 'DiyStoreList',
  Video: 'DiyVideo',
  VideoList: 'DiyVideoList',
  workorderGoods: 'DiyWorkOrderGoods',
  Article: 'DiyArticle',
  Audio: 'DiyAudio',
  ShopClerks: 'DiyShopClerks',
  TopCategory: 'DiyIndexPage',
  Custom: 'DiyForm',
  BottomNav: 'DiyBottomPageNav',
  UserInfo: 'DiyCenterUserinfo',
  DigitalAssets: 'DiyCenterDigitalassets',
  UserOrder: 'DiyCenterOrder',
  UserNavCard: 'DiyCenterNavcard',
  UserNavList: 'DiyCenterNav',
  UserPlusVip: 'DiyCenterPlusVip',
  CustomerService: 'DiyCustomService',
  topic: 'DiyTopic',
  master: 'DiyMaster',
  brand: 'DiyBrand',
  userNavNew: 'DiyCenterImageNav',
}

const files = import.meta.glob<{ default: Component }>('./blocks/*.vue')
const loaded = shallowReactive<Record<string, Component>>({})
const asked = new Set<string>()
const failed = shallowReactive(new Set<string>())

/** The component of a type key, once its code has come; the first look asks for it. */
export function blockOf(key: string): Component | undefined {
  const file = Object.hasOwn(renderers, key) ? renderers[key]! : undefined
  if (!file) return
  if (!loaded[file]) fetchBlocks([key])
  return loaded[file]
}

/** Whether a block's code is still on its way. */
export function isAwaited(key: string): boolean {
  const file = Object.hasOwn(renderers, key) ? renderers[key]! : ''
  return `./blocks/${file}.vue` in files && !loaded[file] && !failed.has(file)
}

/** Asks for the code of blocks that will be needed. A block whose code fails to come leaves a gap until the next look. */
export function fetchBlocks(keys: string[]) {
  for (const key of keys) {
    const file = renderers[key]
    const load = file && files[`./blocks/${file}.vue`]
    if (!load || asked.has(file)) continue
    asked.add(file)
    load().then(
      (module) => (loaded[file] = module.default),
      () => {
        asked.delete(file)
        failed.add(file)
        void renewDocument()
      },
    )
  }
}
