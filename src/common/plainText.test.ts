/*
 * Pins the exact text that `plainText` makes of HTML, line breaks and blanks included.
 */
import { expect, test } from 'vitest'
import { plainText } from './plainText'

// Nested blocks each add breaks, but a run of them shrinks to one, as in the boxed list.
test.each([
  [
    'a title before its paragraphs',
    '新茶到店<p>蜜兰香</p><p>今天<b>八折</b></p>',
    '新茶到店\n蜜兰香\n今天八折',
  ],
  ['breaks, and blanks of the source', '<div>一<br>二\n   三&nbsp;四</div>', '一\n二 三 四'],
  ['signs that were written as such', '1 &lt; 2 &amp;&amp; <i>3</i>', '1 < 2 && 3'],
  ['nothing that runs', '<script>alert(1)</script><style>p{}</style>好', '好'],
  ['a list in boxes', '<div><ul><li>一</li><li><p>二</p></li></ul></div>', '一\n二'],
])('%s', (_, html, text) => expect(plainText(html)).toBe(text))
