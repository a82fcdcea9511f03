/*
 * Keeps the students, lesson orders and weekly classes of offline lessons in one `book` reached
 * through the context. An order needs a student on file, is priced from its packages, and gets a
 * purchase of the mall only when `mallOrderOf` is first asked for one; `stateOf` then works out
 * its state from that purchase at each reading. Classes are worked out from a weekday and a date,
 * and only the sign-ins are kept, for `lessonOn` to read back.
 */
import type { Context } from 'hono'
import { offlineLessonById } from './courses.ts'
import { noteService, openCounter, purchaseBy } from './orders/book.ts'
import type { Purchase } from './orders/purchase.ts'
import { found, Refusal } from './refusal.ts'
import { courseId, offlineLessons, teachers } from './tenant/courses.ts'
import { shops } from './tenant/shops.ts'
import { timeText } from './tenant/time.ts'
import { isDemo, newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

// Students

export interface Student {
  id: string
  real_name: string
  name: string
  sex: number
  sn: string
  birthday: string
  phone: string
  identity_no: string
}

/**
 * `history` is a constant declared further down, so this function must not run before the module
 * has loaded.
 */
const book = part(() => ({
  students: new Map<string, Student[]>(),
  orders: history(),
  /** Lessons that the student has signed in to by their code. */
  signed: new Set<string>(),
  count: 0,
}))

/** The child of the demo user has been coming for months. */
const child: Student = {
  id: courseId(910_001),
  real_name: '陈果果',
  name: '果果',
  sex: -1,
  sn: 'MM2025-018',
  birthday: '2017-06-01',
  phone: '13800138000',
  identity_no: '440104201706011229',
}

/**
 * The list is stored on the first reading and handed out itself, so what `saveStudent` pushes or
 * assigns lasts. The demo child is copied, or an edit would change the constant for every later
 * book.
 */
export function studentsOf(c: Context, user: User): Student[] {
  const { students } = book(c)
  const own = students.get(user.id) ?? (isDemo(user) ? [{ ...child }] : [])
  students.set(user.id, own)
  return own
}

export function saveStudent(c: Context, user: User, { id, ...given }: Omit<Student, 'id'> & { id?: string }) {
  const students = studentsOf(c, user)
  const record = { ...given, sex: Number(given.sex) }
  if (id) {
    const student = students.find((one) => one.id === id)
    return Object.assign(found(student, '学员不存在'), record)
  }
  if (students.some(({ sn }) => sn === given.sn)) throw new Refusal('学员编号已存在')
  const student = { ...record, id: courseId(910_100 + ++book(c).count) }
  students.push(student)
  return student
}

// Orders

interface Line {
  lesson_id: string
  rates_menu_id: string
  quantity: number
}
interface LessonOrder {
  id: string
  order_sn: string
  userId: string
  lines: Line[]
  /** Yuan. */
  amount: number
  mall?: Purchase
  /** Of long ago, without an order of the mall. */
  isPaid?: boolean
  isCancelled: boolean
}

/** What brought the demo user's child into its classes, and what came to nothing. */
const history = (): LessonOrder[] => {
  const userId = newUser('13800138000').id
  return (
    [
      [2, 1, '20250902193012', true],
      [0, 2, '20250301101530', true],
      [1, 0, '20250118200455', false],
    ] as const
  ).map(([at, chosen, time, isPaid], n) => {
    // Each row holds the place of the lesson, the place of its package, the time and whether it
    // was paid. The first is thus the second package of the third lesson, as order
    // KC20250902193012.
    const lesson = offlineLessons[at]!
    const { id: rates_menu_id, price: amount } = lesson.packages[chosen]!
    return {
      id: courseId(920_900 + n),
      order_sn: `KC${time}`,
      userId,
      lines: [{ lesson_id: lesson.id, rates_menu_id, quantity: 1 }],
      amount,
      isPaid,
      isCancelled: !isPaid,
    }
  })
}

const packageOf = ({ lesson_id, rates_menu_id }: Line) => {
  const { lesson, packages } = found(offlineLessonById(lesson_id), '该课程不存在或已下架')
  return {
    lesson,
    chosen: found(
      packages.find(({ id }) => id === rates_menu_id),
      '请选择套餐',
    ),
  }
}

/** Fen. */
export function priceOf(lines: Line[]) {
  if (!lines.length) throw new Refusal('请选择套餐')
  return lines.reduce((sum, line) => {
    const { lesson, chosen } = packageOf(line)
    if (lesson.sellCount >= lesson.stock) throw new Refusal('该课程名额已满')
    // Rounded to whole fen before multiplying: 19.9 * 100 gives 1989.9999999999998, which becomes
    // 1990, so two of them cost exactly 3980.
    return sum + Math.round(chosen.price * 100) * line.quantity
  }, 0)
}

export function order(c: Context, user: User, lines: Line[]) {
  if (!studentsOf(c, user).length) throw new Refusal('请先完善学员资料')
  const { orders } = book(c)
  // `priceOf` refuses before anything is stored. The length of the list ends the order number, so
  // two orders of the same moment differ.
  const made: LessonOrder = {
    id: courseId(920_001 + orders.length),
    order_sn: `KC${timeText(Date.now()).replaceAll(/\D/g, '')}${orders.length}`,
    userId: user.id,
    lines,
    amount: priceOf(lines) / 100,
    isCancelled: false,
  }
  orders.unshift(made)
  return made
}

const orderBy = (c: Context, user: User, order_sn: string) =>
  found(
    book(c).orders.find((one) => one.order_sn === order_sn && one.userId === user.id),
    '订单不存在',
  )

/** The order of the mall that pays for one of lessons: always the same. */
export function mallOrderOf(c: Context, user: User, order_sn: string) {
  const own = orderBy(c, user, order_sn)
  const { lesson, chosen } = packageOf(own.lines[0]!)
  // `??=` opens the purchase once, and a second request finds the same one. The name is put on it
  // because `stateOf` needs it later for the service note.
  own.mall ??= Object.assign(openCounter(c, user, '', own.amount, ''), {
    name: `${lesson.name} ${chosen.menu_name}`,
  })
  return mallRecord(own.mall)
}
const mallRecord = ({ id, orderNo, paidAt }: Purchase) => ({
  s2b2c_order_info: { isPay: paidAt ? '1' : '0', orderId: id, orderInfos: [{ orderNo }] },
  notify_url: `php/router/lesson/paid/${orderNo}`,
})

/** 11 to be paid, 20 paid, -1 cancelled, or paid back. */
function stateOf(c: Context, user: User, { mall, isPaid, isCancelled, lines }: LessonOrder) {
  // Payment is looked at first, so a paid purchase counts before `isCancelled` and before its
  // deadline.
  if (mall && purchaseBy(c, user, mall.id)?.paidAt) {
    const { lesson } = packageOf(lines[0]!)
    const { name } = mall
    const picUrl = lesson.image_list.split(',')[0]!
    // The first reading after payment adds the service to the purchase, later ones find `orders`
    // filled. The next line relies on an entry being there.
    if (!mall.orders.length) noteService(c, mall, { id: lesson.id, shopId: shops[0]!.id, name, picUrl })
    return mall.orders[0]!.status === '6' ? -1 : 20
  }
  if (isPaid) return 20
  return isCancelled || (mall && mall.payBy <= Date.now()) ? -1 : 11
}

export function cancel(c: Context, user: User, order_sn: string) {
  const own = orderBy(c, user, order_sn)
  if (stateOf(c, user, own) !== 11) throw new Refusal('订单状态已变化，请刷新')
  own.isCancelled = true
  // Moves the deadline to now, so the purchase lapses along with the order.
  if (own.mall) own.mall.payBy = Date.now()
}

export const ordersOf = (c: Context, user: User) =>
  book(c)
    .orders.filter(({ userId }) => userId === user.id)
    .map((own) => {
      const { lesson, chosen } = packageOf(own.lines[0]!)
      const mall = own.mall && mallRecord(own.mall)
      return {
        id: own.id,
        order_sn: own.order_sn,
        pay_status: stateOf(c, user, own),
        lessonInfo: { name: lesson.name, image_list: lesson.image_list },
        total_hours: chosen.class_hours,
        quantity: own.lines[0]!.quantity,
        total_amount: own.amount.toFixed(2),
        create_order_info: mall?.s2b2c_order_info ?? null,
        notifyUrl: mall?.notify_url ?? '',
      }
    })

// Classes with a lesson a week

const day = 86_400_000
interface Team {
  id: string
  name: string
  lesson: string
  room: string
  teacher: string
  /** 0 is Sunday. */
  weekday: number
  from: string
  to: string
  /** Hours bought. */
  hours: number
}

const teams: Team[] = [
  {
    id: courseId(930_001),
    name: '少儿工夫茶 周六班',
    lesson: offlineLessons[0]!.name,
    room: '恩宁路店 二楼茶室',
    teacher: teachers[0]!.name,
    weekday: 6,
    from: '10:00:00',
    to: '11:30:00',
    hours: 48,
  },
  {
    id: courseId(930_002),
    name: '少儿花艺 周三班',
    lesson: offlineLessons[2]!.name,
    room: '山野花房 长桌',
    teacher: teachers[2]!.name,
    weekday: 3,
    from: '16:30:00',
    to: '17:30:00',
    hours: 16,
  },
]

/** Whoever has just bought lessons is put into a class by the shop, later. */
export const teamsOf = (user: User) => (isDemo(user) ? teams : [])
export const teamBy = (user: User, id: string) =>
  found(
    teamsOf(user).find((one) => one.id === id),
    '班级不存在',
  )

/** The lesson of a day, if the class has one. `date` is local. */
export function lessonOn(c: Context, team: Team, date: string) {
  // Noon is read as local time; a bare date would be read as UTC and could fall on another
  // weekday. `weeks` is 0 for the seven days ahead and -1 for the seven behind. An unreadable date
  // gives undefined.
  const noon = new Date(`${date}T12:00:00`)
  const weeks = Math.floor((noon.getTime() - Date.now()) / (7 * day))
  if (noon.getDay() !== team.weekday || weeks < -9 || weeks > 8) return undefined
  const id = `${team.id}.${date}`
  const isOver = new Date(`${date}T${team.to}`).getTime() < Date.now()
  // The list runs backwards from last week: -1 takes the first entry, 1, and -4 the fourth, 3. At
  // 11:45 a lesson that ended at 11:30 still has week 0, as noon is ahead; place -1 is empty and 1
  // stands in.
  const past = [1, 1, 1, 3, 1, 1, 5, 1, 4][-weeks - 1] ?? 1
  return {
    id,
    lessonInfo: { name: team.lesson },
    roomInfo: { name: team.room },
    teacherInfo: { name: team.teacher },
    classInfo: { name: team.name },
    day_date: date,
    start_time: `${date} ${team.from}`,
    end_time: `${date} ${team.to}`,
    signStatus: isOver ? past : book(c).signed.has(id) ? 1 : 0,
  }
}

/** Each day from one to another, both as "2026-5-01". */
export function daysBetween(first: string, last: string) {
  // Noon keeps a shift of the clocks from moving a day to its neighbour, and rounding evens out
  // the hour. From "2026-5-01" to "2026-5-03" are 2 days, plus 1 makes three entries; a last day
  // before the first gives none.
  const [from, to] = [first, last].map((text) => {
    const [year, month, date] = text.split('-').map(Number)
    return new Date(year!, month! - 1, date, 12).getTime()
  }) as [number, number]
  return Array.from({ length: Math.round((to - from) / day) + 1 }, (_, at) =>
    timeText(from + at * day).slice(0, 10),
  )
}

/** The newest first. */
export function pastLessons(c: Context, team: Team) {
  const today = timeText(Date.now()).slice(0, 10)
  // Seventy days reach beyond the nine weeks that `lessonOn` answers for. Status 0 is filtered
  // out, so today's lesson appears before its end only when signed.
  return daysBetween(timeText(Date.now() - 70 * day).slice(0, 10), today)
    .flatMap((date) => lessonOn(c, team, date) ?? [])
    .filter(({ signStatus }) => signStatus)
    .toReversed()
}

/**
 * The id must be the team's id, a dot and the date, as `lessonOn` builds it, or the sign-in isn't
 * found. Repeating it changes nothing.
 */
export const signIn = (c: Context, lessonId: string) => void book(c).signed.add(lessonId)
