import { globalData } from '@/app/globalData'
import type { OrderInfo, OrderItem, ShopRecord } from '@/utils/api'

/** An order as its page keeps it. */
export interface ShownOrder extends OrderInfo {
  /** The pick-up point. */
  afhalenInfo?: ShopRecord | null
  /** Work goods: the supplier is never to blame. */
  isWorkGoods?: boolean
}

/** The lines that the user wants to send back or be paid back for, and their order. Empty when there are none. */
export interface AfterSalesChoice {
  list?: OrderItem[]
  info?: ShownOrder
}

/** Survives a visit to the request page, so that the order's page can show the same lines ticked. */
export const chosenForAfterSales = () => globalData.listOrderItem as AfterSalesChoice

export const chooseForAfterSales = (choice: AfterSalesChoice) => void (globalData.listOrderItem = choice)
