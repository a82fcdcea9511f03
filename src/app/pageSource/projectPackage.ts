/*
 * Describes the subpackage of the project pages and decides, for some of them by the query,
 * whether a guest gets the page or the login page. A mark is either a fixed word or one of the two
 * functions below, which work on the query alone and keep no state. With `unlessManaged` a query
 * with `project_id` of `12` gives `signIn`, and one where it is absent or empty gives `welcome`.
 * With `unlessOwn` an `index` of `2` gives `signIn`, while `0`, `1` or no index gives `welcome`.
 */
import type { PageQuery } from '../../platform/pages/types'
import type { SubPackage } from './types'

/** For the pages of a project: everybody may look at one, but whoever manages one (`project_id`) has signed in. */
const unlessManaged = ({ project_id }: PageQuery) => (project_id ? 'signIn' : 'welcome')
/** For pages with three tabs, the last of which is the user's own. */
const unlessOwn = ({ index }: PageQuery) => (index === '2' ? 'signIn' : 'welcome')

/**
 * Every page here has a mark, so none waits for a refused call to send a guest to the login page.
 * `unlessOwn` compares with the text `'2'`, so moving the user's own tab in `listItem` or
 * `projectMatch` means changing the function as well. A page below another decides for itself:
 * `IncomeComfirm` goes by the query, the four pages in its folder always ask for the sign-in.
 * `plane` and `budgetPlan` show the same title but differ for guests: the first is open, the
 * second is not. Renaming the query field `project_id` in a link would open the managed pages to
 * guests.
 */
export const projectPackage: SubPackage = {
  root: 'projectPackage',
  pages: [
    { path: 'pages/listItem/listItem', style: { navigationBarTitleText: '项目列表' }, guests: unlessOwn },
    { path: 'pages/itemDetail/itemDetail', style: { navigationBarTitleText: '项目详情' }, guests: 'welcome' },
    {
      path: 'pages/becomeInitiator/becomeInitiator',
      guests: 'signIn',
      style: { navigationBarTitleText: '申请成为项目发起人' },
    },
    {
      path: 'pages/applyProject/applyProject',
      guests: 'signIn',
      style: { navigationBarTitleText: '发起项目' },
    },
    { path: 'pages/baseInfo/baseInfo', style: { navigationBarTitleText: '基础信息' }, guests: 'welcome' },
    { path: 'pages/plane/plane', style: { navigationBarTitleText: '预算计划' }, guests: 'welcome' },
    { path: 'pages/menber/menber', style: { navigationBarTitleText: '项目成员' }, guests: unlessManaged },
    { path: 'pages/target/target', style: { navigationBarTitleText: '目标说明设置' }, guests: unlessManaged },
    { path: 'pages/budgetPlan/budgetPlan', style: { navigationBarTitleText: '预算计划' }, guests: 'signIn' },
    { path: 'pages/addynamic/addynamic', style: { navigationBarTitleText: '添加动态' }, guests: 'signIn' },
    {
      path: 'pages/IncomeComfirm/IncomeComfirm',
      guests: unlessManaged,
      style: { navigationBarTitleText: '收益确权' },
    },
    {
      path: 'pages/IncomeComfirm/rewardSettings/rewardSettings',
      guests: 'signIn',
      style: { navigationBarTitleText: '打赏设置' },
    },
    {
      path: 'pages/IncomeComfirm/sendInterests/sendInterests',
      guests: 'signIn',
      style: { navigationBarTitleText: '赠送权益' },
    },
    {
      path: 'pages/IncomeComfirm/issueComtion/issueComtion',
      guests: 'signIn',
      style: { navigationBarTitleText: '发布投资确权' },
    },
    {
      path: 'pages/IncomeComfirm/changeDetail/changeDetail',
      guests: 'signIn',
      style: { navigationBarTitleText: '变动明细' },
    },
    { path: 'pages/transfer/transfer', guests: 'welcome', style: { navigationBarTitleText: '权益转让' } },
    {
      path: 'pages/distribution/distribution',
      guests: 'welcome',
      style: { navigationBarTitleText: '收益分配' },
    },
    {
      path: 'pages/profitDetail/profitDetail',
      guests: 'welcome',
      style: { navigationBarTitleText: '查看明细' },
    },
    {
      path: 'pages/applyInvestor/applyInvestor',
      guests: 'signIn',
      style: { navigationBarTitleText: '申请加入' },
    },
    {
      path: 'pages/billAnnou/billAnnou',
      guests: unlessManaged,
      style: { navigationBarTitleText: '账单公布' },
    },
    {
      path: 'pages/editProject/editProject',
      style: { navigationBarTitleText: '项目管理' },
      guests: 'signIn',
    },
    {
      path: 'pages/founders/founders',
      guests: 'signIn',
      style: { navigationBarTitleText: '邀请核心创始人' },
    },
    {
      path: 'pages/lastDevement/lastDevement',
      style: { navigationBarTitleText: '最新动态' },
      guests: 'signIn',
    },
    { path: 'pages/addNewBill/addNewBill', guests: 'signIn', style: { navigationBarTitleText: '添加账单' } },
    {
      path: 'pages/joinProject/joinProject',
      style: { navigationBarTitleText: '参加的项目' },
      guests: 'signIn',
    },
    {
      path: 'pages/projectMatch/projectMatch',
      style: { navigationBarTitleText: '项目撮合' },
      guests: unlessOwn,
    },
    {
      path: 'pages/rightsTransfer/rightsTransfer',
      guests: 'welcome',
      style: { navigationBarTitleText: '确权转让' },
    },
    {
      path: 'pages/investDemand/investDemand',
      guests: 'welcome',
      style: { navigationBarTitleText: '投资需求' },
    },
    {
      path: 'pages/investDemand/invesApply',
      guests: 'signIn',
      style: { navigationBarTitleText: '申请投资' },
    },
    {
      path: 'pages/investApplyList/investApplyList',
      guests: 'signIn',
      style: { navigationBarTitleText: '投资申请列表' },
    },
    {
      path: 'pages/myInvestList/myInvestList',
      guests: 'signIn',
      style: { navigationBarTitleText: '我的投资列表' },
    },
    { path: 'pages/myInvestList/myRight', guests: 'signIn', style: { navigationBarTitleText: '确权管理' } },
    {
      path: 'pages/myInvestList/applyTransfer',
      guests: 'signIn',
      style: { navigationBarTitleText: '申请转让' },
    },
    { path: 'pages/ItemFilter/ItemFilter', style: { navigationBarTitleText: '项目筛选' }, guests: 'welcome' },
    {
      path: 'pages/inviteInfo/inviteList',
      style: { navigationBarTitleText: '项目邀请列表' },
      guests: 'signIn',
    },
  ],
}
