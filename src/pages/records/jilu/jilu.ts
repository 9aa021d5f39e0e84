import { computed, ref } from 'vue'
import { pointReport, report } from '@/common/api'
import { loadWelfare } from '@/common/badges'
import { globalState } from '@/common/state'
import { appVersion } from '@/platform/device'
import { usePage } from '@/platform/page'
import { useExchanges } from './exchanges/exchanges'
import { usePickups } from './pickups/pickups'

/** The records tab: the user's pickups (type 0) and what they ordered in the mall (type 1). */
export function useJilu() {
  const { scrollTo } = usePage()
  report('记录页', appVersion)
  pointReport('global_user,global_user_unique,global_new_user_unique')

  const pickups = usePickups(loadWelfare)
  const exchanges = useExchanges()
  const type = computed(() => Number(globalState.jilutype))
  /** the tab bar gives way to the rating dialog */
  const mytabbarFlag = ref(true)

  /** Changes between pickups and orders of the mall. */
  function ctype(chosen: number): void {
    globalState.jilutype = chosen
    scrollTo(0)
  }

  /** The rating dialog has closed ("pop"), or a rating was stored ("List"). */
  function refreshList(kind: 'pop' | 'List'): void {
    mytabbarFlag.value = true
    if (kind === 'List') void pickups.jiluList()
  }

  return { type, ctype, mytabbarFlag, refreshList, pickups, exchanges }
}
