import { computed, reactive, toRefs } from 'vue'
import type { OrderDetail } from '@rules/orderRecord'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { open } from '@/common/routes'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'
import { settings } from '@/platform/settings'
import { stepsOf } from './steps'

export function useOrderWuli() {
  const { id } = usePage().query
  const state = reactive({
    main: undefined as OrderDetail | undefined,
    /** the place of the chosen package in the list */
    packageActive: 0,
  })

  const wuliuListMult = computed(() => state.main?.express_info ?? [])
  const packageItem = computed(() => wuliuListMult.value[state.packageActive])
  const isNamed = computed(() => state.main?.appkey !== settings.noCourierKey)

  loadOnShow(getMain, (order) => {
    state.main = order
    if (!packageItem.value) state.packageActive = 0
  })

  async function getMain(): Promise<OrderDetail | undefined> {
    const request = { ...signed(), id, version: 3 }
    return askPart('brand/orderinfo', request, { loading: '加载中', refusal: {} })
  }

  /** Who carries the chosen package; some partners' couriers stay unnamed. */
  const courier = computed(() => {
    const { express_company: name, express_code: code, express_tel } = packageItem.value ?? {}
    if (!name || state.main?.type === 'appliances' || !isNamed.value) return undefined
    return { name, code, phones: express_tel ? express_tel.split('或') : [] }
  })

  /** Books another pickup of the same kind. */
  function goSc(): void {
    void open(
      state.main?.type === 'appliances' ? '/pages/Appliances/Appliances' : '/pages/yuyue/yuyue',
    )
  }

  return {
    ...toRefs(state),
    wuliuListMult,
    courier,
    steps: computed(() => stepsOf(packageItem.value?.details ?? [], isNamed.value)),
    goSc,
  }
}
