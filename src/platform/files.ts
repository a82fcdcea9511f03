/** Names of the local files that the pickers and downloads gave paths to. */
const names = new Map<string, string>()

/** Gives a picked, recorded or downloaded file a path, under which it can be shown, uploaded and saved. */
export function localFile(file: Blob, name?: string): string {
  const path = URL.createObjectURL(file)
  const known = name || (file instanceof File ? file.name : '')
  if (known) names.set(path, known)
  return path
}

export function releaseFile(path: string) {
  if (!path.startsWith('blob:')) return
  names.delete(path)
  URL.revokeObjectURL(path)
}

/** Hands a file to the user, as a browser's download. */
export function offerFile(file: Blob, name: string) {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = name
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/** The usual ending of a type's files. */
export const endingOf = (type: string, otherwise: string) =>
  type.split('/')[1]?.replace('jpeg', 'jpg').split(/[+;]/)[0] || otherwise

/** The file's own name, or one that fits its type. */
export const fileName = (path: string, type = '') => names.get(path) ?? `file.${endingOf(type, 'bin')}`
