import { listOf, type PermissionNode } from '@/utils/api'

const idsOf = ({ children }: PermissionNode) => listOf(children).map(({ id }) => id)

/** The groups that an enterprise can choose from: being a supplier is nobody's choice. */
export const offeredGroups = (tree: PermissionNode[]): PermissionNode[] =>
  tree
    .map((group) =>
      group.code === 'mallapi:enterprise:shop'
        ? {
            ...group,
            children: listOf(group.children).filter(
              ({ code }) => code !== 'mallapi:enterprise:order:shop:supplier',
            ),
          }
        : group,
    )
    .filter(({ children }) => children?.length)

export const holdsAll = (chosen: string[], group: PermissionNode) =>
  idsOf(group).every((id) => chosen.includes(id))

export const toggled = (chosen: string[], id: string) =>
  chosen.includes(id) ? chosen.filter((one) => one !== id) : [...chosen, id]

/** All of a group at once, or none. What is chosen already keeps its place; a group's own id is never one of them. */
export function toggledGroup(chosen: string[], group: PermissionNode) {
  const ids = idsOf(group)
  return holdsAll(chosen, group)
    ? chosen.filter((id) => !ids.includes(id))
    : [...chosen, ...ids.filter((id) => !chosen.includes(id))]
}
