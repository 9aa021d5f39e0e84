import { computed, ref } from 'vue'
import { isCode } from '@rules/codes'
import { ask, showToast } from '@/platform/dialogs'
import { askAccount } from '../account/account'
import { loadOnShow } from '../loadOnShow'
import { open } from '../routes'
import { globalState } from '../state'
import { user } from '../user'
import { askUserInfo } from '../account/userInfo'

const warning = '一旦关闭，若有在进行中的订单也将无法发放蚂蚁森林能量哦，是否确认关闭？'

/** Whether the user's pickups earn Ant Forest energy, and the switch for it. */
export function useAntForest() {
  /** as the service said last */
  const status = ref(0)
  const checked = computed(() => Boolean(user.value) && isCode(status.value, 1))

  const memberInfo = loadOnShow(
    () => askUserInfo({ merchant_id: 1, app: globalState.app, version: 2 }),
    (info) => (status.value = info.app_energy_status),
    () => (status.value = 0),
  )

  async function closeAntForest(): Promise<void> {
    if (await ask(warning)) {
      const reply = await askAccount('user/cancel_app_energy_status')
      if (reply.ok && reply.message) showToast(reply.message)
    }
    await memberInfo()
  }

  /** On leads to the authorisation, off needs a confirmation. */
  function antForest(): Promise<void> {
    void memberInfo()
    return checked.value ? closeAntForest() : open('/pages/antForest/antForest')
  }

  return { checked, antForest }
}
