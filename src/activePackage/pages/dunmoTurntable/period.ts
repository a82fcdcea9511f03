/** The days of a lottery, from the servers' date-time texts. */
export const period = ({ beginTime, endTime }: { beginTime?: string | null; endTime?: string | null }) =>
  `${beginTime?.slice(0, 10) ?? ''} ~ ${endTime?.slice(0, 10) ?? ''}`
