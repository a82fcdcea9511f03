// The tenant's servers stand in Shanghai, wherever this machine does: dates here go by the clocks of that place.
process.env.TZ = 'Asia/Shanghai'

/** The time as the servers write it. */
export const timeText = (at: number) => {
  const local = new Date(at - new Date(at).getTimezoneOffset() * 60_000)
  return local.toISOString().slice(0, 19).replace('T', ' ')
}

/** The same, so many days before the sandbox started. */
export const daysAgo = (days: number) => timeText(Date.now() - days * 86_400_000)
