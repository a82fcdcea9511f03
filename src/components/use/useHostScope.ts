import { getCurrentInstance } from 'vue'

/**
 * The mark by which a host's scoped styles know their elements, for the one that takes the host's class. Vue gives it to
 * a component's root, but not to what is drawn elsewhere in the page.
 */
export function useHostScope(): Record<string, ''> {
  const id = getCurrentInstance()?.vnode.scopeId
  return id ? { [id]: '' } : {}
}
