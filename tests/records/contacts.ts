/*
 * Opens the contact and group pages on fixed users and one group, and the sharing page on the
 * first video.
 */
import { videos } from '../../sandbox/tenant/videos.ts'
import type { PageRecords } from '../pages.ts'

/**
 * Encoded, or the quotes and braces would stand raw in the address: it starts with
 * %7B%22userID%22.
 */
const person = encodeURIComponent(JSON.stringify({ userID: 'ah-wen' }))

const records: PageRecords = {
  'timPackage/pages/TUI-Firends/TUI-Firend-Profile/TUI-Firend-Profile': { query: 'userID=lin-xiaoyu' },
  'timPackage/pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile': { query: `data=${person}` },
  'timPackage/pages/TUI-Firends/TUI-Share-Firend/TUI-Share-Firend': {
    query: `type=video&id=${videos[0]!.id}`,
  },
  'timPackage/pages/TUI-Group/create-group/create': { query: 'userID=lin-xiaoyu' },
  'timPackage/pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile': { query: 'groupID=flowers' },
  'timPackage/pages/TUI-Group/inviteGroup/inviteGroup': { query: 'groupID=flowers' },
}
export default records
