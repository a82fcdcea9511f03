import { onUnmounted } from 'vue'
import { releaseFile } from '@/platform/files'

/** For files that a component makes: each lasts as long as the component, also one that is ready only afterwards. */
export function useOwnFiles() {
  const files = new Set<string>()
  let gone = false
  onUnmounted(() => {
    gone = true
    files.forEach(releaseFile)
  })
  return {
    isGone: () => gone,
    /** Gives the path back. */
    keep(path: string) {
      if (gone) releaseFile(path)
      else files.add(path)
      return path
    },
    drop(path: string) {
      files.delete(path)
      releaseFile(path)
    },
  }
}
