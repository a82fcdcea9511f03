const blocks =
  'address, article, blockquote, dd, div, dl, dt, figure, h1, h2, h3, h4, h5, h6, hr, li, ol, p, pre, section, table, tr, ul'

/** Rich text as it can be pasted anywhere: a line for each of its paragraphs. */
export function plainText(html: string): string {
  // Line breaks in the source are blanks.
  const { body } = new DOMParser().parseFromString(html.replace(/\s+/g, ' '), 'text/html')
  for (const silent of body.querySelectorAll('script, style, template')) silent.remove()
  for (const end of body.querySelectorAll('br')) end.replaceWith('\n')
  for (const block of body.querySelectorAll(blocks)) {
    block.before('\n')
    block.after('\n')
  }
  return (body.textContent ?? '')
    .replace(/\s*\n\s*/g, '\n')
    .replace(/[^\S\n]+/g, ' ')
    .trim()
}
