import { settings } from '@/app/config'
import { img } from '@/utils/links'

/** A user's picture; the brand has one of its own for those who have chosen none. */
export const faceOf = (headimgUrl: string | null | undefined) =>
  img(
    headimgUrl && headimgUrl === settings.defaultAvatar ? settings.skinTestAvatar || headimgUrl : headimgUrl,
  )
