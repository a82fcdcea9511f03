import { computed, ref } from 'vue'
import { commUser, follows, identity, isOwn, toggleFollow } from '@/components/community/behaviour'
import { usePagedList } from '@/components/use/usePagedList'
import { useRecord } from '@/components/use/useRecord'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { onShow, onUnanswered } from '@/platform/pages'
import { getCommUser, getPostPage, inBackground, type PostRecord } from '@/utils/api'

/** Somebody of the community with their posts: the user themselves when nobody is named. Read anew on each show. */
export function useCommunityUser(asked?: string) {
  const cuid = ref(asked ?? '')
  const own = ref(isOwn({ cuid: asked }))
  const followed = ref<boolean>()

  /** Both ids: the user's own may have to be fetched first. */
  async function who() {
    const me = (await identity())?.cuid
    cuid.value = asked || me || ''
    own.value = isOwn({ cuid: cuid.value })
    return { cuid: cuid.value, me }
  }

  const profile = useRecord(
    async () => {
      const { cuid } = await who()
      return cuid ? getCommUser(cuid) : undefined
    },
    { mayBeGone: true, use: () => void inBackground(readFollow) },
  )

  /** Newcomers haven't told the community yet what they are called, but the shop knows. */
  const name = computed(() => profile.record.value?.nickname || (own.value && commUser()?.nickname) || '匿名')

  async function readFollow() {
    const { cuid, me } = await who()
    // A guest follows nobody yet; asking would lead to the login page.
    if (own.value || !me) followed.value = false
    else followed.value = (await follows(cuid)) ?? followed.value
  }

  const posts = usePagedList<PostRecord>({
    async load(page) {
      const { cuid: authorCuid, me } = await who()
      if (!authorCuid) return {}
      const fills = 'commentUser,comment,categories'
      return getPostPage({ ...page, status: 1, authorCuid, sort: 'asc', fills, cuid: me })
    },
  })

  /** `turn` says what has been done. Gives how it stands now, or nothing when nothing has changed. */
  const { submit: follow } = useSubmitGuard(async (turn: typeof toggleFollow = toggleFollow) => {
    const isOn = followed.value ?? (await follows(cuid.value))
    const isNow = isOn === undefined ? undefined : await turn(cuid.value, isOn)
    if (isNow !== undefined) followed.value = isNow
    return isNow
  })

  const reload = () => Promise.all([profile.reload(), posts.reload()])
  onShow(() => void reload())
  onUnanswered(() => inBackground(profile.reload))
  return { cuid, own, name, followed, profile, posts, follow, reload }
}
