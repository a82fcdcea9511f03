import { inject, provide, type InjectionKey } from 'vue'
import { pageBeneath, usePage } from '@/platform/pages'
import { getStorage, storeForTab, setStorage } from '@/platform/storage'
import type { OrderConfirmLine, UserAddress } from '@/utils/api'
import type { useBooking } from './useBooking'

/** What a confirmation is opened with. */
export interface BookingQuery {
  shop_id: string
  /** "1": with a package card. "2": paid. */
  type: string
  /** The package card to begin with. */
  appointIdWithpage: string
  service_time: string
  /** "2": the tenant's appointments need no order of the mall. */
  appointModel: string
  /** "1": for an order that stands already, which `orderIds` names. */
  is_skip: string
  isPay: string
  orderIds: string
  order_id: string
}

/** The time and the technician that were chosen. */
export interface BookedTime {
  /** The ids of all slots, joined by ",". */
  schedulingId: string
  staffId?: string
  appointId?: string
  /** Where the shop picks the technician: the plans of those slots. */
  shopPlanId?: string
}

export interface Contact {
  name: string
  phone: string
  remark: string
}

const contactsKey = 'arrivingStoreInfo'

/** The contacts of the last bookings, the newest last. */
export function knownContacts(): Contact[] {
  const known = getStorage<Contact | Contact[] | null>(contactsKey) || []
  return Array.isArray(known) ? known : [known]
}
export const keepContact = (contact: Contact) =>
  setStorage(contactsKey, [...knownContacts(), { ...contact }].slice(-5))

/** What the page before has left to be booked. */
export const bookedLines = () => {
  const lines = getStorage<OrderConfirmLine[]>('param-orderConfirm')
  return Array.isArray(lines) ? lines : []
}

/** What the last booking pages were opened with, by their addresses. */
const openedKey = 'openedBookings'
interface Opened {
  url: string
  lines: OrderConfirmLine[]
}

/**
 * The same for a booking page, whose address names the shop and the length of the service. When it is loaded again,
 * another service may have been left for another page: it goes on with its own, or with none.
 */
export function linesOfPage(): OrderConfirmLine[] {
  const { url, query } = usePage()
  const opened = getStorage<Opened[]>(openedKey) || []
  const left = bookedLines()
  const own = pageBeneath() ? undefined : opened.find((one) => one.url === url)
  const shopId = left[0]?.shopId
  const isForeign = !pageBeneath() && shopId && query.shop_id && String(shopId) !== query.shop_id
  const lines = own?.lines ?? (isForeign ? [] : left)
  storeForTab(openedKey, [...opened.filter((one) => one.url !== url), { url, lines }].slice(-5))
  // The pages above read it there.
  if (own) storeForTab('param-orderConfirm', lines)
  return lines
}

export const isAtHome = (mode: number) => mode === 2

/** What the addresses and the form of the service hand back to the page beneath them. */
export interface HandedBack {
  setUserAddress: (address: Partial<UserAddress>) => unknown
  orderConfirmDo: () => unknown
  setFormData: (answers: unknown) => unknown
}

export type Booking = ReturnType<typeof useBooking>
const key: InjectionKey<Booking> = Symbol('booking')
export const provideBooking = (booking: Booking) => provide(key, booking)
export const useSharedBooking = () => inject(key)!
