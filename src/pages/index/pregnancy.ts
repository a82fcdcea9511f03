import { shallowRef } from 'vue'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { GetLocation } from '@/common/location'
import { weekPageOf } from '@/components/archives'
import { showLoading, showModal, showToast } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { attempt, inBackground } from '@/utils/api'
import {
  findNearestTutor,
  getArchiveOfHome,
  getDefaultArchive,
  joinTutor,
  type Tutor,
} from '@/utils/api/archive'

/** Shown while the user's own week isn't known. */
const fallbackPage = '1592059784229781506'

/** The micro page of the user's week; the archive that names it is kept as "pellowTemporaryData". */
export async function findWeekPage(): Promise<string> {
  if (!getUser().id) return fallbackPage
  const hideMask = showLoading(t('clerksDetail.Loading'))
  try {
    const list = await attempt(getDefaultArchive({ page: 1, limit: 1, is_default: 1 }))
    if (!list) return fallbackPage
    const first = list.data?.list?.[0]
    if (!first) {
      void askForArchive()
      return fallbackPage
    }
    const archive = (await attempt(getArchiveOfHome({ id: first.id })))?.data
    if (!archive) return fallbackPage
    setStorage('pellowTemporaryData', { ...archive, id: first.id })
    return weekPageOf(archive) || fallbackPage
  } finally {
    hideMask()
  }
}

async function askForArchive() {
  const { confirm } = await showModal({
    title: t('showModal.IncompleteFileInfo'),
    confirmText: t('goodsDetail.determines'),
    cancelText: t('shareComponent.cancel'),
    once: true,
  })
  if (confirm) await push('/babyPackage/pages/babyInfo/babyInfo')
}

/** The tutor whose window is open. */
export const openTutor = shallowRef<Tutor>()

/** Finds the tutor nearest to the user and binds the user to them; the first one introduces themselves. */
export async function findTutor(onFound: (userId: string) => void): Promise<void> {
  const position = await GetLocation().catch((reason: unknown) => {
    if (typeof reason !== 'string') throw reason
    showToast(reason)
  })
  if (!position) return
  const { latitude: lat, longitude: lng } = position
  const tutor = (await inBackground(() => findNearestTutor({ lat, lng })))?.data
  if (!tutor?.user_id) return
  const tutorId = String(tutor.user_id)
  if (!getStorage('isShowTeacher')) {
    openTutor.value = tutor
    setStorage('isShowTeacher', '1')
  }
  setStorage('nearTeacher', tutorId)
  onFound(tutorId)
  if (getUser().id) void inBackground(() => joinTutor({ worker_id: tutorId }))
}
