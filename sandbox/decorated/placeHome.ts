import type { DecoratedPage } from '../calls/decoration.ts'
import { carousel, categoryLink, feed, heading, pageLook, searchBar, slide } from '../tenant/design.ts'

/** The platform's home for users who shop by their address: the shops around it come first. */
const page: DecoratedPage = {
  pageType: 'DIY_INDEX',
  profile: 'place',
  page: {
    global: pageLook('附近的木棉里', { openBottomNav: true }),
    value: [
      carousel([
        slide('teapot.sage', '街坊小店|走路就到', '两小时送到家', '去选茶', categoryLink('茗茶'), '#ecf0e5'),
      ]),
      { ...searchBar('搜一搜附近的店'), searchType: 4, resultType: 'shop', marginTop: 12 },
      heading('离你最近', '也可以到店自提'),
      { controller: 'STORELIST', dataType: '2', marginTop: 2, paddingLeft: 12 },
      feed,
    ],
  },
}
export default page
