/** What a code carries, decoded however often it was encoded on its way here. */
export function decodeScene(scene = ''): string {
  try {
    return decodeURIComponent(scene)
  } catch {
    return scene
  }
}

/** The record that a page was opened for: the first part of a scanned code's text, else the one that a link names. */
export const entryId = ({ scene, id }: { scene?: string; id?: string }): string =>
  decodeScene(scene).split('&')[0] || id || ''
