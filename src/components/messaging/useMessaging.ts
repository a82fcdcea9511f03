import { onBeforeMount, onScopeDispose, ref, watch } from 'vue'
import { getUser } from '@/app/session'
import { pageBeneath, replace } from '@/platform/pages'
import type { Listener, Messaging, MessagingEvents } from '@/platform/messaging'
import { notAvailable } from '@/platform/messaging'
import { attempt } from '@/utils/api'
import { loginFor, loginPage } from '@/utils/loginGuard'
import { lostSession, startMessaging } from './session'

/** "missing": this build has no messaging service, so there is nothing to try again. */
export type MessagingStatus = 'starting' | 'ready' | 'failed' | 'missing'

/**
 * The messaging service for a page, or for a part of one:
 *
 *     const session = useMessaging(async (chat) => {
 *       friends.value = await chat.friends()
 *     })
 *     <ChatGate :session="session"> … </ChatGate>
 *
 * Signs the user in first if need be, whichever page the client was opened with; guests get the login page, which leads
 * back to where they came from. `open` loads what is shown. It runs again when the user tries again, and after the
 * service has ended the session by itself. When it rejects, the page says so and offers another try; catch what the page
 * can do without.
 */
export function useMessaging(open: (chat: Messaging) => unknown = () => {}) {
  const status = ref<MessagingStatus>('starting')
  /** Whether it has been ready before: what was shown then stays. */
  const wasReady = ref(false)
  let turn = 0
  let service: Messaging | undefined
  const waiting = new Set<(chat: Messaging) => void>()

  async function start(): Promise<void> {
    if (!getUser().id) {
      const from = pageBeneath()
      return void attempt(replace(from ? loginFor(from.url) : loginPage()))
    }
    const mine = ++turn
    status.value = 'starting'
    try {
      const chat = await startMessaging()
      if (mine !== turn) return
      service = chat
      waiting.forEach((subscribe) => subscribe(chat))
      waiting.clear()
      await open(chat)
      if (mine !== turn) return
      status.value = 'ready'
      wasReady.value = true
    } catch (failure) {
      if (mine === turn) status.value = failure === notAvailable ? 'missing' : 'failed'
      if (failure instanceof Error) throw failure
    }
  }

  /**
   * Hears of events as long as the calling component lives; what the page itself hears of, it does from before `open`
   * runs. Call it in the setup.
   */
  function on<E extends keyof MessagingEvents>(event: E, listener: Listener<E>) {
    let end = () => {}
    const subscribe = (chat: Messaging) => void (end = chat.on(event, listener))
    if (service) subscribe(service)
    else waiting.add(subscribe)
    onScopeDispose(() => {
      waiting.delete(subscribe)
      end()
    })
  }

  watch(lostSession, (lost) => (lost?.startsAnew ? start() : (status.value = 'failed')))
  onScopeDispose(() => (turn = -1))
  onBeforeMount(start)

  return {
    status,
    wasReady,
    retry: start,
    on,
    /** The service for what a tap does. Waits for the sign-in. */
    chat: startMessaging,
  }
}

export type MessagingSession = ReturnType<typeof useMessaging>
