import type { DiyLink } from '@/utils/api'

/** The link as a host with a site of its own opens it. The page's description keeps the link as it was. */
export const ofSite = (link: DiyLink | null | undefined, siteId: string | number) =>
  link && Number(siteId) !== 0 ? { ...link, site_id: siteId } : link
