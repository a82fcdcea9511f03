/*
 * Works out from a bargain's record how far the price is cut and which steps the page offers. One
 * list of steps is the same for everybody, the other depends on who looks; both are made of pairs
 * of a condition and a step, of which those that hold are kept in order. The activity and the
 * bargain that a user has begun in it have a status each, and the conditions often combine the
 * two.
 */
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { accDiv, accMul, accSub } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import type { PromotionStep } from '@/components/promotions/PromotionSteps.vue'
import type { BargainRecord } from '@/utils/api'

/** How far friends have cut the price down. */
export function progressOf({ goodsSku, bargainPrice, bargainUser }: BargainRecord) {
  // The most that can be cut: 80 for a price of 100 and a floor of 20.
  const canCutPrice = accSub(goodsSku?.salesPrice, bargainPrice)
  const havCutPrice = Number(bargainUser?.havBargainAmount) || 0
  // A floor at or above the price leaves nothing to cut. Treating it as complete also keeps the
  // division below from a divisor of zero.
  const whole = isCode(bargainUser?.isBuy, 1) || canCutPrice <= 0
  // A cut of 30 out of 80 gives 37.5. The share isn't capped, so a cut of 100 gives 125.
  const share = whole ? 100 : accMul(accDiv(havCutPrice, canCutPrice), 100)
  return {
    havCutPrice,
    missing: Math.max(0, accSub(canCutPrice, havCutPrice)),
    /** In percent, and as it is written. */
    share,
    cutPercent: whole ? '100%' : `${share.toFixed(2)}%`,
    price: accSub(goodsSku?.salesPrice, havCutPrice),
  }
}

/** `start`: the viewer's own bargain, the first or a new one. `another`: the page of the activity, for a friend. */
export type BargainStep = 'start' | 'invite' | 'help' | 'another' | 'buy'
type Step = PromotionStep<BargainStep>

/**
 * Conditions don't exclude one another: several steps may come out, in the order in which they are
 * listed. Every text is built beforehand, also for steps that are then dropped.
 */
const shown = (steps: [boolean, Step][]) => steps.filter(([holds]) => holds).map(([, step]) => step)

/** How the bargain stands, for everybody. */
export function stateSteps({ enable, status, bargainUser }: BargainRecord): Step[] {
  const closed: Step = { text: t('bargainDetail.bargainingclosed') }
  const expired: Step = { text: t('bargainDetail.Activityexpired') }
  // Nobody has begun a bargain here, so the activity alone decides. Closed and not yet started can
  // both hold, and then both are told.
  if (!bargainUser)
    return shown([
      [
        isCode(enable, 1) && isCode(status, 1),
        { text: t('bargainDetail.Initiatebargaining'), does: 'start' },
      ],
      [isCode(enable, 0), closed],
      [isCode(status, 0), { text: t('bargainDetail.notstarted') }],
      [isCode(status, 2), expired],
    ])
  // This is the status of the user's bargain, not of the activity: 0 while it runs, 1 when it is
  // completed.
  const runs = isCode(bargainUser.status, 0)
  // A bargain bought before reaching the floor still has status 0, but counts as completed. One
  // with status 2 in an activity that goes on matches nothing here; viewerSteps then offers a new
  // start.
  return shown([
    [
      isCode(enable, 1) && runs && isCode(bargainUser.isBuy, 0),
      { text: t('bargainDetail.helpchop'), does: 'invite' },
    ],
    [isCode(enable, 0), closed],
    [
      isCode(bargainUser.status, 1) || (runs && isCode(bargainUser.isBuy, 1)),
      { text: t('bargainDetail.Bargainingcompleted'), done: true },
    ],
    [isCode(status, 2), expired],
  ])
}

/** What the viewer can do besides. A guest is only offered to help, which begins with signing in. */
export function viewerSteps(bargain: BargainRecord, viewerId: string | undefined): Step[] {
  const { enable, status, bargainUser } = bargain
  if (!bargainUser) return []
  const isOwner = bargainUser.userId === viewerId
  const runs = isCode(bargainUser.status, 0)
  const bought = isCode(bargainUser.isBuy, 1)
  // Either the cutting is completed, or floorBuy 0 allows buying at the price reached so far.
  const buyable = isCode(bargainUser.status, 1) || isCode(bargainUser.floorBuy, 0)
  const help: [boolean, Step] = [
    !isOwner && isCode(enable, 1) && runs && !bargainUser.bargainCut,
    { text: t('bargainDetail.aknife'), does: 'help' },
  ]
  // A guest isn't the owner, so without this return the step to a new bargain would be offered as
  // well.
  if (!viewerId) return shown([help])
  // For an owner, buying needs isBuy 0, and a purchase brings the new start instead. With 30 cut
  // from 100 the button shows the price 70.
  return shown([
    help,
    [!isOwner && runs && Boolean(bargainUser.bargainCut), { text: t('bargainDetail.beencut') }],
    [!isOwner, { text: t('bargainDetail.newbargaining'), does: 'another', quiet: true }],
    [
      isOwner && buyable && isCode(bargainUser.isBuy, 0),
      {
        text: `${globalData.currencySymbol}${progressOf(bargain).price} ${t('bargainDetail.bargainprice')}`,
        does: 'buy',
      },
    ],
    [
      bought || (isCode(status, 1) && isCode(bargainUser.status, 2)),
      { text: t('bargainDetail.reInitiatebargaining'), does: 'start' },
    ],
  ])
}
