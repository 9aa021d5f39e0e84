import { ref } from 'vue'
import { askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { askUserInfo } from '@/common/userInfo'
import { ask, showToast } from '@/platform/dialogs'

const warning = '一旦关闭，若有在进行中的订单也将无法发放蚂蚁森林能量哦，是否确认关闭？'

/** Whether the user's pickups earn Ant Forest energy, and the switch for it. */
export function useAntForest() {
  const checked = ref(false)

  const memberInfo = loadOnShow(
    async () => {
      if (!user.value) return 0
      const info = await askUserInfo({ merchant_id: 1, app: globalState.app, version: 2 })
      return info?.app_energy_status
    },
    (status) => (checked.value = Number(status) === 1),
  )

  async function closeAntForest(): Promise<void> {
    if (await ask(warning)) {
      const { username, token: auth } = user.value!
      const request = { php: 'user', action: 'cancel_app_energy_status', username, auth }
      const reply = await askService(request)
      if (reply.ok && reply.message) showToast(reply.message)
    }
    await memberInfo()
  }

  const antForest = () => (checked.value ? closeAntForest() : open('/pages/antForest/antForest'))

  return { checked, antForest }
}
