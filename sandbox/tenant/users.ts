import { picture } from '../pictures.ts'
import { firm, firmPhone } from './firm.ts'
import { id } from './ids.ts'
import { shops } from './shops.ts'

const demo = '13800138000'

/** Was a member once. */
export const formerMember = '13800138002'

/** Is a member now. */
export const member = '13800138003'

/** The server has closed this account. */
export const frozenPhone = '13800138009'

const numberOf = (name: string) =>
  /^\d+$/.test(name)
    ? Number(name)
    : [...name].reduce((sum, letter) => (sum * 31 + letter.codePointAt(0)!) % 1e13, 1)

/**
 * The user of an account. Its name is what they sign in with: the number of a mainland phone, another one behind its
 * area code ("852-51234567"), or an e-mail address.
 */
export function newUser(name: string) {
  const own = name === demo
  const email = name.includes('@') ? name : null
  const phone = email ? '' : name.split('-').at(-1)!
  const number = numberOf(name)
  return {
    id: id('user', number),
    userCode: `U${String(number).slice(-6)}`,
    nickName: own ? '陈小满' : `街坊${email?.split('@')[0] ?? phone.slice(-4)}`,
    headimgUrl: picture('avatar', own ? '陈小满' : name),
    phone,
    email,
    realName: own ? '陈小满' : null,
    realNameFlag: own ? 1 : 0,
    sex: own ? 2 : null,
    birthday: own ? '1994-05-20' : null,
    upFlag: 0,
    upBirthdayFlag: '0',
    disType: 0,
    disLevelId: null as string | null,
    userLevelId: phone === member ? id('other', 702) : (null as string | null),
    point: own ? 1280 : 0,
    couponNum: own ? 7 : 0,
    enterpriseId: phone === firmPhone ? firm.id : null,
    belongShopId: own ? shops[0]!.id : null,
    belongShopName: own ? shops[0]!.name : null,
    parentUserInfo: null as { nickName: string; headimgUrl: string; phone: string } | null,
    openId: null as string | null,
    createTime: '2025-03-08 10:24:36',
  }
}

export type User = ReturnType<typeof newUser>

/** The one user who has been here before. */
export const isDemo = (user: User) => user.id === id('user', numberOf(demo))

export interface Address {
  id: string
  userName: string
  telNum: string
  provinceName: string
  cityName: string
  countyName: string
  detailInfo: string
  isDefault: '0' | '1'
  areaCodes: string[]
  longLatitude: string
  callingCode: string
}

/** What the demo user has already written down. */
export const demoAddresses = (user: User): Address[] =>
  user.phone !== demo
    ? []
    : [
        {
          id: id('address', 1),
          userName: '陈小满',
          telNum: demo,
          provinceName: '广东省',
          cityName: '广州市',
          countyName: '越秀区',
          detailInfo: '建设六马路 33 号宜安广场--1806 室',
          isDefault: '1',
          areaCodes: ['440000', '440100', '440104'],
          longLatitude: '113.28513,23.13743',
          callingCode: '86',
        },
        {
          id: id('address', 2),
          userName: '陈建华',
          telNum: '13925087766',
          provinceName: '广东省',
          cityName: '广州市',
          countyName: '荔湾区',
          detailInfo: '恩宁路 172 号--二楼',
          isDefault: '0',
          areaCodes: ['440000', '440100', '440103'],
          longLatitude: '113.23790,23.11702',
          callingCode: '86',
        },
      ]
