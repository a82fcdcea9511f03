import { currentCause, stillInFront } from '@/platform/cause'
import { showModal } from '@/platform/dialogs'

/**
 * `showModal` for a question that follows a server's answer: nobody is asked over another page what their tap was about.
 * Whoever has gone on hasn't agreed to anything.
 */
export const askHere: typeof showModal = async (question) =>
  stillInFront(currentCause()) ? showModal(question) : { confirm: false, cancel: false, content: '' }
