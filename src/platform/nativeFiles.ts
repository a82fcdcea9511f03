const base64Of = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(String(reader.result).replace(/^[^,]*,/, '')))
    reader.addEventListener('error', () => reject(reader.error))
    reader.readAsDataURL(file)
  })

/** Writes a file where the phone's other applications can read it, and gives its address there. */
export async function writeNativeFile(
  file: Blob,
  path: string,
  place: 'Cache' | 'ExternalStorage' = 'Cache',
): Promise<string> {
  const { Filesystem, Directory } = await import('@capacitor/filesystem')
  const data = await base64Of(file)
  return (await Filesystem.writeFile({ path, data, directory: Directory[place], recursive: true })).uri
}
