/*
 * Describes one subpackage as plain data: a root, and below it the pages with their window
 * settings and what a guest finds on each. Nothing runs here; the page table takes the object in
 * and joins the root to each path, so `pages/pay/index` is opened as
 * `/microClass/pages/pay/index`. Courses can mostly be looked at without an account, while paying,
 * order lists and examinations put the login page in the page's place. The root has to equal the
 * name of the module, since the test of the table compares the two.
 */
import type { SubPackage } from './types'

/**
 * The mark belongs to a single page and is not inherited from its folder:
 * `knowledgePointExercises` is open to guests, while `kpePaper` beside it asks for the sign-in.
 * `welcome` is also a promise about the page's code: once such a page loads something by itself
 * that needs a session, the mark no longer holds. `applicationSuccess`, `notify` and
 * `leaveApplication` have no mark, so a guest sees them until a call is refused. Titles do not
 * identify a page, as `classDetails` and `coursePlay` share one. Pages that give only a title take
 * the navigation style and bar colour of the default window.
 */
export const microClass: SubPackage = {
  root: 'microClass',
  pages: [
    {
      path: 'pages/classCategory/classCategory',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程分类',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/courseList/courseList',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '搜索课程',
        navigationBarBackgroundColor: '#fff',
      },
    },
    { path: 'pages/order/order-confirm/index', guests: 'signIn' },
    { path: 'pages/order/order-list/index', guests: 'signIn' },
    {
      path: 'pages/childrenCategory/childrenCategory',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程分类',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/classDetails/classDetails',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/signalClassDetails/signalClassDetails',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '单课报名',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/teacherDetails/teacherDetails',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '教师详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/courseRgistration/courseRgistration',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程报名',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/applicationSuccess/applicationSuccess',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '报名成功',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/seriesCourseDetail/seriesCourseDetail',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '系列课报名',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/courseOrder/courseOrder',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程订单',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/coursePlay/coursePlay',
      guests: 'welcome',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    { path: 'pages/pay/index', guests: 'signIn', style: { navigationBarTitleText: '收银台' } },
    {
      path: 'pages/examination/examinationQuestions/examinationQuestions',
      guests: 'signIn',
      style: { navigationBarTitleText: '考试' },
    },
    {
      path: 'pages/examination/scoreList/scoreList',
      guests: 'signIn',
      style: { navigationBarTitleText: '考试记录' },
    },
    {
      path: 'pages/examination/examinationResults/examinationResults',
      guests: 'signIn',
      style: { navigationBarTitleText: '结果展示' },
    },
    {
      path: 'pages/examination/questionMaking/questionMaking',
      guests: 'signIn',
      style: { navigationBarTitleText: '考题' },
    },
    {
      path: 'pages/exerciseChallenge/exerciseChallenge',
      guests: 'signIn',
      style: { navigationBarTitleText: '习题闯关' },
    },
    {
      path: 'pages/exerciseChallenge/exerciseGroup/exerciseGroup',
      guests: 'signIn',
      style: { navigationBarTitleText: '习题组' },
    },
    {
      path: 'pages/exerciseChallenge/knowledgePointExercises/knowledgePointExercises',
      guests: 'welcome',
      style: { navigationBarTitleText: '知识点习题' },
    },
    {
      path: 'pages/exerciseChallenge/knowledgePointExercises/kpePaper',
      guests: 'signIn',
      style: { navigationBarTitleText: '知识点下的试卷' },
    },
    {
      path: 'pages/exerciseChallenge/questionMaking/questionMaking',
      guests: 'signIn',
      style: { navigationBarTitleText: '答题中' },
    },
    {
      path: 'pages/exerciseChallenge/exerciseResults/exerciseResults',
      guests: 'signIn',
      style: { navigationBarTitleText: '结果展示' },
    },
    {
      path: 'pages/offlineLession/offlineLessionDetail',
      guests: 'welcome',
      style: { navigationBarTitleText: '线下课程详情' },
    },
    {
      path: 'pages/offlineLession/offlineSubmit',
      guests: 'signIn',
      style: { navigationBarTitleText: '提交报名' },
    },
    { path: 'pages/offlineLession/timeTable', guests: 'signIn', style: { navigationBarTitleText: '课程表' } },
    {
      path: 'pages/offlineLession/classHour',
      guests: 'signIn',
      style: { navigationBarTitleText: '剩余课时' },
    },
    {
      path: 'pages/offlineLession/classPurchaseRecord',
      guests: 'signIn',
      style: { navigationBarTitleText: '购课记录' },
    },
    { path: 'pages/offlineLession/notify', style: { navigationBarTitleText: '教学通知' } },
    { path: 'pages/offlineLession/leaveApplication', style: { navigationBarTitleText: '申请请假' } },
    {
      path: 'pages/offlineLession/createStudent',
      guests: 'signIn',
      style: { navigationBarTitleText: '新增学员' },
    },
  ],
}
