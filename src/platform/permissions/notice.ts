import { phoneElement } from '../device'
import './notice.css'

export interface NoticeLine {
  element: 'b' | 'p' | 'h4'
  text: string
  className?: string
}

/** Draws a card at the top of the phone, above everything else, and gives the function that takes it away. */
export function showNotice(lines: NoticeLine[]): () => void {
  const notice = document.createElement('section')
  notice.className = 'permission-notice'
  notice.setAttribute('role', 'status')
  const card = document.createElement('div')
  for (const { element, text, className = '' } of lines) {
    const line = document.createElement(element)
    line.className = className
    line.textContent = text
    card.append(line)
  }
  notice.append(card)
  phoneElement().append(notice)
  return () => notice.remove()
}
