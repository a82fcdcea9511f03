import { t } from '@/app/translator'
import { useSendOnce } from '@/components/use/useSendOnce'

/** Sends what the user says about a post: while it may be there already, they are asked before it goes out again. */
export const useSayOnce = (postId: string) =>
  useSendOnce(
    () => ({ content: t('posts.maybeSaid'), confirmText: t('posts.sendAgain') }),
    `said about ${postId}`,
  )
