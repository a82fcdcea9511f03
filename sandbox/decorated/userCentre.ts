/*
 * Builds three decorated pages as data: the personal centre, a variant of it for the `pickup`
 * profile, and the enterprise centre. Constants hold the blocks that the pages have in common, and
 * small functions turn titles, drawings and addresses into linked entries. Pages reuse the
 * constants directly or spread them to override single keys; the copies are shallow, so nested
 * lists remain shared and should not be changed in place. Everything is evaluated on import, which
 * therefore needs `shops` to have at least three elements and `wheels` at least one.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { wheels } from '../tenant/lotteries.ts'
import { shops } from '../tenant/shops.ts'
import { icon, lineIcon, link, look, pageLook, tonedIcon } from '../tenant/design.ts'

/**
 * Only the address varies with the status: `orders('2')` ends in `?status=2`, while the link title
 * stays 我的订单 for each of the four states. Refunds don't go through here, because they have a list
 * page of their own.
 */
const orders = (status: string) =>
  link(`/shopPackage/pages/order/order-list/index?status=${status}`, '我的订单')

/**
 * Both personal centres hold this very object. The enterprise centre needs another title, so it
 * spreads a copy and replaces `title` there; assigning to this object instead would rename the
 * personal pages too.
 */
const global = pageLook('个人中心', { topNavColor: look.brand, textNavColor: '#ffffff' })

/**
 * The background is the same `look.brand` that `global` gives the navigation bar, so the two have
 * to change together to keep matching. The enterprise centre uses a copy with `rightLink` emptied.
 */
const person = {
  controller: 'UserInfo',
  marginTop: 0,
  radio: 1,
  backgroundColor: look.brand,
  paddingTop: 22,
  paddingLeft: 18,
  colorText: '#ffffff',
  nameSize: 19,
  rightLink: 'code',
}

/**
 * In the first four entries `count` is a string that repeats the status in the link, '0' to '3',
 * and is not a quantity. Keep the two equal when adding or reordering states. The refund entry has
 * no such status and leaves it empty. The enterprise centre changes only `LeftText` on a shallow
 * copy, so its `list` is this same array and an edit here reaches all three pages.
 */
const orderCard = {
  controller: 'UserOrder',
  marginTop: 10,
  paddingLeft: 12,
  backgroundColor: '#ffffff',
  LeftText: '我的订单',
  rightText: '全部订单',
  colorText: '#4a433d',
  cornerLabelType: 1,
  showType: 5,
  imgSize: 28,
  list: [
    { title: '待付款', imageUrl: lineIcon('card'), link: orders('0'), count: '0', code: '' },
    { title: '待发货', imageUrl: lineIcon('box'), link: orders('1'), count: '1', code: '' },
    { title: '待收货', imageUrl: lineIcon('truck'), link: orders('2'), count: '2', code: '' },
    { title: '待评价', imageUrl: lineIcon('comment'), link: orders('3'), count: '3', code: '' },
    {
      title: '退换售后',
      imageUrl: lineIcon('refund'),
      link: link('/shopPackage/pages/order/order-refundsList/index', '售后'),
      count: '',
      code: '',
    },
  ],
}

/**
 * The title serves twice, as the caption and as the title of the link, so the two cannot drift
 * apart. `code` stays '' unless it is given; only some entries of the enterprise services give
 * one, such as '3' for 员工管理.
 */
const entry = (title: string, imageUrl: string, url: string, code = '') => ({
  title,
  imageUrl,
  link: link(url, title),
  legendList: '',
  code,
})

/**
 * The same object closes all three pages, so a change of its look or text applies to each of them.
 */
const exit = {
  controller: 'userExit',
  marginTop: 16,
  paddingLeft: 12,
  imageRadius: 'fillet',
  backgroundColor: '#ffffff',
  colorText: look.soft,
  btnHeight: 44,
  btnTextSize: 15,
  btnText: '退出登录',
}

/**
 * What the navigation cards have in common. It is incomplete by itself: whoever spreads it adds
 * `LeftText` and `list`. It has to be spread first, because later keys win, and that is also how
 * the classroom card turns `isClass` on. `roleList` is one array shared by all the copies.
 */
const card = {
  controller: 'UserNavCard',
  marginTop: 10,
  paddingLeft: 12,
  backgroundColor: '#ffffff',
  colorText: '#4a433d',
  showType: 4,
  imgSize: 40,
  isClass: false,
  isOpenRole: false,
  roleList: [],
}

/**
 * The order of the tuple matters: all three parts are strings, so swapping the drawing and the
 * address would still pass the type check. There is no place for a code, so entries made from it
 * keep the empty default of `entry`.
 */
type Service = [title: string, drawing: string, url: string]

/**
 * Turns the tuples into one card. The position in the group goes to `tonedIcon` along with the
 * drawing: in 我的资产, 购买积分 stands third and passes 2. Inserting or moving an entry therefore changes
 * the number that the ones after it pass. Cards that need codes or one fixed pair of colours can't
 * be made here and call `entry` themselves.
 */
const services = (LeftText: string, ...entries: Service[]) => ({
  ...card,
  LeftText,
  list: entries.map(([title, drawing, url], at) => entry(title, tonedIcon(drawing, at), url)),
})

/**
 * A function rather than a constant, since the page is needed twice with different extras. `more`
 * is appended to the group 一起做事, after its eleven fixed entries, so the first extra passes
 * position 11 to `tonedIcon`; without arguments the group simply ends there. The classroom card
 * spreads the result of `services` and sets `isClass` afterwards; put before the spread, it would
 * be overwritten by the false from `card`. The cards are built anew on each call, but `global`,
 * `person`, `orderCard` and `exit` are the shared objects.
 */
const personalCentre = (...more: Service[]): DecoratedPage => ({
  pageType: 'DIY_HOME_CENTER',
  page: {
    global,
    value: [
      person,
      {
        controller: 'userNavNew',
        paddingH: 12,
        paddingV: 10,
        listStyle: 'image',
        nameFontSize: 12,
        nameFontColor: look.soft,
        valueFontSize: 17,
        valueFontColor: look.ink,
        bgColor: '#ffffff',
        navList: [
          {
            type: 1,
            title: '收藏',
            imageUrl: icon('heart', 'f7e5e1', 'bb6f63'),
            url: '/shopPackage/pages/user/user-collect/index',
          },
          {
            type: 3,
            title: '积分',
            imageUrl: icon('coin', 'f8eed6', 'b5842a'),
            url: '/shopPackage/pages/user/user-points-record/index',
          },
          {
            type: 8,
            title: '优惠券',
            imageUrl: icon('ticket'),
            url: '/shopPackage/pages/coupon/coupon-user-list/index',
          },
        ],
      },
      orderCard,
      {
        controller: 'UserPlusVip',
        marginTop: 5,
        padding: 12,
        imageRadius: 'fillet',
        list: [
          {
            imageUrl: picture('banner', 'gift.honey', {
              w: 1053,
              h: 264,
              text: '木棉会员',
              sub: '全年会员价，生日有花',
            }),
            link: link('/shopPackage/pages/plus-vip-join/plus-vip-join', '会员'),
          },
          {
            imageUrl: picture('banner', 'bouquet.honey', {
              w: 1053,
              h: 264,
              text: '欢迎回来',
              sub: '本月会员礼已备好',
            }),
            link: link('/shopPackage/pages/plus-vip-join/plus-vip-join?pagetype=2', '我的会员'),
          },
        ],
      },
      services(
        '我的资产',
        ['我的余额', 'wallet', '/assetPackage/pages/userBalance/userBalance'],
        ['我的积分', 'coin', '/assetPackage/pages/userIntegral/userIntegral'],
        ['购买积分', 'gift', '/assetPackage/pages/userIntegral/rechargeIntegral'],
        ['劳务分', 'star', '/assetPackage/pages/userIntegral/userIntegral?assetType=4'],
        ['待到账', 'clock', '/assetPackage/pages/waitCoin/waitCoin'],
        ['消费记录', 'sort', '/assetPackage/pages/consumptionRecords/consumptionRecords'],
        ['发票管理', 'book', '/assetPackage/pages/invoiceManager/invoiceManager'],
        ['我的红包', 'percent', '/shopPackage/pages/redPacket/index'],
      ),
      services(
        '常用服务',
        ['收货地址', 'pin', '/shopPackage/pages/user/user-address/list/index'],
        ['我的足迹', 'foot', '/shopPackage/pages/user/user-footprint/index'],
        ['附近门店', 'shop', '/shopPackage/pages/shop/shop-list/index'],
        ['我的评价', 'comment', '/shopPackage/pages/user/user-appraises/index'],
        ['我的拼团', 'people', '/shopPackage/pages/groupon/groupon-user-list/index'],
        ['我的砍价', 'percent', '/shopPackage/pages/bargain/bargain-user-list/index'],
        ['领券中心', 'ticket', '/shopPackage/pages/coupon/coupon-list/index'],
        ['我的券包', 'wallet', '/appointPackage/pages/couponBag/couponBag'],
        ['积分商城', 'coin', '/shopPackage/pages/integral/integralGoods/integralGoods'],
        ['每日签到', 'calendar', '/shopPackage/pages/signrecord/signrecord-info/index'],
        ['签到记录', 'clock', '/shopPackage/pages/signrecord/signrecord-list/index'],
        ['新人专区', 'gift', '/shopPackage/pages/newborn/pecial'],
      ),
      services(
        '送到家',
        ['点外卖', 'bowl', '/restaurantPackage/pages/takeawayIndex/takeawayIndex'],
        ['外卖订单', 'truck', '/shopPackage/pages/order/order-list/takeawayOrderList'],
        ['到家服务', 'home', '/workOrderPackage/pages/categoryList/categoryList'],
        ['我的工单', 'clock', '/workOrderPackage/pages/myWorkList/myWorkList'],
        ['订阅鲜花', 'flower', '/assetPackage/pages/subscribeFlower/index'],
        ['收花日历', 'calendar', '/assetPackage/pages/flowerCalendar/index'],
      ),
      services(
        '到店预约',
        ['我的预约', 'clock', '/appointPackage/pages/appointList/appointList'],
        ['服务订单', 'book', '/shopPackage/pages/order/virtualOrder/virtualOrder'],
        ['护理与套餐', 'drop', '/appointPackage/pages/mealList/mealList'],
        ['护理门店', 'shop', `/appointPackage/pages/storeDetail/storeDetail?shop_id=${shops[2]!.id}`],
        ['护理师', 'people', '/appointPackage/pages/angelList/angelList'],
        ['我的套餐卡', 'card', '/appointPackage/pages/couponBag/bagList/bagList'],
        ['预约琴房', 'calendar', '/appointPackage/pages/appointmentSparring/appointmentSparring'],
        ['琴房订单', 'box', '/shopPackage/pages/order/order-book-piano/index'],
        ['陪练官', 'star', '/appointPackage/pages/Sparring/index/index'],
      ),
      services(
        '我的健康',
        ['健康档案', 'heart', '/skinPackage/pages/healthRecords/healthRecords'],
        ['家人档案', 'people', '/healthPackage/pages/selectTester/selectTester'],
        ['在线咨询', 'chat', '/consultPackage/pages/consultationlist/consultationlist'],
        ['我的咨询', 'comment', '/consultPackage/pages/orderconsult/orderconsult'],
        ['肌肤检测', 'drop', '/skinPackage/pages/varenza/index/index'],
        ['孕育档案', 'baby', '/babyPackage/pages/babyInfo/babyInfo'],
        ['计算预产期', 'calendar', '/babyPackage/pages/famaleSex/famaleSex?type=1'],
        ['计算排卵日', 'clock', '/babyPackage/pages/famaleSex/famaleSex?type=2'],
      ),
      {
        ...services(
          '我的课堂',
          ['课程表', 'calendar', '/microClass/pages/offlineLession/timeTable'],
          ['剩余课时', 'clock', '/microClass/pages/offlineLession/classHour'],
          ['购课记录', 'ticket', '/microClass/pages/offlineLession/classPurchaseRecord'],
          ['考试', 'star', '/microClass/pages/examination/examinationQuestions/examinationQuestions'],
        ),
        isClass: true,
      },
      services(
        '街坊',
        ['我的消息', 'chat', '/timPackage/pages/TUI-Conversation/conversation/conversation'],
        ['加入群聊', 'people', '/timPackage/pages/TUI-Group/join-group/join'],
        ['社区', 'leaf', '/findPackage/pages/find/find'],
        ['主题广场', 'flower', '/findPackage/pages/earthAbout/ThemeSquare'],
        ['论坛', 'comment', '/pages/forum/forum'],
        ['创研所', 'lamp', '/findPackage/pages/pageCate/pageCate'],
        ['我的日记', 'book', '/findPackage/pages/earthAbout/entrepreneurshipLog'],
        ['社区主页', 'user', '/findPackage/pages/homepage/homepage'],
      ),
      services(
        '玩一玩',
        ['活动报名', 'calendar', '/activePackage/pages/activity/activityList/list'],
        ['我的活动', 'people', '/activePackage/pages/activity/myActivity/list'],
        ['活动管理', 'bell', '/activePackage/pages/activity/activityManage/list'],
        ['特价活动', 'percent', '/activePackage/pages/specialOffer/specialOfferList'],
        ['幸运转盘', 'star', `/activePackage/pages/turntable/turntable?id=${wheels[0]!.id}`],
        ['门店抽奖', 'gift', '/activePackage/pages/dunmoTurntable/turntableList'],
        ['视频专区', 'heart', '/videoPackage/pages/index/index'],
        ['直播房间', 'bolt', '/shopPackage/pages/live/room-list/index'],
      ),
      services(
        '分享与收益',
        ['邀请海报', 'people', '/shopPackage/pages/canvasCode/canvasCode'],
        ['分销中心', 'coin', '/shopPackage/pages/distribution/distribution-center/index'],
        ['申请代理', 'crown', '/shopPackage/pages/user/applyAgent/applyAgent'],
        ['代理收益', 'wallet', '/assetPackage/pages/income/index'],
        ['我的权益', 'card', '/assetPackage/pages/myEquity/myEquity'],
        ['素材库', 'book', '/assetPackage/pages/materialStore/materialStore'],
        ['实名认证', 'user', '/assetPackage/pages/authentication/authentication'],
        ['店员名片', 'chat', '/babyPackage/pages/businessCard/businessCardList'],
      ),
      services(
        '一起做事',
        ['众创项目', 'lamp', '/projectPackage/pages/listItem/listItem'],
        ['项目撮合', 'people', '/projectPackage/pages/projectMatch/projectMatch'],
        ['企业认证', 'shop', '/firmPackage/pages/registerFirm/RegistryEntry/index'],
        ['我的合同', 'book', '/contractPackage/pages/contractList/index'],
        ['新品需求', 'box', '/shopPackage/pages/newDemand/newDemand'],
        ['询价管理', 'comment', '/commPackage/pages/inquiryAdmin/index'],
        ['邀约询价', 'chat', '/commPackage/pages/inviteInquiry/index'],
        ['个人开店', 'user', '/firmPackage/pages/IndividualShop/index'],
        ['企业开店', 'crown', '/firmPackage/pages/enterpriseStore/index'],
        ['技师入驻', 'heart', '/consultPackage/pages/Individualsettlement/Individualsettlement'],
        ['申请陪练官', 'star', '/appointPackage/pages/Sparring/application/application'],
        ...more,
      ),
      {
        controller: 'UserNavList',
        marginTop: 10,
        paddingLeft: 12,
        backgroundColor: '#ffffff',
        colorText: '#4a433d',
        list: [
          entry(
            '联系客服',
            lineIcon('headset'),
            `/shopPackage/pages/customer-service/customer-service-list/index?shopId=${shops[0]!.id}`,
          ),
          entry('常见问题', lineIcon('book'), '/shopPackage/pages/faqManage/index'),
          entry('意见反馈', lineIcon('chat'), '/shopPackage/pages/feedback/feedback'),
          entry('设置', lineIcon('gear'), '/shopPackage/pages/user/setting/index'),
        ],
      },
      exit,
    ],
  },
})

/**
 * The first two have the same `pageType`, and `profile` is what tells them apart, so it must stay
 * on the second. The enterprise centre gives all its service icons the same pair of colours, so it
 * lists them through `entry` and spreads `card` directly. Four of the six entries in 企业服务 carry a
 * code, and the codes don't follow the order of the list: '3', '5', '2' and '4'. In 开店与审批 none
 * does.
 */
const pages: DecoratedPage[] = [
  personalCentre(),
  // Whoever opens a pick-up point's shop buys there from then on.
  { ...personalCentre(['自提点小店', 'pin', '/commPackage/pages/home/index']), profile: 'pickup' },
  {
    pageType: 'DIY_E_CENTER',
    page: {
      global: { ...global, title: '企业中心' },
      value: [
        { ...person, rightLink: '' },
        {
          controller: 'DigitalAssets',
          marginTop: 10,
          paddingLeft: 12,
          backgroundColor: '#ffffff',
          colorText: '#4a433d',
        },
        { ...orderCard, LeftText: '企业订单' },
        {
          ...card,
          LeftText: '企业服务',
          list: [
            entry(
              '员工管理',
              icon('people', 'e5edf1', '5d7f94'),
              '/firmPackage/pages/employees/employessList/index',
              '3',
            ),
            entry(
              '企业额度',
              icon('card', 'e5edf1', '5d7f94'),
              '/firmPackage/pages/credits/creditsHome/index',
              '5',
            ),
            entry(
              '收货地址',
              icon('pin', 'e5edf1', '5d7f94'),
              '/shopPackage/pages/user/user-address/list/index',
            ),
            entry(
              '部门管理',
              icon('wallet', 'e5edf1', '5d7f94'),
              '/firmPackage/pages/Department/DepartmentList/index',
              '2',
            ),
            entry(
              '账号设置',
              icon('gear', 'e5edf1', '5d7f94'),
              '/firmPackage/pages/setFirm/setFirmList/index',
            ),
            entry(
              '供货管理',
              icon('box', 'e5edf1', '5d7f94'),
              '/firmPackage/pages/OpenShop/ShopSelect/index',
              '4',
            ),
          ],
        },
        {
          ...card,
          LeftText: '开店与审批',
          list: [
            entry(
              '申请开店',
              icon('shop', 'e5edf1', '5d7f94'),
              '/firmPackage/pages/OpenShop/ShopSelect/index',
            ),
            entry('开店协议', icon('book', 'e5edf1', '5d7f94'), '/firmPackage/pages/OpenShop/ShopText/index'),
            entry(
              '审批流程',
              icon('sort', 'e5edf1', '5d7f94'),
              '/firmPackage/pages/examine/examineList/index',
            ),
            entry('我的审批', icon('people', 'e5edf1', '5d7f94'), '/firmPackage/pages/examine/my/examine'),
            entry('审批单', icon('bell', 'e5edf1', '5d7f94'), '/firmPackage/pages/examine/my/examineDetail'),
          ],
        },
        exit,
      ],
    },
  },
]
/**
 * An array, whereas the spring, tea, takeaway and tab bar modules export a single page each.
 */
export default pages
