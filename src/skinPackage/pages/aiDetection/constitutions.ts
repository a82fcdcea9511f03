import type { CorporeityProb, ReportModule } from '@/utils/api/constitution'
import { recordIn } from '@/common/parsed'
import { listOf } from '@/utils/api'

const shareOf = ({ prob }: CorporeityProb) => Number(prob) || 0

/** The constitutions of a result, the likeliest first. Of two alike the one that came first stays first. */
export const likeliest = (probs: CorporeityProb[] | null | undefined): CorporeityProb[] =>
  [...listOf(probs)].sort((one, other) => shareOf(other) - shareOf(one))

/** A slice of the whole for each, from 0 to 1. */
export function slicesOf(probs: CorporeityProb[]): { name: string; from: number; share: number }[] {
  const whole = probs.reduce((sum, prob) => sum + shareOf(prob), 0) || 1
  let from = 0
  return probs.map((prob) => {
    const share = shareOf(prob) / whole
    from += share
    return { name: prob.cor, from: from - share, share }
  })
}

/** The chapters of a report: JSON within JSON. */
export const modulesOf = (report_analysis: string): ReportModule[] =>
  listOf(
    recordIn<{ moduleList: ReportModule[] }>(recordIn<{ reportV1: string }>(report_analysis).reportV1)
      .moduleList,
  )

/** A description without its tags and blanks. */
export const replaceHtml = (text: string | null | undefined) =>
  (text ?? '').replace(/<[^>]*>|&nbsp;|\s/gi, '')
