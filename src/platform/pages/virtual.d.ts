declare module 'virtual:pages' {
  import type { Component } from 'vue'
  interface Package {
    pages: Record<string, () => Promise<{ default: Component }>>
    texts: Record<string, () => Promise<{ default: Record<string, string> }>>
  }
  /** By the first part of their pages' routes. */
  const packages: Record<string, () => Promise<Package>>
  export default packages
}
