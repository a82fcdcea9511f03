// What sign-in and home ask the project service about the user. It comes with them, so it stays this short: all other
// calls about people stand in `projectPeople`.
import { operation } from './operation'

// Calls

/** Makes a user of the mall known to the project service. */
export const registerForProjects = operation<{
  user_name?: string | null
  real_name?: unknown
  headimage?: string | null
  phone?: string | null
  user_id?: string
}>('project', 'project.userRegister')

/** Invitations to projects; with status 1 those that wait for an answer. */
export const getProjectInvitations = operation<
  { invite_user_id: string; status: number; page: number; limit?: number },
  { count?: number | string; list?: { id: string | number }[] | null } | null
>('project', 'project.getInviteList', { method: 'GET', user: false })
