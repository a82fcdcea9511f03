import type { InjectionKey } from 'vue'

/** The place that a decorated page lists shops around: found, or chosen in one of its blocks. */
export interface PagePlace {
  name?: string
  address?: string
  latitude?: number | string
  longitude?: number | string
}

/** A host that names the place itself provides this, and is told of each new one, also from pages inside its own. */
export const placeTold: InjectionKey<(place: PagePlace) => void> = Symbol('place told')
