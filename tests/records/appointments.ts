/*
 * Opens the booking pages on one salon and those about an existing booking on a visit, with some
 * of the salon's pages marked isEmpty. The evaluation and payment pages take an appointment and an
 * order of their own.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const salon = id('shop', 3)
/**
 * Passed as phpOrderId to the success page and as order_id to the detail page, so both show the
 * same booking.
 */
const visit = id('appointment', 1)

const records: PageRecords = {
  'appointPackage/pages/appointProject/appointProject': {
    query: `shop_id=${salon}&serviceTime=60`,
    isEmpty: true,
  },
  'appointPackage/pages/clerkLIst/clerkLIst': { query: `shop_id=${salon}` },
  'appointPackage/pages/comfirmOrder/comfirmOrder': { query: `shop_id=${salon}&type=2`, isEmpty: true },
  'appointPackage/pages/comfirmOrder/interComfirmOrder': { query: `shop_id=${salon}&type=2`, isEmpty: true },
  'appointPackage/pages/buyticket/buyticket': { query: `shop_id=${salon}`, isEmpty: true },
  'appointPackage/pages/appointSuccess/appointSuccess': { query: `shop_id=${salon}&phpOrderId=${visit}` },
  'appointPackage/pages/appointDetail/appointDetail': { query: `order_id=${visit}` },
  'appointPackage/pages/serverEval/serverEval': { query: `orderId=${id('appointment', 11)}` },
  'appointPackage/pages/pay/index': { query: `isPay=0&orderId=${id('order', 2200)}&orderBoxShow=true` },
}
export default records
