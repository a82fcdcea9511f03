import { computed, shallowRef } from 'vue'
import { catchUp } from '@/app/launch'
import { usePopWindow } from './popWindow'
import {
  attempt,
  type ApiReply,
  type DecoratedPageReply,
  type DiyComponent,
  type PageComponent,
} from '@/utils/api'

/** What a host holds until a description has arrived. */
export const emptyPage = (): PageComponent => ({
  global: { title: '', popWindow: { imageUrl: '', count: -1, link: {} } },
})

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
 * A decorated page as its host needs it: the description, the components that hosts place themselves (the last one of
 * a repeated key wins), and the pop-up window. What an unusable reply does to the page shown is the host's choice.
 */
export function useDecoratedPage(mayPopUp: () => boolean = () => true) {
  const diyData = shallowRef<PageComponent | null>(emptyPage())
  const popWindow = usePopWindow(diyData, mayPopUp)
  /** How the last load ended; none before. */
  const outcome = shallowRef<LoadOutcome>()
  let latest = 0

  const lastOf = (key: string) =>
    computed<DiyComponent | null>(
      () => diyData.value?.value?.findLast((element) => element.controller === key) ?? null,
    )

  type Ask = () => Promise<ApiReply<DecoratedPageReply | null | undefined>>

  async function load(ask: Ask): Promise<LoadOutcome> {
    const turn = ++latest
    const reply = await attempt(ask())
    return turn === latest ? (outcome.value = take(reply)) : 'overtaken'
  }

  function take(reply: Awaited<ReturnType<Ask>> | undefined): LoadOutcome {
    if (!reply) return 'failed'
    catchUp()
    if (Number(reply.code) !== 0 || !reply.data) return 'refused'
    const page = reply.data.pageComponent
    if (!page?.value) return 'empty'
    diyData.value = { ...page, global: page.global ?? {} }
    popWindow.offer()
    return 'shown'
  }

  return {
    diyData,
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
