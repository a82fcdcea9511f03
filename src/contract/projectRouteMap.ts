/** Names of the operations of projects, on the road `project`, that no call stands for. */
export const projectRouteMap = {
  FINDUSER: 'project.findUser',
  GETMONEYSCALE: 'project.getMoneyScale',
  GETRISKTYPE: 'project.getRiskType',
  FINDINVITEINFO: 'project.findInviteInfo',
} as const
