import type { DecoratedPage } from '../calls/decoration.ts'
import { picture } from '../pictures.ts'
import { wheels } from '../tenant/lotteries.ts'
import { shops } from '../tenant/shops.ts'
import { icon, lineIcon, link, look, pageLook } from '../tenant/design.ts'

const orders = (status: string) =>
  link(`/shopPackage/pages/order/order-list/index?status=${status}`, '我的订单')

const global = pageLook('个人中心', { topNavColor: look.brand, textNavColor: '#ffffff' })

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

const entry = (title: string, imageUrl: string, url: string, code = '') => ({
  title,
  imageUrl,
  link: link(url, title),
  legendList: '',
  code,
})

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

const pages: DecoratedPage[] = [
  {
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
        {
          ...card,
          LeftText: '我的资产',
          list: [
            entry('我的余额', icon('wallet'), '/assetPackage/pages/userBalance/userBalance'),
            entry(
              '我的积分',
              icon('coin', 'f8eed6', 'b5842a'),
              '/assetPackage/pages/userIntegral/userIntegral',
            ),
            entry(
              '购买积分',
              icon('gift', 'e9eee1', '66805c'),
              '/assetPackage/pages/userIntegral/rechargeIntegral',
            ),
            entry(
              '劳务分',
              icon('star', 'e5edf1', '5d7f94'),
              '/assetPackage/pages/userIntegral/userIntegral?assetType=4',
            ),
          ],
        },
        {
          ...card,
          LeftText: '常用服务',
          list: [
            entry('收货地址', icon('pin'), '/shopPackage/pages/user/user-address/list/index'),
            entry(
              '我的足迹',
              icon('foot', 'e9eee1', '66805c'),
              '/shopPackage/pages/user/user-footprint/index',
            ),
            entry('附近门店', icon('shop', 'e5edf1', '5d7f94'), '/shopPackage/pages/shop/shop-list/index'),
            entry(
              '我的拼团',
              icon('people', 'f8eed6', 'b5842a'),
              '/shopPackage/pages/groupon/groupon-user-list/index',
            ),
            entry('领券中心', icon('ticket'), '/shopPackage/pages/coupon/coupon-list/index'),
            entry(
              '我的券包',
              icon('wallet', 'e9eee1', '66805c'),
              '/appointPackage/pages/couponBag/couponBag',
            ),
            entry(
              '积分商城',
              icon('coin', 'e5edf1', '5d7f94'),
              '/shopPackage/pages/integral/integralGoods/integralGoods',
            ),
            entry(
              '签到记录',
              icon('calendar', 'f8eed6', 'b5842a'),
              '/shopPackage/pages/signrecord/signrecord-list/index',
            ),
          ],
        },
        {
          ...card,
          LeftText: '我的健康',
          list: [
            entry(
              '健康档案',
              icon('heart', 'f7e5e1', 'bb6f63'),
              '/skinPackage/pages/healthRecords/healthRecords',
            ),
            entry(
              '家人档案',
              icon('people', 'e9eee1', '66805c'),
              '/healthPackage/pages/selectTester/selectTester',
            ),
          ],
        },
        {
          ...card,
          LeftText: '我的课堂',
          isClass: true,
          list: [
            entry('课程表', icon('calendar'), '/microClass/pages/offlineLession/timeTable'),
            entry(
              '剩余课时',
              icon('clock', 'e9eee1', '66805c'),
              '/microClass/pages/offlineLession/classHour',
            ),
            entry(
              '购课记录',
              icon('ticket', 'e5edf1', '5d7f94'),
              '/microClass/pages/offlineLession/classPurchaseRecord',
            ),
            entry(
              '考试',
              icon('star', 'f8eed6', 'b5842a'),
              '/microClass/pages/examination/examinationQuestions/examinationQuestions',
            ),
          ],
        },
        {
          controller: 'UserNavList',
          marginTop: 10,
          paddingLeft: 12,
          backgroundColor: '#ffffff',
          colorText: '#4a433d',
          list: [
            entry('每日签到', lineIcon('calendar'), '/shopPackage/pages/signrecord/signrecord-info/index'),
            entry('我的预约', lineIcon('clock'), '/appointPackage/pages/appointList/appointList'),
            entry(
              '我的消息',
              lineIcon('chat'),
              '/timPackage/pages/TUI-Conversation/conversation/conversation',
            ),
            entry('加入群聊', lineIcon('people'), '/timPackage/pages/TUI-Group/join-group/join'),
            entry('社区', lineIcon('chat'), '/findPackage/pages/find/find'),
            entry('主题广场', lineIcon('flower'), '/findPackage/pages/earthAbout/ThemeSquare'),
            entry('论坛', lineIcon('comment'), '/pages/forum/forum'),
            entry('创研所', lineIcon('book'), '/findPackage/pages/pageCate/pageCate'),
            entry('我的日记', lineIcon('book'), '/findPackage/pages/earthAbout/entrepreneurshipLog'),
            entry('社区主页', lineIcon('people'), '/findPackage/pages/homepage/homepage'),
            entry(
              '联系客服',
              lineIcon('headset'),
              `/shopPackage/pages/customer-service/customer-service-list/index?shopId=${shops[0]!.id}`,
            ),
            entry(
              '幸运转盘',
              lineIcon('star'),
              `/activePackage/pages/turntable/turntable?id=${wheels[0]!.id}`,
            ),
            entry('门店抽奖', lineIcon('gift'), '/activePackage/pages/dunmoTurntable/turntableList'),
            entry('我的红包', lineIcon('gift'), '/shopPackage/pages/redPacket/index'),
            entry('我的套餐卡', lineIcon('card'), '/appointPackage/pages/couponBag/bagList/bagList'),
            entry('护理与套餐', lineIcon('drop'), '/appointPackage/pages/mealList/mealList'),
            entry(
              '护理门店',
              lineIcon('shop'),
              `/appointPackage/pages/storeDetail/storeDetail?shop_id=${shops[2]!.id}`,
            ),
            entry('护理师', lineIcon('people'), '/appointPackage/pages/angelList/angelList'),
            entry(
              '预约琴房',
              lineIcon('calendar'),
              '/appointPackage/pages/appointmentSparring/appointmentSparring',
            ),
            entry('琴房订单', lineIcon('clock'), '/shopPackage/pages/order/order-book-piano/index'),
            entry('陪练官', lineIcon('star'), '/appointPackage/pages/Sparring/index/index'),
            entry('申请陪练官', lineIcon('crown'), '/appointPackage/pages/Sparring/application/application'),
            entry('活动报名', lineIcon('calendar'), '/activePackage/pages/activity/activityList/list'),
            entry('我的活动', lineIcon('people'), '/activePackage/pages/activity/myActivity/list'),
            entry('活动管理', lineIcon('bell'), '/activePackage/pages/activity/activityManage/list'),
            entry('邀请海报', lineIcon('people'), '/shopPackage/pages/canvasCode/canvasCode'),
            entry('分销中心', lineIcon('coin'), '/shopPackage/pages/distribution/distribution-center/index'),
            entry('申请代理', lineIcon('crown'), '/shopPackage/pages/user/applyAgent/applyAgent'),
            entry('消费记录', lineIcon('clock'), '/assetPackage/pages/consumptionRecords/consumptionRecords'),
            entry('发票管理', lineIcon('book'), '/assetPackage/pages/invoiceManager/invoiceManager'),
            entry('订阅鲜花', lineIcon('gift'), '/assetPackage/pages/subscribeFlower/index'),
            entry('收花日历', lineIcon('calendar'), '/assetPackage/pages/flowerCalendar/index'),
            entry('新品需求', lineIcon('box'), '/shopPackage/pages/newDemand/newDemand'),
            entry('在线咨询', lineIcon('chat'), '/consultPackage/pages/consultationlist/consultationlist'),
            entry('我的咨询', lineIcon('comment'), '/consultPackage/pages/orderconsult/orderconsult'),
            entry(
              '技师入驻',
              lineIcon('crown'),
              '/consultPackage/pages/Individualsettlement/Individualsettlement',
            ),
            entry('孕育档案', lineIcon('book'), '/babyPackage/pages/babyInfo/babyInfo'),
            entry('计算预产期', lineIcon('calendar'), '/babyPackage/pages/famaleSex/famaleSex?type=1'),
            entry('计算排卵日', lineIcon('calendar'), '/babyPackage/pages/famaleSex/famaleSex?type=2'),
            entry('店员名片', lineIcon('card'), '/babyPackage/pages/businessCard/businessCardList'),
            entry('视频专区', lineIcon('star'), '/videoPackage/pages/index/index'),
            entry('直播房间', lineIcon('bell'), '/shopPackage/pages/live/room-list/index'),
            entry('意见反馈', lineIcon('chat'), '/shopPackage/pages/feedback/feedback'),
            entry('设置', lineIcon('gear'), '/shopPackage/pages/user/setting/index'),
          ],
        },
        exit,
      ],
    },
  },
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
          ],
        },
        exit,
      ],
    },
  },
]
export default pages
