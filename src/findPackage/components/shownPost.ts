import { showToast } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { once, moved, toggle, type Behaviour } from '@/components/community/behaviour'
import { openPost } from '@/components/community/places'
import { attempt, type PostRecord } from '@/utils/api'
import { setDynamicPraise, type DynamicRecord } from '@/utils/api/olderCommunity'

/** A post on a card, whichever community it comes from. */
export interface ShownPost extends PostRecord {
  /** Only for posts of the older community, which knows nobody's `cuid`. */
  older?: { authorId: string; isDiary: boolean }
}

export const ofDynamic = (dynamic: DynamicRecord, isDiary = false): ShownPost => ({
  id: dynamic.dynamic_id,
  title: dynamic.title,
  content: dynamic.content,
  imgs: dynamic.imgs,
  nickname: dynamic.user_name,
  avatar: dynamic.headimg_url,
  isUpvote: dynamic.is_praise,
  praiseTotal: dynamic.praise_total,
  createdAt: dynamic.created_at,
  older: { authorId: dynamic.user_id ?? '', isDiary },
})

export function openShown(post: ShownPost) {
  if (!post.older) return openPost(post)
  const { authorId, isDiary } = post.older
  void attempt(
    push('/findPackage/pages/themeDetail/themeDetail', {
      dynamic_id: post.id,
      user_id: authorId,
      ...(isDiary && { isPrivatePosts: '1' }),
    }),
  )
}

const sides = {
  upvote: { flag: 'isUpvote', count: 'praiseTotal', given: '点赞成功', taken: '取消点赞' },
  dislike: { flag: 'isDislike', count: 'dislikeTotal', given: '踩帖成功', taken: '取消踩帖' },
} as const satisfies Partial<Record<Behaviour, object>>
type Side = keyof typeof sides

const toggleOlder = (id: string, isOn: boolean) =>
  once(`older ${id}`, async () => {
    const reply = await attempt(setDynamicPraise({ dynamic_id: id, action_type: isOn ? 0 : 1 }))
    return reply && !isOn
  })

/** Changes the post that it is given, once the service has taken it. */
async function turn(post: ShownPost, side: Side) {
  const { flag, count } = sides[side]
  const isOn = Boolean(Number(post[flag]))
  const isNow = await (post.older ? toggleOlder(post.id, isOn) : toggle(side, post.id, isOn))
  if (isNow === undefined) return undefined
  post[flag] = Number(isNow)
  post[count] = moved(post[count], isNow)
  return isNow
}

/** Likes or dislikes a post, or takes it back. The one takes the other back without a word. */
export async function judge(post: ShownPost, side: Side): Promise<boolean> {
  const other = side === 'upvote' ? 'dislike' : 'upvote'
  const takeBack = () => void (Number(post[sides[other].flag]) && turn(post, other))
  takeBack()
  const isNow = await turn(post, side)
  if (isNow === undefined) return false
  // It may have been given by a tap while this one was on its way.
  if (isNow) takeBack()
  if (!post.older) showToast(sides[side][isNow ? 'given' : 'taken'])
  return true
}
