import { computed, onUnmounted, shallowRef, watch } from 'vue'
import { catchUp } from '@/app/launch'
import { afterAbsence } from '@/components/use/afterAbsence'
import { whenLineReturns } from '@/platform/line'
import { holdPlace, frontPage } from '@/platform/pages'
import { usePopWindow } from './popWindow'
import {
  attempt,
  inBackground,
  type ApiReply,
  type DecoratedPageReply,
  type DiyComponent,
  type PageComponent,
} from '@/utils/api'
import type { LinkAuthor } from '@/utils/links'
import { renderers } from './renderers'

/** What a host holds until a description has arrived. */
export const emptyPage = (): PageComponent => ({
  global: { title: '', popWindow: { imageUrl: '', count: -1, link: {} } },
})

type Ask = () => Promise<ApiReply<DecoratedPageReply | null | undefined>>

/** Who decorates the home of that page type: a shop's is laid out by whoever runs the shop. */
export const authorOfHome = (pageType: string): LinkAuthor =>
  pageType === 'DIY_SHOP_INDEX' ? 'others' : 'tenant'

/** ms */
const patience = 10_000

export type LoadOutcome =
  /** A description with components is shown. */
  | 'shown'
  /** The reply has a description without components, or none. */
  | 'empty'
  /** The reply is no success, or has no data. */
  | 'refused'
  /** No reply; the user has been told. */
  | 'failed'
  /** A later load has taken over. */
  | 'overtaken'

/**
 * The page's components, when they are a list. An entry that is no component keeps its place, which counts, but
 * nothing is drawn there.
 */
const componentsOf = ({ value }: Partial<PageComponent>): DiyComponent[] | undefined =>
  Array.isArray(value)
    ? (value as (DiyComponent | null)[]).map((element) =>
        element && typeof element === 'object' ? element : { controller: '' },
      )
    : undefined

/**
 * A decorated page as its host needs it: the description, the components that hosts place themselves (the last one of
 * a repeated key wins), and the pop-up window. What an unusable reply does to the page shown is the host's choice.
 */
export function useDecoratedPage(mayPopUp: () => boolean = () => true) {
  const diyData = shallowRef<PageComponent | null>(emptyPage())
  /** Who has written it, and with it its links. */
  const by = shallowRef<LinkAuthor>('others')
  const popWindow = usePopWindow(diyData, mayPopUp)
  /** How the last load ended; none before. */
  const outcome = shallowRef<LoadOutcome>()
  let latest = 0
  let asked: { ask: Ask; by: LinkAuthor } | undefined
  onUnmounted(() => latest++)

  // Nobody looks at a skeleton for ever; a description that comes later is still taken.
  watch(
    outcome,
    (known, _, onCleanup) => {
      if (known) return
      const late = setTimeout(() => (outcome.value = 'failed'), patience)
      onCleanup(() => clearTimeout(late))
    },
    { immediate: true },
  )

  const placedByHosts = new Set([''])
  function lastOf(key: string) {
    placedByHosts.add(key)
    return computed<DiyComponent | null>(
      () => diyData.value?.value?.findLast((element) => element.controller === key) ?? null,
    )
  }

  /** For the sandbox, where an unknown key is a mistake. Real servers may be newer than the client. */
  function reportUnknown(elements: DiyComponent[]) {
    for (const { controller } of elements)
      if (!Object.hasOwn(renderers, controller) && !placedByHosts.has(controller))
        reportError(new Error(`diy/renderers.ts lacks the key "${controller}"`))
  }

  /** `author`: who has written what is asked for. With `keep` a description that hasn't changed leaves the page as it stands. */
  async function load(ask: Ask, author: LinkAuthor, { keep = false } = {}): Promise<LoadOutcome> {
    const turn = ++latest
    asked = { ask, by: author }
    const reply = await attempt(ask())
    if (turn !== latest) return 'overtaken'
    // A page without anything asks again by itself.
    if (!reply && !diyData.value?.value)
      whenLineReturns(load, () => turn === latest && inBackground(() => load(ask, author)))
    return (outcome.value = take(reply, author, keep))
  }

  // The tenant may have decorated it anew. What can't be read leaves the page as it stands.
  afterAbsence(async () => {
    const page = frontPage()!
    const turn = latest
    if (!asked) return
    const reply = await asked.ask()
    if (turn !== latest) return
    holdPlace(page)
    take(reply, asked.by, true)
  })

  function take(reply: Awaited<ReturnType<Ask>> | undefined, author: LinkAuthor, keep: boolean): LoadOutcome {
    if (!reply) return 'failed'
    catchUp()
    if (Number(reply.code) !== 0 || !reply.data) return 'refused'
    const page = reply.data.pageComponent
    const value = page && componentsOf(page)
    if (!value) return 'empty'
    if (__SANDBOX__) reportUnknown(value)
    const taken = { ...page, global: page.global ?? {}, value }
    by.value = author
    if (keep && JSON.stringify(taken) === JSON.stringify(diyData.value)) return 'shown'
    diyData.value = taken
    popWindow.offer()
    return 'shown'
  }

  return {
    diyData,
    by,
    outcome,
    global: computed(() => diyData.value?.global ?? {}),
    topCategory: lastOf('TopCategory'),
    waterfall: lastOf('Waterfall'),
    posts: lastOf('PostsValue'),
    storeList: lastOf('STORELIST'),
    userExit: lastOf('userExit'),
    popWindow,
    load,
  }
}

export type DecoratedPage = ReturnType<typeof useDecoratedPage>
