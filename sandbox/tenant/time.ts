/** The local time text that the servers write. */
export const timeText = (at: number) => {
  const local = new Date(at - new Date(at).getTimezoneOffset() * 60_000)
  return local.toISOString().slice(0, 19).replace('T', ' ')
}

/** The same, so many days before the sandbox started. */
export const daysAgo = (days: number) => timeText(Date.now() - days * 86_400_000)
