/**
 * Types every import under this prefix alike: loaders that fetch a table when called.
 */
declare module 'virtual:messages/*' {
  /** By locale. */
  const tables: Record<string, () => Promise<{ default: Record<string, string> }>>
  export default tables
}
