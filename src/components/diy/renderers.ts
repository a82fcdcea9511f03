import { shallowReactive, type Component } from 'vue'
import { codeForTap } from '@/platform/lateCode'
import { whenLineReturns } from '@/platform/line'
import { renewIfLost } from '@/platform/renew'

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
/** The files that got lost, until they come. */
const lost = shallowReactive(new Set<string>())

const fileOf = (key: string) => (Object.hasOwn(renderers, key) ? renderers[key]! : '')
const loaderOf = (key: string) => files[`./blocks/${fileOf(key)}.vue`]

/** The component of a type key, once its code has come; the first look asks for it. */
export function blockOf(key: string): Component | undefined {
  const file = fileOf(key)
  if (!file) return
  if (!loaded[file]) fetchBlocks([key])
  return loaded[file]
}

/** Whether a block's code is still on its way. */
export const isAwaited = (key: string) =>
  Boolean(loaderOf(key)) && !loaded[fileOf(key)] && !lost.has(fileOf(key))

export const isLost = (key: string) => lost.has(fileOf(key))

function take(file: string, module: { default: Component }) {
  loaded[file] = module.default
  lost.delete(file)
}

/** Asks for the code of blocks that will be needed, until it comes. */
export function fetchBlocks(keys: string[]) {
  for (const key of keys) {
    const file = fileOf(key)
    const load = loaderOf(key)
    if (!load || asked.has(file)) continue
    asked.add(file)
    const fetch = () =>
      load().then(
        (module) => take(file, module),
        () => {
          lost.add(file)
          whenLineReturns(load, fetch)
          void renewIfLost()
        },
      )
    void fetch()
  }
}

/** The user asks for the blocks whose code got lost. */
export async function askForLost() {
  const all = [...lost]
  const modules = await codeForTap(() => Promise.all(all.map((file) => files[`./blocks/${file}.vue`]!())))
  all.forEach((file, index) => take(file, modules[index]!))
}
