import { ref } from 'vue'
import { settings } from '@/app/config'
import { getUser, setUser } from '@/app/session'
import { useDraft } from '@/components/use/useDraft'
import { attempt, userInfoUpdate } from '@/utils/api'
import { pickPicture } from '../fields/pickPicture'
import { communityUser } from './communityUser'

/** The picture and the name by which others know the user. */
export function useAvatarName() {
  const user = getUser()
  const avatarPic = ref(user.headimgUrl || settings.defaultAvatar)
  const nickname = ref(user.nickName ?? '')
  useDraft({ avatarPic, nickname }, 'avatar')

  /** Lets the user choose a picture, which is uploaded at once. The former stays until that is done. */
  async function chooseAvatar() {
    avatarPic.value = (await pickPicture()) ?? avatarPic.value
  }

  /** Whether the server has taken what was changed. The community is told as well, and nobody waits for it. */
  async function save(): Promise<boolean> {
    const changes = {
      ...(nickname.value !== user.nickName && { nickName: nickname.value }),
      ...(avatarPic.value !== user.headimgUrl && { headimgUrl: avatarPic.value }),
    }
    if (!Object.keys(changes).length) return true
    void communityUser({ id: user.id, ...changes })
    if (!(await attempt(userInfoUpdate({ id: user.id, ...changes })))) return false
    if (getUser().id === user.id) setUser({ ...getUser(), ...changes })
    return true
  }

  return { userId: user.id, avatarPic, nickname, chooseAvatar, save }
}
