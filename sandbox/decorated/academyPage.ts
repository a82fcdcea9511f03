/*
 * Describes the academy's decorated page as one constant, put together when the module loads. A
 * poster leads to a beginners' course, and three headed rows of icons lead to online courses,
 * lessons in person and exercises. Ids in the links are taken from the course data, so they follow
 * it when it changes.
 */
import type { DecoratedPage } from '../calls/decoration.ts'
import { courseById } from '../courses.ts'
import { picture } from '../pictures.ts'
import { heading, iconRow, link, pageLook, poster } from '../tenant/design.ts'
import { courseCategories, courseId, teachers } from '../tenant/courses.ts'
import { id } from '../tenant/ids.ts'

/**
 * Routes are given relative to this prefix and may carry a query; the poster's link is written out
 * in full.
 */
const navigation = (...entries: [title: string, drawing: string, route: string][]) =>
  iconRow('/microClass/pages/', ...entries)

const [tea] = courseCategories
/**
 * Course 1002 has to exist, or reading its id below throws on import. The first category and first
 * teacher are needed likewise.
 */
const beginners = courseById(courseId(1002))!

const page: DecoratedPage = {
  pageType: 'DIY_MICRO_PAGE',
  id: id('page', 6),
  page: {
    global: pageLook('学堂', { topNavColor: '#ecf0e5' }),
    value: [
      poster(
        picture('banner', 'teapot.sage', {
          w: 1125,
          h: 600,
          text: '学一件|用得上的小事',
          sub: '泡茶、烤面包、插一瓶花',
          button: '先试看',
        }),
        link(`/microClass/pages/seriesCourseDetail/seriesCourseDetail?id=${beginners.id}`, beginners.name),
      ),
      heading('线上课', '随时看，随时停'),
      navigation(
        ['全部课程', 'book', 'classCategory/classCategory'],
        ['茶事课', 'cup', `childrenCategory/childrenCategory?id=${tea!.id}`],
        ['何伯', 'user', `teacherDetails/teacherDetails?id=${teachers[0]!.id}`],
        ['课程订单', 'card', 'order/order-list/index'],
      ),
      heading('线下课', '到店里来，和老师面对面'),
      navigation(
        ['报名上课', 'people', 'classCategory/classCategory?lessionType=2'],
        ['课程表', 'calendar', 'offlineLession/timeTable'],
        ['剩余课时', 'clock', 'offlineLession/classHour'],
        ['购课记录', 'ticket', 'offlineLession/classPurchaseRecord'],
      ),
      heading('练一练', '学过的，再想一遍'),
      navigation(
        ['考试', 'star', 'examination/examinationQuestions/examinationQuestions'],
        ['习题闯关', 'crown', 'exerciseChallenge/exerciseChallenge'],
        ['知识点', 'leaf', 'exerciseChallenge/knowledgePointExercises/knowledgePointExercises'],
      ),
    ],
  },
}
export default page
