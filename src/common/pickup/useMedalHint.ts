import { computed, ref, shallowRef } from 'vue'
import { isOn } from '@rules/codes'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { user } from '@/common/user'
import { signed } from '@/common/who'

interface Medal {
  thumb1: string
  name: string
}

/** The medal that this pickup will earn; once closed it stays away. `<medal-hint>` shows it. */
export function useMedalHint() {
  const medal = shallowRef<Medal | null>(null)
  const isModelShow = ref(true)
  loadOnShow(
    isgetModel,
    (hint) => (medal.value = isOn(hint.status) ? hint.medal : null),
    () => (medal.value = null),
  )

  /** Asks which medal the pickup would earn, if any. */
  async function isgetModel() {
    if (!user.value) return { status: 0, medal: null }
    const request = { ...signed('username', 'app'), type: 'recycle' }
    return askPart<{ status: number | string; medal: Medal | null }>(
      'promotionmedal/message',
      request,
      { byData: true },
    )
  }

  return {
    medal: computed(() => (isModelShow.value ? medal.value : null)),
    closeMedal: () => (isModelShow.value = false),
  }
}
