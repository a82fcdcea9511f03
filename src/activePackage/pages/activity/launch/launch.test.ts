/*
 * Checks what a launch form still lacks and which request it turns into. Both tables start from
 * `filled`, a form that lacks nothing, and each row changes only the fields it is about.
 */
import { expect, test } from 'vitest'
import { timeOf } from '@/common/date'
import { emptyForm, launchRequest, missingOf, type LaunchForm } from './launch'

const part = (label: string, value: string) => ({ label, value })
/**
 * The changes are spread last, so that an explicit `undefined` clears a field, as the rows without
 * a region need.
 */
const filled = (changes: Partial<LaunchForm> = {}): LaunchForm => ({
  ...emptyForm(),
  title: '茶会',
  startDate: '2027-03-01',
  startTime: '14:00',
  endDate: '2027-03-01',
  endTime: '16:30',
  region: { province: part('广东省', '44'), city: part('广州市', '4401'), area: part('越秀区', '440104') },
  location: { address: '恩宁路 99 号', longitude: 113.2, latitude: 23.1 },
  ...changes,
})

// Only the first gap is told: with a blank title and no start date it is the title. Spaces count
// as empty, and '' means that nothing is missing.
test.each<[Partial<LaunchForm>, string]>([
  [{}, ''],
  [{ title: ' ', startDate: '' }, '请输入活动标题'],
  [{ cost: '十元' }, 'activity.wrongFee'],
  [{ endTime: '', region: undefined }, '请选择活动时间'],
  [{ region: undefined, location: undefined }, '请选择活动地点'],
  [{ location: undefined }, '请选择详细地址'],
  [{ isLimit: true, peopleQuantity: '' }, '请输入限制人数'],
  [{ isLimit: true, peopleQuantity: '8' }, ''],
  [{ deadline: 2, releaseType: 3 }, '请选择指定截止时间'],
  [{ releaseType: 3 }, '请选择指定发布时间'],
])('%o lacks "%s"', (changes, missing) => expect(missingOf(filled(changes))).toBe(missing))

/**
 * A fixed time, so that the first row can expect it as `pushTime`.
 */
const now = timeOf('2027-01-02 03:04:05')
// `toMatchObject` compares just the fields named here. Without a deadline of its own, enrolment
// closes when the activity starts. 30 people without `isLimit` still give an `isRecruitNum` of 1.
test.each<[Partial<LaunchForm>, object]>([
  [
    {},
    {
      amount: '',
      picture: '',
      startTime: '2027-03-01 14:00:00',
      endTime: '2027-03-01 16:30:00',
      signCloseTime: '2027-03-01 14:00:00',
      pushTime: '2027-01-02 03:04:05',
      isRecruitNum: 1,
      otherParam: [{ key: '姓名', is_require: true, is_secret: false }],
      county: '440104',
    },
  ],
  [{ cost: '19。9' }, { amount: '19.9' }],
  [{ peopleQuantity: '30' }, { isRecruitNum: 1, recruitNum: '30' }],
  [
    { deadline: 2, deadlineDate: '2027/02/27 18:00', releaseType: 3, releaseDate: '2027/02/01 08:30' },
    { signCloseTime: '2027/02/27 18:00:00', pushTime: '2027/02/01 08:30:00', status: 3 },
  ],
])('%o is launched as %o', (changes, request) =>
  expect(launchRequest(filled(changes), {}, now)).toMatchObject({ shopId: '', shopName: '', ...request }),
)
