/** The shop that a scanned code leads to: the first of the parts that its text has. */
export function shopOfScene(scene: string | undefined): string {
  return decodeScene(scene).split('&')[0]!
}

/** What a code carries, decoded however often it was encoded on its way here. */
export function decodeScene(scene = ''): string {
  try {
    return decodeURIComponent(scene)
  } catch {
    return scene
  }
}
