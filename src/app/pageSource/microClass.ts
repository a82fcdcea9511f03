import type { SubPackage } from './types'

export const microClass: SubPackage = {
  root: 'microClass',
  pages: [
    {
      path: 'pages/classCategory/classCategory',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程分类',
        navigationBarBackgroundColor: '#fff',
      },
    },
    { path: 'pages/order/order-confirm/index' },
    { path: 'pages/order/order-list/index' },
    {
      path: 'pages/childrenCategory/childrenCategory',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程分类',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/classDetails/classDetails',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/signalClassDetails/signalClassDetails',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '单课报名',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/teacherDetails/teacherDetails',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '教师详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/courseRgistration/courseRgistration',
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
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '系列课报名',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/courseOrder/courseOrder',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程订单',
        navigationBarBackgroundColor: '#fff',
      },
    },
    {
      path: 'pages/coursePlay/coursePlay',
      style: {
        navigationStyle: 'default',
        navigationBarTitleText: '课程详情',
        navigationBarBackgroundColor: '#fff',
      },
    },
    { path: 'pages/pay/index', style: { navigationBarTitleText: '收银台' } },
    {
      path: 'pages/examination/examinationQuestions/examinationQuestions',
      style: { navigationBarTitleText: '考试' },
    },
    { path: 'pages/examination/scoreList/scoreList', style: { navigationBarTitleText: '考试记录' } },
    {
      path: 'pages/examination/examinationResults/examinationResults',
      style: { navigationBarTitleText: '结果展示' },
    },
    { path: 'pages/examination/questionMaking/questionMaking', style: { navigationBarTitleText: '考题' } },
    { path: 'pages/exerciseChallenge/exerciseChallenge', style: { navigationBarTitleText: '习题闯关' } },
    {
      path: 'pages/exerciseChallenge/exerciseGroup/exerciseGroup',
      style: { navigationBarTitleText: '习题组' },
    },
    {
      path: 'pages/exerciseChallenge/knowledgePointExercises/knowledgePointExercises',
      style: { navigationBarTitleText: '知识点习题' },
    },
    {
      path: 'pages/exerciseChallenge/knowledgePointExercises/kpePaper',
      style: { navigationBarTitleText: '知识点下的试卷' },
    },
    {
      path: 'pages/exerciseChallenge/questionMaking/questionMaking',
      style: { navigationBarTitleText: '答题中' },
    },
    {
      path: 'pages/exerciseChallenge/exerciseResults/exerciseResults',
      style: { navigationBarTitleText: '结果展示' },
    },
    { path: 'pages/offlineLession/offlineLessionDetail', style: { navigationBarTitleText: '线下课程详情' } },
    { path: 'pages/offlineLession/offlineSubmit', style: { navigationBarTitleText: '提交报名' } },
    { path: 'pages/offlineLession/timeTable', style: { navigationBarTitleText: '课程表' } },
    { path: 'pages/offlineLession/classHour', style: { navigationBarTitleText: '剩余课时' } },
    { path: 'pages/offlineLession/classPurchaseRecord', style: { navigationBarTitleText: '购课记录' } },
    { path: 'pages/offlineLession/notify', style: { navigationBarTitleText: '教学通知' } },
    { path: 'pages/offlineLession/leaveApplication', style: { navigationBarTitleText: '申请请假' } },
    { path: 'pages/offlineLession/createStudent', style: { navigationBarTitleText: '新增学员' } },
  ],
}
