/*
 * Holds what the community's users tell of themselves and joins it with their posts, fans and
 * names into a profile. A few users start with the entries in `seeds`; anybody else gets an empty
 * `Told` when `toldBy` is first asked for them. `toldBy` hands out the stored object itself, so
 * whoever changes it changes what later profiles show. The fixed lists of industries, schools and
 * interests supply ids and names: guilds and schools are copied into entries, while chosen
 * interests are kept as ids and turned into labels for each profile.
 */
import type { Context } from 'hono'
import { author, callerOf, fansOf, publicPosts, shownPost } from './community.ts'
import { demoId, profileOf } from './messaging/people.ts'
import { picture } from './pictures.ts'
import { found } from './refusal.ts'
import { id } from './tenant/ids.ts'
import { daysAgo } from './tenant/time.ts'
import { part } from './world.ts'

/** What the community's users tell of themselves. */
interface Own {
  /**
   * All optional: a missing field means that the user hasn't filled it in.
   */
  nickname?: string
  realName?: string
  identityNo?: string
  birthday?: string
  phone?: string
  introduction?: string
  nowCity?: Region
  homeCity?: Region
}
/**
 * Taken from a sample value, so each region has to name province, city and district, with code and
 * name.
 */
type Region = typeof liwan

const guangzhou = { provinceCode: '44', provinceName: '广东省', cityCode: '4401', cityName: '广州市' }
const liwan = { ...guangzhou, districtCode: '440103', districtName: '荔湾区' }
const yuexiu: Region = { ...guangzhou, districtCode: '440104', districtName: '越秀区' }
/**
 * The later keys replace the city of `guangzhou`; only the province is kept.
 */
const chancheng: Region = {
  ...guangzhou,
  cityCode: '4406',
  cityName: '佛山市',
  districtCode: '440604',
  districtName: '禅城区',
}

/**
 * Ids go in steps of ten: the second industry is 4510 and its children start at 4511. A tenth
 * child would take the id of the next industry. Inside the inner `map`, `part` is a name from the
 * list and hides the imported function.
 */
export const industries = (
  [
    ['餐饮', ['茶饮咖啡', '烘焙甜品', '中餐']],
    ['零售', ['家居用品', '鲜花绿植', '母婴用品']],
    ['教育', ['乐器培训', '早教']],
    ['自由职业', []],
  ] as const
).map(([name, parts], at) => ({
  id: id('other', 4500 + at * 10),
  name,
  children: parts.map((part, n) => ({ id: id('other', 4501 + at * 10 + n), name: part })),
}))
/**
 * Picks by position: `guild(1, 1)` is the second industry with its second child, 4510 and 4512.
 * Where there is no such child its id and name are empty, but the industry itself must exist.
 */
const guild = (at: number, n: number) => {
  const { id: guildPid, name: guildPname, children } = industries[at]!
  return { guildPid, guildPname, guildId: children[n]?.id ?? '', guildName: children[n]?.name ?? '' }
}

/**
 * The space at the end of the first piece matters: without it two schools would merge into one and
 * the later ones would move up.
 */
const schoolNames =
  '中山大学 华南理工大学 暨南大学 华南师范大学 华南农业大学 广州大学 广东工业大学 广州美术学院 ' +
  '星海音乐学院 佛山科学技术学院 深圳大学 汕头大学 广东轻工职业技术学院 广州市旅游商务职业学校 广州市第一中学 佛山市第一中学'
/**
 * Id and code follow from the position, and `seeds` picks by position too, so new schools belong
 * at the end. `schools[7]` has the code 10008.
 */
export const schools = schoolNames
  .split(' ')
  .map((name, at) => ({ id: id('other', 4600 + at), name, code: String(10_001 + at) }))

/** Of the older community, by the id that its pages send back. */
export const contentInterests = ['好物分享', '家居改造', '咖啡与茶', '烘焙', '亲子', '花草', '城市散步'].map(
  (content_interest, at) => ({ content_interest_id: 7 - at, content_interest }),
)
/**
 * Ids are positions counted from 1, and users store them: a choice of `[1, 5]` means the first and
 * the fifth. Reordering the list would change what they have chosen.
 */
export const interests = ['摄影', '徒步', '游泳', '读书', '看展', '做饭', '弹琴', '养猫'].map(
  (interest, at) => ({
    interest_id: at + 1,
    interest,
  }),
)

/** Entries of a list, each with its id. */
export type Entry = { id: string } & Record<string, unknown>
/**
 * Lists here are changed through the object that `toldBy` returns, so no two users may share one.
 */
export interface Told {
  /** What they have filled in. */
  own: Own
  guilds: Entry[]
  works: Entry[]
  schools: Entry[]
  album: { id: string; createdAt: string; imageUrl: string }[]
  impressions: string[]
  contentInterests: number[]
  interests: number[]
}

/**
 * A function, so that each user gets arrays of their own; with one constant, an entry added for
 * one would appear for all.
 */
const nothing = (): Told => ({
  own: {},
  guilds: [],
  works: [],
  schools: [],
  album: [],
  impressions: [],
  contentInterests: [],
  interests: [],
})

/**
 * Built anew at each call, for the entries can be changed later. Their own ids end at 4731, below
 * the 4801 at which `newEntryId` begins.
 */
const seeds = (): [cuid: string, Told][] => [
  [
    demoId,
    {
      own: {
        nickname: '陈小满',
        realName: '陈小满',
        birthday: '1994-05-20',
        introduction: '在恩宁路开一间小茶铺，周末喜欢逛花市。',
        nowCity: liwan,
        homeCity: chancheng,
      },
      guilds: [{ id: id('other', 4700), ...guild(0, 0) }],
      works: [
        {
          id: id('other', 4710),
          companyVal: '小满茶铺',
          branchVal: '门店',
          positionVal: '店主',
          userMsg: '选茶、泡茶，和街坊聊天。',
          bgDate: '2022-03-01 00:00:00',
          endDate: '',
          ...guild(0, 0),
        },
        {
          id: id('other', 4711),
          companyVal: '岭南家居',
          branchVal: '商品部',
          positionVal: '买手',
          userMsg: '负责陶瓷和玻璃器皿的选品。',
          bgDate: '2017-07-01 00:00:00',
          endDate: '2022-02-01 00:00:00',
          ...guild(1, 0),
        },
      ],
      schools: [
        {
          id: id('other', 4720),
          schoolId: schools[7]!.id,
          schoolName: schools[7]!.name,
          teachingType: 1,
          academicDegree: 2,
          majorName: '陶瓷艺术设计',
          bgDate: '2013-09-01 00:00:00',
          endDate: '2017-06-01 00:00:00',
        },
      ],
      album: [
        {
          id: id('other', 4731),
          createdAt: daysAgo(3),
          imageUrl: ['gaiwan', 'mug', 'plant'].map((one) => picture(one, 'sage', { view: 'home' })).join(),
        },
        {
          id: id('other', 4730),
          createdAt: daysAgo(40),
          imageUrl: picture('bouquet', 'blush', { view: 'home' }),
        },
      ],
      impressions: ['热心街坊', '懂茶'],
      contentInterests: [5, 2],
      interests: [1, 5],
    },
  ],
  [
    'lin-xiaoyu',
    {
      ...nothing(),
      own: { introduction: '拍照、喝茶、散步。', nowCity: yuexiu, phone: '13800139001' },
      guilds: [{ id: id('other', 4701), ...guild(1, 1) }],
      works: [{ id: id('other', 4712), companyVal: '小雨花房', branchVal: '门店', positionVal: '花艺师' }],
      schools: [{ id: id('other', 4721), schoolName: schools[5]!.name, teachingType: 1, academicDegree: 2 }],
      impressions: ['拍照好看', '有耐心'],
      interests: [1, 2],
    },
  ],
  ['zhou-yi', { ...nothing(), own: { introduction: '业余咖啡师，专业试吃员。', nowCity: liwan } }],
  ['he-jiali', { ...nothing(), own: { introduction: '两个孩子的妈妈。', homeCity: chancheng } }],
]

const told = part(() => ({ users: new Map(seeds()), count: 0 }))

/**
 * Even a mere look stores an entry for an unknown `cuid`, which is what makes later changes to the
 * result last.
 */
export function toldBy(c: Context, cuid: string): Told {
  const { users } = told(c)
  const known = users.get(cuid) ?? nothing()
  users.set(cuid, known)
  return known
}
/**
 * One counter for all users and kinds of entry, so an id is not given out twice from the same
 * store.
 */
export const newEntryId = (c: Context) => id('other', 4800 + ++told(c).count)

/** Who lacks a profile has the name that the shop knows, and none here. */
export function communityProfile(c: Context, cuid: string) {
  // Stands before `toldBy`, so that somebody without a profile is turned down before an empty
  // entry is stored for them.
  const { gender } = found(profileOf(c, cuid), '用户不存在')
  // Two lists are renamed because the module has its own `schools` and `interests`, and the latter
  // is needed below for the labels.
  const { own, guilds, works, schools: visited, impressions, interests: chosen } = toldBy(c, cuid)
  const { avatar, nickname } = author(c, cuid)
  // True for a `cuid` such as `c12`, but not for `lin-xiaoyu`. The nickname from `author` is then
  // left blank, though one in `own` still replaces it, as `open` is spread later.
  const isUser = /^c\d+$/.test(cuid)
  const posts = publicPosts(c).filter((post) => post.cuid === cuid)
  // Whatever isn't named here lands in `open` and is shown to everybody, so a further private
  // field of `Own` has to be taken out here as well.
  const { realName, identityNo, phone, birthday, ...open } = own
  return {
    cuid,
    avatar,
    nickname: isUser ? '' : nickname,
    gender: gender && (gender.endsWith('_Male') ? '1' : '2'),
    ...open,
    phone,
    // Nobody else's business.
    ...(cuid === callerOf(c) && { realName, identityNo, birthday }),
    fansCount: fansOf(c, cuid).length,
    dynamicCount: posts.length,
    dynamicPraiseCount: posts.reduce((sum, post) => sum + shownPost(c, post).praiseTotal, 0),
    impressionLabelList: impressions.map((labelVal) => ({ labelVal })),
    usreLabelList: interests.flatMap(({ interest_id, interest }) =>
      chosen.includes(interest_id) ? [{ labelVal: interest }] : [],
    ),
    guildList: guilds,
    employedList: works,
    educationList: visited,
  }
}

/** Somebody in a list of followers, or of those who are followed. */
export const listed = (c: Context, cuid: string) => ({
  id: `f-${cuid}`,
  ...author(c, cuid),
  introduce: toldBy(c, cuid).own.introduction ?? '',
})
