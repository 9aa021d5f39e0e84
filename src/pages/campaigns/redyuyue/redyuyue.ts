/*
 * Sets up the form for a clothes pickup, along with an estimate of the hearts and coins it brings.
 * Opening the page keeps the inviter from the scene and reports the visit. The form then takes its
 * region, checks and order data from here, and a booking is reported with its id. The estimate
 * follows the chosen band and the base rates in globalState.integral.
 */
import { computed } from 'vue'
import { pointReport } from '@/common/api'
import { pointNames } from '@/common/pickup/campaign'
import { checksWithoutAddress, needsAddress } from '@/common/pickup/formChecks'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { keepInviter, readScene } from '@/common/scene'
import { globalState } from '@/common/state'
import { usePage } from '@/platform/page'

const channel = 'yjhxhb'

const bands = [
  { text: '5-10KG', pieces: '约8-15件' },
  { text: '10-20KG', pieces: '约20-40件' },
  { text: '20-30KG', pieces: '约40-60件' },
  { text: '30KG以上', pieces: '约65件以上' },
]

/** A pickup that brings a red packet, the larger the heavier it is. */
export function useRedyuyue() {
  const { query } = usePage()
  keepInviter(readScene(query))
  pointReport('global_clothes_open')

  const form = usePickupForm({
    region: (address) => (address ? { type: 'clothes' } : undefined),
    suggestsNoTime: true,
    bands,
    checks: [...checksWithoutAddress, needsAddress('请选择地址！')],
    order: () => ({ formid: '', channel }),
    onBooked(id) {
      const names = ['global_clothes_order', 'global_clothes_finish']
      pointReport([...names, ...pointNames(query.point_channel)].join(','), id)
    },
    success: () => ({}),
    gifts: { showfree: 0 },
  })

  /** What the chosen band brings, by the kilograms of its end. */
  const estimate = computed(() => {
    const { clothes_base_heart: hearts, clothes_base_credit: coins } = globalState.integral
    // Bands count from 1 and stand for 10 kilograms apiece: the second, 10-20KG, counts as 20, and
    // the open last one as 40. With a base of 3 hearts the second band gives 约60颗.
    const kilograms = form.scaleflag * 10
    const unit = form.scaleflag === bands.length ? '个' : '颗'
    return { hearts: `约${kilograms * hearts}${unit}`, coins: `约${kilograms * coins}个` }
  })

  return { form, estimate }
}
