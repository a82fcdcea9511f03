import { codeFor } from '@/platform/lateCode'

/** Gives a video its source; a segmented stream needs help where the browser can't play one. Gives what undoes it. */
export async function playFrom(video: HTMLVideoElement, source: string): Promise<() => void> {
  const segmented = /\.m3u8(\?|$)/i.test(source)
  if (!segmented || video.canPlayType('application/vnd.apple.mpegurl')) {
    video.src = source
    return () => {}
  }
  const { default: Hls } = await codeFor(() => import('hls.js'))
  const stream = new Hls()
  stream.loadSource(source)
  stream.attachMedia(video)
  return () => stream.destroy()
}
