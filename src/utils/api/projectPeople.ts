// Who takes part in crowd projects: members, invitations, and applications to start, join or invest in one.
import { creating } from './creating'
import { operation } from './operation'
import type { Listed, OfProject, ProjectPerson, ProjectRecord } from './project'
import type { Id } from './shared'

// Records

/** A member of a project, with the share that they hold in percent. */
export interface ProjectMember {
  id: Id
  user_id?: Id
  user_name?: string | null
  userInfo?: ProjectPerson | null
  is_affirm_profit?: number | null
  equity_profit?: number | string | null
}

/** Members by their role. */
export interface MemberGroup {
  id: Id
  name?: string | null
  /** Percent. */
  profit?: number | string | null
  userList?: ProjectMember[] | null
  /** Of initiators, who may come without a group. */
  userInfo?: ProjectPerson | null
}

/** What somebody can be in a project. */
export interface ProjectIdentity {
  id: Id
  name?: string | null
}

/** Whether somebody with this phone can be invited: both are 1 then. */
export interface UserCheck {
  phone?: string | null
  exist?: number | string | null
  status?: number | string | null
  userInfo?: { id?: Id | null } | null
}

export interface ProjectInvitation {
  id: Id
  project_id: Id
  project_name?: string | null
  equity_name?: string | null
  equity_profit?: number | string | null
  invite_user_name?: string | null
  add_time?: string | null
}

/** How the user stands towards a role: 2 initiator, 3 investor. */
export interface UserApplyEntry {
  in_project: number
  /** 0: none. */
  applyStatus: number
  /** 1: approved. */
  auditStatus: number
}

/** Somebody's wish to invest in a project. */
export interface InvestApplication {
  id: Id
  status_txt?: string | null
  projectInfo?: ProjectRecord | null
}

// Calls

export const getProjectMembers = operation<
  OfProject & { page?: number; limit?: number; in_project?: number; level?: number; owner_id?: string },
  Listed<MemberGroup> | null
>('project', 'project.projectUserList', { user: false })
/** The reply's code is 0 when the user takes part in the project; any other is an answer as well. */
export const getOwnPart = operation<OfProject>('project', 'project.findUserProjectInfo', {
  user: false,
  ok: 'any',
})
/** Gives nothing; refuses those who take no part in the project. */
export const checkMembership = operation<OfProject>('project', 'project.findUserProjectInfo', {
  method: 'GET',
})

/** Phones, joined by ",": one answer for each, in their order. */
export const checkUsers = operation<{ phone: string }, (UserCheck | null)[] | null>(
  'project',
  'project.checkUserExist',
  { keepsNull: true },
)
/** `invite_user_list`: ids of users with the shares they are offered, as JSON. */
export const inviteUsers = creating(
  'invitation',
  operation<OfProject & { invite_user_list: string }>('project', 'project.inviteUser'),
)

/** With status 1 those that wait for an answer. */
export const getInvitations = operation<
  { invite_user_id?: string; status: number; page: number; limit: number },
  Listed<ProjectInvitation> | null
>('project', 'project.getInviteList', { user: false })
export const acceptInvitation = operation<OfProject & { id: Id }>('project', 'project.consentInvite')
export const refuseInvitation = operation<OfProject & { id: Id }>('project', 'project.rejectInvite')

export const getProjectIdentities = operation<OfProject, ProjectIdentity[] | null>(
  'project',
  'project.applyActorEquity',
  { answer: 'data.list' },
)
export const applyToJoin = creating(
  'project member',
  operation<OfProject & { equity_id: Id; type: string; msg: string; linkman: string; phone: string }>(
    'project',
    'project.applyActor',
    { mask: '正在提交申请' },
  ),
  { by: ['project_id'] },
)
export const applyAsInitiator = creating(
  'initiator',
  operation<{
    industry_ids: string
    industry_info: string
    explain: string
    real_name: string
    phone: string
    certification_image: string
  }>('project', 'project.projectStarter', { mask: '正在提交申请' }),
  { by: [] },
)
export const applyToInvest = creating(
  'investor',
  operation<OfProject & { real_name: string; phone: string; certification_image: string }>(
    'project',
    'project.investorApply',
    { mask: '正在提交申请' },
  ),
  { by: ['project_id'] },
)

export const getOwnApplications = operation<void, UserApplyEntry[] | null>(
  'project',
  'project.getUserApplyList',
  { answer: 'data.list' },
)
/** Status -1 waits, 1 is completed, -2 void. The service decides on the length of a page. */
export const getInvestApplications = operation<
  { user_id?: string; page: number; in_project: number; status: number },
  Listed<InvestApplication> | null
>('project', 'project.getSpecialUserList', { user: false })
