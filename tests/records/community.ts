/*
 * Opens the community pages on a post, a film or a topic, with the same ids in both packages. Only
 * themeDetail names the user to sign in as.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import { member } from '../../sandbox/tenant/users.ts'
import type { PageRecords } from '../pages.ts'

const post = id('other', 500)
const film = id('other', 505)
/**
 * The detail page takes its topic as an encoded object, whereas themeActivity gets the same id as
 * plain topic_id.
 */
const topic = JSON.stringify({ id: id('other', 400) })

const records: PageRecords = {
  'findPackage/pages/post/postDetail': { query: `id=${post}` },
  'findPackage/pages/post/videoPost': { query: `id=${film}` },
  'videoPackage/pages/community/post/postDetail': { query: `id=${post}` },
  'videoPackage/pages/community/post/videoPost': { query: `id=${film}` },
  'findPackage/pages/topic/topicDetail': { query: `data=${encodeURIComponent(topic)}` },
  'findPackage/pages/themeActivity/themeActivity': { query: `topic_id=${id('other', 400)}` },
  'findPackage/pages/themeDetail/themeDetail': {
    query: `dynamic_id=${post}&user_id=lin-xiaoyu`,
    signedIn: member,
  },
}
export default records
