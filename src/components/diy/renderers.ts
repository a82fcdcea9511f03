import { shallowReactive, type Component } from 'vue'
import { renewDocument } from '@/platform/renew'
import type { PagePlace } from './place'

/** What the dispatcher can hand on to a block beside its own settings. */
export interface BlockProps {
  siteId: number | string
  batch: boolean
  userCard: Record<string, unknown>
  couponList: unknown[]
  userInfo: Record<string, unknown> | undefined
  userInfo_com: Record<string, unknown> | undefined
  city: string | undefined
  indexAddress: PagePlace
  name: string
  global: Record<string, unknown>
  pageHeight: number | string
  topbarHeight: number | string
  bottomHeight: number | string
  scrollHeight: string
  bgUrl: string | undefined
  lowerCount: number | string
  isBottom: boolean
  tabIndex: number
  refreshData: boolean
}

type BlockProp = keyof BlockProps

interface Renderer {
  /** The file in blocks/. */
  file: string
  /** The property that takes the component's settings. */
  settings?: 'values' | 'nav_top_value'
  takes: BlockProp[]
}

const block = (file: string, takes: BlockProp[] = [], settings?: Renderer['settings']): Renderer => ({
  file,
  takes,
  settings,
})

const promotion: BlockProp[] = ['siteId', 'name', 'global']
const person: BlockProp[] = ['userInfo_com']

/** Type keys are compared exactly. A key that isn't here takes no room. */
export const renderers: Record<string, Renderer> = {
  Text: block('DiyText', ['siteId']),
  Notice: block('DiyNotice', ['siteId']),
  GraphicNav: block('DiyGraphicNav', ['siteId']),
  ImageAds: block('DiyImgAds', ['siteId']),
  Search: block('DiySearch', [
    'batch',
    'userCard',
    'couponList',
    'userInfo',
    'siteId',
    'city',
    'indexAddress',
  ]),
  RichText: block('DiyRichText'),
  HorzLine: block('DiyHorzLine'),
  HorzBlank: block('DiyHorzBlank'),
  GoodsList: block('DiyGoodsList', ['batch', 'siteId', 'name', 'global']),
  RubikCube: block('DiyRubikCube', ['siteId']),
  Seckill: block('DivComponentSeckill', promotion),
  Bargain: block('DivComponentBargain', promotion),
  Pintuan: block('DivComponentGroupInfo', promotion),
  FloatBtn: block('DiyFloatBtn', ['siteId', 'pageHeight', 'topbarHeight']),
  FundPool: block('DiyFoundPool'),
  ShopIntro: block('DiyShopIntroduction', ['siteId']),
  STORELIST: block('DiyStoreList', ['siteId', 'indexAddress', 'lowerCount', 'isBottom']),
  Video: block('DiyVideo'),
  VideoList: block('DiyVideoList', ['global']),
  workorderGoods: block('DiyWorkOrderGoods', ['global']),
  Article: block('DiyArticle'),
  Audio: block('DiyAudio'),
  ShopClerks: block('DiyShopClerks', ['indexAddress', 'lowerCount', 'isBottom']),
  TopCategory: block(
    'DiyIndexPage',
    ['bgUrl', 'scrollHeight', 'pageHeight', 'topbarHeight', 'bottomHeight'],
    'nav_top_value',
  ),
  Custom: block('DiyForm', ['siteId'], 'values'),
  BottomNav: block('DiyBottomPageNav', ['tabIndex']),
  UserInfo: block('DiyCenterUserinfo', person),
  DigitalAssets: block('DiyCenterDigitalassets', person),
  UserOrder: block('DiyCenterOrder', ['userInfo_com', 'refreshData']),
  UserNavCard: block('DiyCenterNavcard', person),
  UserNavList: block('DiyCenterNav', person),
  UserPlusVip: block('DiyCenterPlusVip', person),
  CustomerService: block('DiyCustomService'),
  topic: block('DiyTopic'),
  master: block('DiyMaster'),
  brand: block('DiyBrand'),
  userNavNew: block('DiyCenterImageNav', person),
}

const files = import.meta.glob<{ default: Component }>('./blocks/*.vue')
const loaded = shallowReactive<Record<string, Component>>({})
const asked = new Set<string>()
const failed = shallowReactive(new Set<string>())

/** The component of a type key, once its code has come; the first look asks for it. */
export function blockOf(key: string): Component | undefined {
  const file = Object.hasOwn(renderers, key) ? renderers[key]!.file : undefined
  if (!file) return
  if (!loaded[file]) fetchBlocks([key])
  return loaded[file]
}

/** Whether a block's code is still on its way. */
export function isAwaited(key: string): boolean {
  const file = Object.hasOwn(renderers, key) ? renderers[key]!.file : ''
  return `./blocks/${file}.vue` in files && !loaded[file] && !failed.has(file)
}

/** Asks for the code of blocks that will be needed. A block whose code fails to come leaves a gap until the next look. */
export function fetchBlocks(keys: string[]) {
  for (const key of keys) {
    const file = renderers[key]?.file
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
