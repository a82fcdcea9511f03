/**
 * Shows a web address above the client in the system's own sheet, which reaches nothing of the container. Resolves when
 * the user has closed it.
 */
export async function openSystemSheet(url: string): Promise<void> {
  const { Browser } = await import('@capacitor/browser')
  let closed = () => {}
  const finished = new Promise<void>((resolve) => (closed = resolve))
  const listener = await Browser.addListener('browserFinished', () => closed())
  try {
    await Browser.open({ url })
    await finished
  } finally {
    void listener.remove()
  }
}
