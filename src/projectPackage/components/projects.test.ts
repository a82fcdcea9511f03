/*
 * Checks how a project's stored texts are read and how its shares are judged, merged and sent out
 * as invitations. The reading and merging functions are called directly, mostly with tables of
 * cases. `invite` runs against mocked dialogs and a mocked service, so it is judged by its result
 * and by what those mocks were called with.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { showModal, showToast } from '@/platform/dialogs'
import { checkUsers, inviteUsers } from '@/utils/api/projectPeople'
import { faultIn, invite, promisedRows, renewedRows, type InvitationRow } from './invitations'
import { budgetIn, interestIn, isApproved, picturesOf } from './project'

vi.mock('@/platform/dialogs')
vi.mock('@/utils/api/projectPeople')
// Only the recorded calls are cleared: a resolved value set in one test still holds in the next.
beforeEach(() => void vi.clearAllMocks())

// The list may be a JSON array, an object with numbered keys or plain text with commas. Empty and
// null entries drop out, and a gap in the keys leaves no hole.
test.each([
  ['["a.png","b.png"]', ['a.png', 'b.png']],
  ['["",null,"b.png"]', ['b.png']],
  ['{"0":"a.png","2":"b.png"}', ['a.png', 'b.png']],
  ['null', []],
  ['a.png,b.png', ['a.png', 'b.png']],
  ['', []],
  [undefined, []],
])('the pictures in %s', (image, pictures) => {
  expect(picturesOf({ target_list: { image } })).toEqual(pictures)
  expect(picturesOf({ target_list: null })).toEqual([])
})

// Money becomes text, 1200 turning into '1200'. A null entry is dropped, and JSON that breaks off
// gives an empty list instead of an error.
test('a budget is read as typed, and nothing that can’t be read', () => {
  const rows = [{ name: '场地', money: '1200' }]
  expect(budgetIn('[{"name":"场地","money":1200},null]')).toEqual(rows)
  expect(budgetIn('{"0":{"name":"场地","money":1200}}')).toEqual(rows)
  expect(budgetIn('{"name":')).toEqual([])
})

// A count of 0 is still written out, so it must not pass for a missing one.
test('lists and single projects name the same counts otherwise', () => {
  const text = '3人正参与讨论，0人已决定加入'
  expect(interestIn({ id: 1, discussion_count: 3, proba_join_count: 0 })).toBe(text)
  expect(interestIn({ id: 1, discussUserCount: 3, participationUserCount: 0 })).toBe(text)
})

// Each refused entry differs from the approved one in a single field, so all three conditions are
// needed.
test.each([
  [[], false],
  [[{ in_project: 3, applyStatus: 1, auditStatus: 1 }], false],
  [[{ in_project: 2, applyStatus: 0, auditStatus: 1 }], false],
  [[{ in_project: 2, applyStatus: 1, auditStatus: 0 }], false],
  [[{ in_project: 2, applyStatus: 1, auditStatus: 1 }], true],
])('%j may start a project: %s', (entries, may) => expect(isApproved(entries)).toBe(may))

/**
 * Here `invite_user_id` holds a phone number; `invite` puts the user's id in its place before
 * sending.
 */
const row = (phone: string, share: string): InvitationRow => ({ invite_user_id: phone, equity_profit: share })
const incomplete = '请填写完整成员信息'
const tooMuch = '所有人比例相加不能大于10%'

// Exactly 10 is allowed. Added as floats, 0.3 + 7.9 + 1.8 gives 10.000000000000002, so the sum has
// to allow for rounding. 8 and -3 make only 5, yet fail because each share must itself be above
// zero.
test.each<[string[], string | undefined]>([
  [['4', '6'], undefined],
  [['0.3', '7.9', '1.8'], undefined],
  [['4', '7'], tooMuch],
  [['0'], tooMuch],
  [['8', '-3'], tooMuch],
  [['x'], tooMuch],
  [['4', ''], incomplete],
])('shares of %j: %s', (shares, fault) =>
  expect(faultIn(shares.map((share, at) => row(`1380013800${at}`, share)))).toBe(fault),
)

const founder = { id: 1, user_id: 9, userInfo: { phone: '13800138001' }, equity_profit: 4 }
// Id "9" is the founder's `user_id`, so that entry adds no second row; 17 matches no member and
// keeps its id in `userId`, without a phone number. With neither members nor a usable text the
// result is undefined, not an empty list.
test.each<[string, object[], string | undefined, InvitationRow[] | undefined]>([
  ['a founder', [founder], undefined, [row('13800138001', '4')]],
  // The project knows whom it has invited by their ids, which are no phone numbers.
  [
    'a founder, and somebody who has not answered yet',
    [founder],
    '[{"invite_user_id":"9","equity_profit":"4"},{"invite_user_id":17,"equity_profit":"3"}]',
    [row('13800138001', '4'), { ...row('', '3'), userId: '17' }],
  ],
  ['a phone number', [], '[{"invite_user_id":"13800138001","equity_profit":"3"}]', [row('13800138001', '3')]],
  ['no text', [], undefined, undefined],
  ['a text of nothing', [], 'null', undefined],
  ['half a text', [], '{', undefined],
])('shares are promised to %s', (_, userList, text, rows) =>
  expect(promisedRows([{ id: 1, userList: userList as (typeof founder)[] }], text)).toEqual(rows),
)

// The second argument is what the rows began with, the third what is held now. Untouched rows
// follow the newer state: 1 goes from 3 to 1, 2 disappears and 3 comes in. The user's own changes
// win: 2 raised to 4 stays, 4 is kept, and a removed 1 stays away.
test.each<[string, InvitationRow[], InvitationRow[]]>([
  ['nothing', [row('1', '3'), row('2', '3')], [row('1', '1'), row('3', '2')]],
  ['a share', [row('1', '3'), row('2', '4')], [row('1', '1'), row('3', '2'), row('2', '4')]],
  [
    'somebody new',
    [row('1', '3'), row('2', '3'), row('4', '1')],
    [row('1', '1'), row('3', '2'), row('4', '1')],
  ],
  ['somebody less', [row('2', '3')], [row('3', '2')]],
])('of shares that are newer elsewhere the user has changed %s', (_, rows, sent) =>
  expect(renewedRows(rows, [row('1', '3'), row('2', '3')], [row('1', '1'), row('3', '2')])).toEqual(sent),
)

/**
 * The position of a status becomes the phone number and the id: `users(1, 0)` lets '0' be invited
 * and '1' not.
 */
const users = (...statuses: number[]) => ({
  code: 0,
  data: statuses.map((status, at) => ({ phone: `${at}`, exist: 1, status, userInfo: { id: `u${at}` } })),
})

test('everybody is asked by their id, in the order of the rows', async () => {
  vi.mocked(checkUsers).mockResolvedValue(users(1, 1))
  vi.mocked(inviteUsers).mockResolvedValue({ code: 0, msg: '已邀请', data: null })
  // Blanks around a phone number are dropped, and the Chinese full stop counts as a decimal point.
  expect(await invite(7, [row(' 0 ', '4'), row('1', '0。5')])).toBe(true)
  expect(checkUsers).toHaveBeenCalledWith({ phone: '0,1' })
  const invited = [
    { invite_user_id: 'u0', equity_profit: '4' },
    { invite_user_id: 'u1', equity_profit: '0.5' },
  ]
  expect(inviteUsers).toHaveBeenCalledWith({ project_id: 7, invite_user_list: JSON.stringify(invited) })
  expect(showToast).toHaveBeenCalledWith('已邀请')
})

test('who has been invited before stays invited, without being looked up', async () => {
  vi.mocked(checkUsers).mockResolvedValue(users(1))
  vi.mocked(inviteUsers).mockResolvedValue({ code: 0, data: null })
  // `userId` makes up for the empty phone number. The only answer belongs to the second row, so
  // answers can't be matched to rows by position.
  expect(await invite(7, [{ ...row('', '4'), userId: 'u9' }, row('0', '5')])).toBe(true)
  expect(checkUsers).toHaveBeenCalledWith({ phone: '0' })
  const invited = [
    { invite_user_id: 'u9', equity_profit: '4' },
    { invite_user_id: 'u0', equity_profit: '5' },
  ]
  expect(inviteUsers).toHaveBeenCalledWith({ project_id: 7, invite_user_list: JSON.stringify(invited) })
})

// One user who can't be invited holds back the whole list, and the dialog names that phone number.
test('nobody is asked while one of them can’t be', async () => {
  vi.mocked(checkUsers).mockResolvedValue(users(1, 0))
  expect(await invite(7, [row('0', '4'), row('1', '5')])).toBe(false)
  expect(showModal).toHaveBeenCalledWith(expect.objectContaining({ content: '1' }))
  expect(inviteUsers).not.toHaveBeenCalled()
})

test('only empty rows mean nobody, and only where that is allowed', async () => {
  vi.mocked(inviteUsers).mockResolvedValue({ code: 0, data: null })
  expect(await invite(7, [row('', '')])).toBe(false)
  // A share without a phone number is a half-filled row, not an empty one, so `nobody` doesn't
  // excuse it.
  expect(await invite(7, [row('', '4')], { nobody: true })).toBe(false)
  expect(inviteUsers).not.toHaveBeenCalled()
  expect(await invite(7, [row('', '')], { nobody: true })).toBe(true)
  expect(inviteUsers).toHaveBeenCalledWith({ project_id: 7, invite_user_list: '[]' })
})
