/*
 * Checks which user centre page follows from the user, the enterprise in the store and three
 * server replies. Each case prepares the store and the shared `answers`, awaits `settleIdentity`,
 * and then reads the result through `centrePage` or `AppStore`. The rest of the API module stays
 * real.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { setUser, type UserInfo } from '@/app/session'
import { AppStore, setFirmInfo, setTabsNum } from '@/app/store'
import { clearStorage } from '@/platform/storage'
import { centrePage, settleIdentity } from './identity'

/**
 * Hoisted because `vi.mock` is moved above the imports, where an ordinary constant wouldn't exist
 * yet.
 */
const answers = vi.hoisted(() => ({ firm: {} as unknown, codes: [] as unknown, credits: {} as unknown }))
/**
 * The text 'refused' makes a call reject; any other value arrives as the data of a successful
 * reply.
 */
const answer = (data: unknown) =>
  data === 'refused' ? Promise.reject('refused') : Promise.resolve({ code: 0, data })
vi.mock('@/utils/api', async (original) => ({
  ...(await original<object>()),
  getfirm: () => answer(answers.firm),
  getUserCode: () => answer(answers.codes),
  getCredits: () => answer(answers.credits),
}))

const member = { id: '1', enterpriseId: '7' }
const approved = { id: '7', auditStatus: 1 }

beforeEach(() => {
  clearStorage()
  setUser(member)
  setFirmInfo(null)
  setTabsNum(0)
  // The stubs read this same object at each call, so it is filled rather than replaced. Setting
  // all three keys keeps one case's replies out of the next.
  Object.assign(answers, {
    firm: approved,
    codes: [{ code: 'mallapi:enterprise:order:list' }],
    credits: { amount: '100.3', waitRepayAmount: 0.1 },
  })
})

interface Case {
  user?: UserInfo
  /** The enterprise is already in the store. */
  known?: boolean
  /**
   * Zero alone doesn't settle the page: with a known enterprise it means the user's own centre,
   * but a member whose enterprise is new to the store still gets `DIY_E_CENTER`.
   */
  identity?: number
  firm?: unknown
  codes?: unknown
  credits?: unknown
}

// Refusals weigh differently: without permission codes the enterprise page is withheld, while a
// missing credit or an untold but known enterprise leaves it in place.
it.each<[string, Case, string]>([
  ['a user without an enterprise', { user: { id: '1' } }, 'DIY_HOME_CENTER'],
  ['a member of an approved enterprise', {}, 'DIY_E_CENTER'],
  ['a member who has chosen to act for themselves', { known: true, identity: 0 }, 'DIY_HOME_CENTER'],
  ['a member who already acts for it', { known: true, identity: 1 }, 'DIY_E_CENTER'],
  [
    'an enterprise under review',
    { known: true, identity: 1, firm: { id: '7', auditStatus: 0 } },
    'DIY_HOME_CENTER',
  ],
  [
    'a known member whose enterprise isn’t told',
    { known: true, identity: 1, firm: 'refused' },
    'DIY_E_CENTER',
  ],
  ['an approval that comes as a text', { firm: { id: '7', auditStatus: '1' } }, 'DIY_E_CENTER'],
  ['refused permission codes', { codes: 'refused' }, 'DIY_HOME_CENTER'],
  ['a member who may not ask for the credit', { credits: 'refused' }, 'DIY_E_CENTER'],
])('%s sees %s', async (_, { user = member, known, identity = 0, ...server }, page) => {
  if (known) setFirmInfo(approved)
  setTabsNum(identity)
  // `server` holds just the replies that the case names; the others keep their values from
  // `beforeEach`.
  Object.assign(answers, server)
  await settleIdentity(user)
  expect(centrePage()).toBe(page)
})

it('keeps the credit left and the permission codes', async () => {
  await settleIdentity(member)
  // The credit left is the amount less what awaits repayment: '100.3' as a text and 0.1 as a
  // number give 100.2.
  expect(AppStore.firm_info).toMatchObject({ id: '7', creditsSum: 100.2 })
  expect(AppStore.firm_code).toEqual(['mallapi:enterprise:order:list'])
})

it('gives no enterprise to somebody who has signed out meanwhile', async () => {
  // Not awaited here, so the storage is cleared before any reply can be handled; awaiting it at
  // once would miss the case.
  const settled = settleIdentity(member)
  clearStorage()
  await settled
  expect(AppStore.firm_info).toBeNull()
})
