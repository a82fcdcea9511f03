import { ref } from 'vue'
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { isForeground } from '@/platform/device'
import { closerOfModals, showModal } from '@/platform/dialogs'
import { onHide } from '@/platform/pages'
import { requestPermissions } from '@/platform/permissions'

/**
 * Counts how often the client is left for another one: `exceeded` is called when that was once too often. Nothing
 * counts unless the microphone is allowed, nor do the client's own pickers.
 */
export function useAppSwitches(allowed: number, exceeded: () => unknown) {
  const armed = ref(false)
  void requestPermissions(['android.permission.RECORD_AUDIO']).then(
    (state) => (armed.value = state === 1),
    () => {},
  )

  let chances = allowed
  onHide(async () => {
    if (!armed.value || isForeground() || globalData.isUploading) return
    const mine = --chances
    // Whoever comes and goes reads the latest word only.
    closerOfModals()()
    await showModal({
      title: t('showModal.testTip'),
      content: `当前检测已切换至其他的应用，还剩余 ${Math.max(0, chances)} 次切换机会，切换机会为0后则自动交卷`,
      showCancel: false,
      confirmText: t('signrecordInfo.Igotit'),
    })
    if (mine === chances && chances < 0) await exceeded()
  })
}
