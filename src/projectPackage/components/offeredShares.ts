import { ledger } from '@/app/ledger'
import { accAdd } from '@/common/decimal'
import { serverTime } from '@/platform/clock'

interface Offer {
  project: string
  /** What is offered, in percent. */
  ratio: number
  /** What the user held then: once they hold more or less, the offer has been decided on. */
  held: number
}

/** The service takes offers of shares and doesn't tell of those that are under review. */
const offers = ledger<Offer>('offeredShares', { days: 30 })

export const noteOffer = (offer: Offer) => void offers.note(`${offer.project}-${serverTime()}`, offer)

/** What the user has offered of what they hold of a project, and nobody has decided on yet, in percent. */
export const sharesOffered = (project: string, held: number) =>
  offers
    .open()
    .filter(({ data }) => data.project === project && data.held === held)
    .reduce((sum, { data }) => accAdd(sum, data.ratio), 0)
