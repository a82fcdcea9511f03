/** A month of the form YYYYMM in words. */
export function monthLabel(month: number | string | null | undefined): string {
  const text = String(month ?? '')
  return text && `${text.slice(0, 4)}年 ${Number(text.slice(4))}月`
}
