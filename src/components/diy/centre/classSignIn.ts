/*
 * Reads a scanned QR text as `name=value` pairs joined by "&" and sends the lesson's id from it to
 * the server; without a scan result it ends silently, and an unfit code or a missing class ends in
 * a toast.
 */
import { whileAway } from '@/app/globalData'
import { AppStore } from '@/app/store'
import { showToast } from '@/platform/dialogs'
import { scanCode } from '@/platform/scanner'
import { attempt } from '@/utils/api'
import { signInToLesson } from '@/utils/api/lesson'

/** Scans the code of a lesson and signs the student in to it. */
export async function scanClassCode(): Promise<void> {
  const scan = await attempt(whileAway(() => scanCode({ onlyQr: true })))
  if (!scan?.result) return

  const values = new Map(
    scan.result.split('&').map((pair): [string, string] => {
      const [name = '', value = ''] = pair.split('=')
      return [name, value]
    }),
  )
  // A text without `type` gives NaN here, so it is turned away before the server is asked.
  if (Number(values.get('type')) !== 100) return showToast('二维码非班级签到二维码')
  if (!AppStore.selectClass.name) return showToast('该学生名下无班级,无法核销')
  const reply = await attempt(signInToLesson({ course_schedule_id: values.get('id') }))
  if (reply?.msg) showToast(reply.msg)
}
