import { shallowRef } from 'vue'
import { $onLaunched } from '@/app/launch'
import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { onShare } from '@/common/js/share'
import { shareToChat } from '@/components/sharing/useShareMenu'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showLoading, showModal, showToast, type ModalOptions } from '@/platform/dialogs'
import { frontPage, onShow, usePage } from '@/platform/pages'
import { attempt, inBackground, isUnanswered, listOf, refusalWords, type Id } from '@/utils/api'

/** What a friend gets. Nobody could take the gift otherwise. */
interface GiftLink {
  title: string
  path: string
  /** What its giver calls it, if not the same. */
  name?: string
}

/** What has left its owner, or may have, and isn't known to have reached anybody. */
export interface UnsentGift {
  id: string
  title: string
  /** Otherwise nobody knows yet. */
  hasLeft: boolean
  /** Its link has been sent or copied. */
  isSent: boolean
}

/** One kind of what users give away. */
interface Giving<Given> {
  /** Its name in the ledger, which keeps it for a day: then the server gives it back. */
  kind: string
  /** No server ever gives it back. It is kept, sent or not, until its giver has taken it back or put it away. */
  isForGood?: boolean
  linkOf: (given: Given, id: string) => GiftLink
  /** What the user is asked before it leaves. */
  consent?: (given: Given) => ModalOptions
  /** Has it leave its owner, and gives it as the server knows it then. */
  launch: (given: Given, id: string) => Promise<Given>
  /** What the user is asked once it has left. */
  question: (given: Given) => ModalOptions
  /** What the question's second button does; that of what is kept for good only closes. */
  takeBack: (given: Given, id: string) => Promise<unknown>
  /** Whether the server's lists show it with its owner. Rejects when they don't come. */
  isHeld: (given: Given, id: string) => Promise<boolean>
  /** Called when something may have moved. */
  changed: () => unknown
}

type Place = 'here' | 'away'

/** Without `hasLeft` nobody knows where it is, for an answer got lost: a list has to tell. */
type Kept<Given> = Given & { hasLeft?: boolean; isSent?: boolean }

/** What a server is moving at this moment: no list tells where it is. */
const moving = new Set<string>()

/** A gift that somebody has received, or that has come back, can't be taken back: only the refusal's words tell. */
export const saysOver = (failure: unknown) =>
  /已[经經]?被?([领領]取|返[还還]|退[回还還])/.test(refusalWords(failure))

/** Whether a list of the server's has a record, on whichever page. */
export async function isListed(
  id: Id,
  load: (page: { current: number; size: number }) => Promise<{ data?: { records?: { id: Id }[] } | null }>,
): Promise<boolean> {
  let last = ''
  for (let current = 1; ; current++) {
    const { data } = await load({ current, size: 50 })
    if (!data) return Promise.reject('no list')
    const ids = listOf(data.records).map((one) => String(one.id))
    if (ids.includes(String(id))) return true
    // Some servers give their last page again for whatever lies beyond.
    if (!ids.length || ids.join() === last) return false
    last = ids.join()
  }
}

/**
 * Has the page give things away: `give` has one leave its owner, and then the user sends its link or takes it back. The
 * link is kept from before the request until it is sent, or until the server has said, itself or by its lists, that the
 * thing is with its owner or in other hands. So whatever answer gets lost, `unsent` has it.
 */
export function useGifts<Given extends object>(giving: Giving<Given>) {
  const { kind, isForGood, linkOf, consent, launch, question, takeBack, isHeld, changed } = giving
  const page = usePage()
  const gifts = ledger<Kept<Given>>(kind, { days: isForGood ? 3650 : 1 })
  const find = (id: string) => gifts.open().find((gift) => gift.id === id)

  const unsent = shallowRef<UnsentGift[]>([])
  const readUnsent = () =>
    void (unsent.value = gifts.open().map(({ id, data }) => {
      const { title, name = title } = linkOf(data, id)
      return { id, title: name, hasLeft: Boolean(data.hasLeft), isSent: Boolean(data.isSent) }
    }))

  const link = shallowRef<GiftLink>({ title: '', path: '' })
  onShare(() => ({ ...link.value, imageUrl: '' }))

  function forget(id: string) {
    gifts.settle(id)
    readUnsent()
  }
  function put(id: string, given: Given, place: Place) {
    if (place === 'here') return forget(id)
    gifts.note(id, { ...given, hasLeft: true })
    readUnsent()
  }

  /** Where it is; nothing while nobody knows. */
  async function whereIs(id: string): Promise<Place | undefined> {
    const gift = find(id)
    if (!gift) return 'here'
    const { hasLeft, isSent } = gift.data
    // Its owner may have opened its own link, on another phone too.
    if (hasLeft && !isSent) return 'away'
    const isHere = await inBackground(() => isHeld(gift.data, id))
    if (moving.has(id)) return undefined
    if (isHere === undefined) return hasLeft ? 'away' : undefined
    // It has moved since the question.
    if (find(id)?.at !== gift.at) return whereIs(id)
    const place = isHere ? 'here' : 'away'
    if (isHere || !hasLeft) put(id, gift.data, place)
    return place
  }

  /** Has the server move it away from a place, and tells where it is then. */
  async function move(id: string, given: Given, from: Place, call: () => Promise<Given>) {
    moving.add(id)
    // The client may be closed before the answer.
    gifts.note(id, { ...given, hasLeft: false })
    let isLost = false
    try {
      put(id, await call(), from === 'here' ? 'away' : 'here')
    } catch (failure) {
      if (failure instanceof Error) throw failure
      isLost = isUnanswered(failure)
      if (!isLost) put(id, given, saysOver(failure) ? 'here' : from)
    } finally {
      moving.delete(id)
    }
    const place = await whereIs(id)
    // It isn't true that this has failed.
    if (isLost && place !== from) dropMessages()
    if (place) void inBackground(async () => changed())
    return place
  }

  /** Works on a gift while the page waits. Gives where it is, if the user is still there to go on with it. */
  async function settled(work: () => Promise<Place | undefined>) {
    const hide = showLoading(t('showLoadingTitle.give'), true)
    const place = await work().finally(hide)
    readUnsent()
    if (frontPage() !== page) return undefined
    if (!place) showToast(t('bagDetail.unconfirmed'))
    return place
  }

  const comeBack = (id: string, given: Given) =>
    move(id, given, 'away', () => takeBack(given, id).then(() => given))

  /** Gives whether the user has sent the link, or has it to paste. */
  async function sendLink(id: string, given: Given): Promise<boolean> {
    const { title, path } = linkOf(given, id)
    link.value = { title, path }
    const outcome = await attempt(shareToChat(page))
    if (!outcome || outcome === 'cancelled') return false
    if (outcome === 'copied') showToast(t('widgets.linkCopied'))
    if (!isForGood) forget(id)
    else put(id, { ...given, isSent: true }, 'away')
    return true
  }

  async function ask(id: string): Promise<void> {
    const given = find(id)?.data
    if (!given) return
    const { confirm, cancel } = await showModal({ ...question(given), confirmText: t('bagDetail.sendOut') })
    if (cancel && !isForGood) await settled(() => comeBack(id, given))
    if (confirm && !(await sendLink(id, given))) return ask(id)
  }

  /** What has left already, or may have, leaves no second time when it is asked for again. */
  const { submit: give } = useSubmitGuard(async (id: string, given?: Given) => {
    if (given && consent && !(await showModal(consent(given))).confirm) return
    const place = await settled(async () => {
      const known = await whereIs(id)
      return known === 'here' && given ? move(id, given, 'here', () => launch(given, id)) : known
    })
    if (place === 'here') showToast('赠送失败')
    if (place === 'away') await ask(id)
  })

  /** What was sent before is sent again without a question. */
  const { submit: send } = useSubmitGuard(async (id: string) => {
    const given = find(id)?.data
    if (given?.isSent && given.hasLeft) await sendLink(id, given)
    else await give(id)
  })

  /** Gives true once it can't be taken any more: it is the user's again, or a friend's who was quicker. */
  const { submit: fetchBack } = useSubmitGuard(async (id: string) => {
    const place = await settled(async () => {
      const known = await whereIs(id)
      const given = find(id)?.data
      return known === 'away' && given ? comeBack(id, given) : known
    })
    return place === 'here'
  })

  const { submit: putAway } = useSubmitGuard(async (id: string) => {
    const { confirm } = await showModal({
      content: t('bagDetail.mayPutAway'),
      confirmText: t('bagDetail.putAway'),
    })
    if (confirm) forget(id)
  })

  /** Looks for those whose answers got lost, and for what its owner has again. */
  const lookFor = () => Promise.all(gifts.open().map(({ id }) => whereIs(id)))
  onShow(() => {
    readUnsent()
    void $onLaunched.then(lookFor)
  })

  return { unsent, give, send, fetchBack, putAway, forget }
}
