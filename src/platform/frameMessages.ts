/**
 * Hears what the web page in a frame posts to the client, as long as it is the page that the frame was opened with, and
 * gives the function that ends it. A page posts one message, or several as a list.
 */
export function hearFrame(frame: HTMLIFrameElement, hear: (messages: unknown[]) => void): () => void {
  const { origin } = new URL(frame.src)
  const listen = ({ source, origin: from, data }: MessageEvent<unknown>) => {
    // A link in the page may have led to somebody else's.
    if (source === frame.contentWindow && from === origin) hear(Array.isArray(data) ? data : [data])
  }
  addEventListener('message', listen)
  return () => removeEventListener('message', listen)
}
