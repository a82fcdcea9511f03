import type { Profile } from '../sandbox/world.ts'
import { expect, frame, test } from './kit.ts'

const route = 'pages/index/index'

/** What the header says, and a part of the page below it. */
const homes: Record<Profile, [header: string, content: string]> = {
  mall: ['木棉里生活', '本周主题'],
  shop: ['木棉里·东山口店', '店主推荐'],
  place: ['未获取到定位地址', '距你'],
  code: ['', '本周主题'],
  pickup: ['山野花房', '本周主题'],
}

test.use({ permissions: ['geolocation'], geolocation: { latitude: 23.129, longitude: 113.27 } })

for (const [profile, [header, content]] of Object.entries(homes))
  test.describe(`home of the profile ${profile}`, () => {
    test.use({ profile: profile as Profile })
    test('stands', async ({ page }) => {
      await page.goto(`/#/${route}`)
      const home = frame(page, route)
      await expect(home.getByText(content).first()).toBeVisible()
      await expect(home.locator('.home-bar')).toHaveText(header)
    })
  })
