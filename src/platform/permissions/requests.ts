import { showNotice } from './notice'
import { askSystem, kindOf, permissionState } from './system'

/** What the user reads while the system asks for a permission. */
export interface Tip {
  title: string
  reason: string
}

type RequestResults = Record<string, 'granted' | 'denied'>

export interface RequestListener {
  onRequest: (permissions: string[]) => void
  onConfirm: (permissions: string[]) => void
  onComplete: (results: RequestResults) => void
}

let tips: Record<string, Tip> = {}
const listeners = new Set<RequestListener>()

export const setTips = (table: Record<string, Tip>) => void (tips = table)

export function addRequestListener(listener: RequestListener): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

async function ask(permissions: string[], explained: boolean) {
  listeners.forEach((listener) => listener.onRequest(permissions))
  const tip = explained ? undefined : permissions.map((name) => tips[name]).find(Boolean)
  const hide =
    tip &&
    showNotice([
      { element: 'h4', text: tip.title },
      { element: 'p', text: tip.reason, className: 'reason' },
    ])
  const state = await askSystem(permissions[0]!).finally(hide)
  const granted = state === 'authorized'
  if (granted) listeners.forEach((listener) => listener.onConfirm(permissions))
  const results: RequestResults = Object.fromEntries(
    permissions.map((name) => [name, granted ? 'granted' : 'denied']),
  )
  listeners.forEach((listener) => listener.onComplete(results))
  return state
}

/**
 * Lets the system ask for those of the permissions that it would ask for: 1 all granted, 0 refused this time, -1
 * refused for good. Their launch tips show meanwhile, unless the caller explains the request itself.
 */
export async function requestPermissions(permissions: string[], explained = false): Promise<1 | 0 | -1> {
  const states = []
  for (const kind of new Set(permissions.map(kindOf))) {
    const same = permissions.filter((name) => kindOf(name) === kind)
    const state = await permissionState(same[0]!)
    states.push(state === 'undetermined' ? await ask(same, explained) : state)
  }
  if (states.includes('denied')) return -1
  return states.includes('undetermined') ? 0 : 1
}
