import { push } from '@/platform/pages'
import { attempt, type RemarkAnswer, type RemarkField } from '@/utils/api'

/** Has the form of goods filled in. The answers come to the page in front, by its `setFormData`. */
export async function openForm(data: RemarkField[] | null | undefined, formData: RemarkAnswer[]) {
  const opened = await attempt(push('/shopPackage/pages/blindbox/order-confirm/form'))
  opened?.events.emit('acceptDataFromOpenerPage', { data, formData })
}
