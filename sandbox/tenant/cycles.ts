/*
 * Describes goods delivered at intervals, each tied to existing goods and offered in packages of
 * several deliveries. `named` finds the goods, and `cycle` takes over their id, first variant,
 * shop and pictures and works out the price range from the packages.
 */
import { goods, type Spu } from './goods.ts'
import { id } from './ids.ts'

/**
 * The name must match in full. The `!` hides a miss, and `cycle` then throws on reading the goods'
 * id while the module loads.
 */
const named = (name: string) => goods.find((spu) => spu.name === name)!

/** Goods delivered again and again: so many portions at a time, on days that the cycle leaves open. */
const cycle = (
  at: number,
  spu: Spu,
  title: string,
  introduction: string,
  [deliveryCycle, cycleOptions]: [1 | 2 | 3, string],
  packages: [name: string, price: number, deliveries: number, inventory?: number][],
) => ({
  id: id('activity', 600 + at),
  title,
  introduction,
  lowestPrice: Math.min(...packages.map(([, price]) => price)),
  highestPrice: Math.max(...packages.map(([, price]) => price)),
  spuId: spu.id,
  skuId: spu.skus[0]!.id,
  shopId: spu.shopId,
  goodsImage: spu.picUrls[0]!,
  deliveryCycle,
  cycleOptions,
  deliveryNums: 1,
  cycleMarketPkgs: packages.map(([pkgName, price, deliveries, inventory = 80], n) => ({
    id: id('activity', 700 + at * 10 + n),
    pkgName,
    price,
    deliveries,
    inventory,
    picUrl: spu.picUrls[n] ?? null,
  })),
})

/**
 * Packages are numbered 700 plus ten for each cycle, so one cycle has room for ten. A package
 * without an inventory gets 80; the one with 0 still sets the highest price, 999.
 */
export const cycles = [
  cycle(
    0,
    named('每周一束 鲜花订阅'),
    '每周一束鲜花',
    '选一个你在家的日子，花会准时到',
    [2, '2,4,6'],
    [
      ['四周 四束', 199, 4],
      ['十二周 十二束', 549, 12],
      ['二十四周 二十四束', 999, 24, 0],
    ],
  ),
  cycle(
    1,
    named('乡村酸种面包 600g'),
    '酸种面包定期送',
    '每三天一条，吃完正好续上',
    [1, '3'],
    [
      ['五条', 149, 5],
      ['十条', 279, 10],
    ],
  ),
  cycle(
    2,
    named('明前龙井 2026 春茶'),
    '龙井 按月到家',
    '每月一罐，日子由你定',
    [3, '-1'],
    [
      ['三个月 三罐', 478, 3],
      ['六个月 六罐', 918, 6],
    ],
  ),
  cycle(
    3,
    named('荷兰郁金香 10 枝'),
    '郁金香 半月一把',
    '冬春花期，每两周换一种颜色',
    [1, '14'],
    [
      ['两把', 108, 2],
      ['四把', 208, 4],
    ],
  ),
  cycle(
    4,
    named('春日芍药混搭花束'),
    '当季混搭花束',
    '花艺师每月配一束，大束 25 枝',
    [3, '1,15'],
    [
      ['三个月 三束', 468, 3],
      ['六个月 六束', 898, 6],
    ],
  ),
]

export type Cycle = (typeof cycles)[number]
