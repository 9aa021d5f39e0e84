/*
 * Loads the order named in the page's query and derives the rest of the page from that one answer.
 * The chosen index picks a package out of the list, and the courier and the steps both follow that
 * package. So a reload or a tap on another package updates them without further work.
 */
import { computed, ref, watch } from 'vue'
import type { OrderDetail } from '@rules/orderRecord'
import { askPart } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'
import { settings } from '@/platform/settings'
import { stepsOf } from './steps'

export function useOrderWuli() {
  const { id } = usePage().query
  const {
    answer: main,
    hasFailed,
    refusal,
    load,
  } = useFreshAnswer<OrderDetail>(() => {
    const request = { ...signed(), id, version: 3 }
    return askPart('brand/orderinfo', request, { loading: '加载中', refusal: {}, byData: true })
  })
  /** the place of the chosen package in the list */
  const packageActive = ref(0)

  const wuliuListMult = computed(() => readList(main.value?.express_info))
  const packageItem = computed(() => wuliuListMult.value[packageActive.value])
  const isNamed = computed(() => main.value?.appkey !== settings.noCourierKey)

  // A reload can bring fewer packages. With index 1 and one package left, nothing is found there
  // and the choice returns to the first.
  watch(packageItem, (item) => item || (packageActive.value = 0))

  /** Who carries the chosen package; some partners' couriers stay unnamed. */
  const courier = computed(() => {
    const { express_company: name, express_code: code, express_tel } = packageItem.value ?? {}
    if (!name || main.value?.type === 'appliances' || !isNamed.value) return undefined
    // One field can hold two numbers joined by '或', which gives two phones. An empty field is
    // caught first, since splitting it would give one blank phone.
    return { name, code, phones: express_tel ? express_tel.split('或') : [] }
  })

  /** Books another pickup of the same kind. */
  function goSc(): void {
    void open(
      main.value?.type === 'appliances' ? '/pages/Appliances/Appliances' : '/pages/yuyue/yuyue',
    )
  }

  return {
    main,
    hasFailed,
    refusal,
    load,
    packageActive,
    wuliuListMult,
    courier,
    steps: computed(() => stepsOf(packageItem.value?.details, isNamed.value)),
    goSc,
  }
}
