/** What the service has no field for goes along with the user's own words. */
export const wordsOf = ({ msg, now, way }: { msg: string; now: string; way: string }) =>
  [
    msg.trim(),
    now.trim() && `当前比例：${now.replace('%', '').trim()}%`,
    way.trim() && `交易方式：${way.trim()}`,
  ]
    .filter(Boolean)
    .join('\n')
