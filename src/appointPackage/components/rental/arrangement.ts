import { handedOver, handOver } from '@/app/handOver'
import { getStorage, storeForTab } from '@/platform/storage'
import type { SparringPartner } from '@/utils/api/rental'
import { shopTime } from '../slots'
import type { LessonRun } from './lessons'

/** Lessons in a room, as the page that arranges them hands them to the one that confirms them. */
export interface Arrangement {
  /** As it is shown: "2026-01-05 10:00 - 10:45". */
  timeStr: string
  /** The ids of the slots; with a partner the room's, then the partner's. */
  appointmentTime: string[] | [room: string[], partner: string[]]
  /** How many are booked: the room, and the partner if there is one. */
  appointmentNum: number
  appoint_id: string[]
  /** The number of lessons. */
  quantity: number
  /** What the partner costs, however many lessons there are. */
  sparingPrice: number | string
  startTime: string
  endTime: string
  springName: string
  goods_id: ''
  spec_id: ''
  dt_id: string
  device_sn: string
  /** By which the order names the partner's price. */
  serviceTempleteId: string | number
}

/** By whom the appointment service knows a partner. */
export const idOfPartner = ({ appointId }: SparringPartner) =>
  String((Array.isArray(appointId) ? appointId[0] : appointId) ?? '')

interface Wish {
  run: LessonRun
  lessons: number
  /** The room's id in the appointment service. */
  room: string
  dt_id: string
  device_sn: string
  partner?: SparringPartner
}

export function arrange({ run, lessons, room, dt_id, device_sn, partner }: Wish): Arrangement {
  const { slots, end } = run
  const first = slots[0]!
  const ids = slots.map(({ id }) => id.split(','))
  const parties = partner ? [room, idOfPartner(partner)] : [room]
  return {
    timeStr: `${shopTime(first)} - ${end.from}`,
    appointmentTime: partner
      ? [ids.map(([ofRoom]) => ofRoom!), ids.map(([, ofPartner]) => ofPartner!)]
      : slots.map(({ id }) => id),
    appointmentNum: parties.length,
    appoint_id: parties,
    quantity: lessons,
    sparingPrice: partner?.templateUnitPrice ?? 0,
    startTime: `${shopTime(first)}:00`,
    endTime: `${shopTime(end)}:00`,
    springName: partner?.name ?? '',
    goods_id: '',
    spec_id: '',
    dt_id,
    device_sn,
    serviceTempleteId: partner?.templateId ?? '',
  }
}

const key = 'appointmentDatas'
export function handOverArrangement(arrangement: Arrangement) {
  storeForTab(key, arrangement)
  return handOver(arrangement)
}

/** The lessons that the page before has arranged; after a reload the last ones. */
export const readArrangement = () => handedOver<Arrangement>() ?? (getStorage<Arrangement>(key) || undefined)
