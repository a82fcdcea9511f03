/** Runs work that nobody waits for, once the phone has a moment. */
export function whenIdle(work: () => unknown) {
  if ('requestIdleCallback' in window) requestIdleCallback(() => work(), { timeout: 3000 })
  else setTimeout(work, 500)
}

/** ms; what a page loads goes first, and what its user does first. */
const headStart = 8000

/** Runs work that loads a good deal and that nobody waits for. */
export const whenCalm = (work: () => unknown) => void setTimeout(() => whenIdle(work), headStart)

/** Runs work after the next frame has been drawn. */
export const afterFrame = (work: () => void) => void requestAnimationFrame(() => setTimeout(work))

export const frameDrawn = () => new Promise<void>((resolve) => afterFrame(resolve))
