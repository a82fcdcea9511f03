import { accMul } from '@/common/decimal'
import type { OrderConfirmLine } from '@/utils/api'

/** Points earned by work, in three metals; each pays a share of the goods of its own. */
export const labourKinds = ['gold', 'silver', 'copper'] as const
export type LabourKind = (typeof labourKinds)[number]
export type LabourAmounts = Record<LabourKind, number>

const scales = { gold: 'goldDeductScale', silver: 'sliverDeductScale', copper: 'copperScale' } as const

export const labourAmounts = (amount: (kind: LabourKind) => number): LabourAmounts => ({
  gold: amount('gold'),
  silver: amount('silver'),
  copper: amount('copper'),
})

/** The most that a line takes of each kind. */
const mostOf = ({ labourPoints, salesPrice, quantity }: OrderConfirmLine) =>
  labourAmounts((kind) => {
    const percent = Number(labourPoints?.[scales[kind]]) || 0
    return Math.floor(accMul(accMul(accMul(salesPrice, quantity), percent), 0.01))
  })

export const labourMost = (lines: OrderConfirmLine[]) => {
  const most = lines.map(mostOf)
  return labourAmounts((kind) => most.reduce((sum, line) => sum + line[kind], 0))
}

/** What each line gets of the points that the buyer gives, by what it could take; parts of a point are not given. */
export function labourShares(lines: OrderConfirmLine[], given: LabourAmounts): LabourAmounts[] {
  const all = labourMost(lines)
  return lines
    .map(mostOf)
    .map((most) =>
      labourAmounts((kind) => (all[kind] ? Math.floor((most[kind] * given[kind]) / all[kind]) : 0)),
    )
}

/** The kinds of which more is given than the goods take, or than the buyer has. */
export const labourExceeded = (given: LabourAmounts, most: LabourAmounts, balance: LabourAmounts) =>
  labourKinds.filter((kind) => given[kind] > most[kind] || given[kind] > balance[kind])
