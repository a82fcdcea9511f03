import { getUser } from '@/app/session'
import { showModal } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { inBackground } from '@/utils/api'
import { getProjectInvitations } from '@/utils/api/projectUser'

/** Asks the user to look at the invitations to projects that wait for an answer. */
export async function inviteProject(): Promise<void> {
  const { id } = getUser()
  if (!id) return
  const reply = await inBackground(() => getProjectInvitations({ invite_user_id: id, status: 1, page: 1 }))
  if (!reply?.data?.list?.length) return
  const { confirm } = await showModal({
    title: '用户邀请',
    content: '有用户邀请您加入项目,是否前往',
    once: true,
  })
  if (confirm) await push('/projectPackage/pages/inviteInfo/inviteList')
}
