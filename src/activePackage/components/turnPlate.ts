/**
 * The next angle of a wheel's face, in degrees: it ends its turn, and makes as many more as it has sectors, less those
 * before the one that is to stand at the top.
 */
export function nextAngle(angle: number, sector: number, sectors: number): number {
  const count = Math.max(sectors, 1)
  return angle + (360 - (angle % 360)) + 360 * count - (sector * 360) / count
}

let lastPress = -Infinity

/** Whether a press counts: no wheel has taken one within the last `gap` ms. */
export function takesPress(gap: number): boolean {
  const now = performance.now()
  if (now - lastPress <= gap) return false
  lastPress = now
  return true
}
