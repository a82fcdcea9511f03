import { listOf, type ParcelTrace } from '@/utils/api'

export interface TraceEntry {
  day: string
  time: string
  text: string
}

/** The stations of a parcel, as the server orders them: the newest first. */
export const traceOf = (trace: ParcelTrace | null): TraceEntry[] =>
  listOf(trace?.details).map(({ logisticsTime, logisticsInformation }) => {
    const [day = '', time = ''] = (logisticsTime ?? '').split(' ')
    return { day, time, text: logisticsInformation ?? '' }
  })
