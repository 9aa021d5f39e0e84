import { ref } from 'vue'
import { isLuxuryDecision } from '@rules/luxury'
import { askList, askService } from '@/common/askService'
import type { LuxuryOrder } from '@/common/trade/luxury'
import { useBusy } from '@/common/useBusy'
import { useOwnList } from '@/common/useOwnList'
import { signed, who } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/page'

export const luxuryTabs = ['全部', '报价中', '待发货', '待确认', '已完成', '已取消']

/** What can be declined, with what is said then. */
const refusals = {
  cancel_order: '订单取消成功',
  apply_back: '已申请退回',
}
export type Refusal = keyof typeof refusals

/** The luxury goods that the user sells or has sold. */
export function useLuxuryGoodsOrderlist() {
  const { scrollTo } = usePage()
  const jilutab = ref(0)
  /** what the user is about to decline */
  const asked = ref<{ id: string; refusal: Refusal }>()
  const { isBusy, once } = useBusy()

  const main = useOwnList<LuxuryOrder>(async (page) => {
    const request = { page, ...who('username'), status: String(jilutab.value) }
    return askList('luxury/order_list', request, { byData: true })
  })
  onShow(main.refresh)

  function choose(tab: number): void {
    jilutab.value = tab
    scrollTo(0)
    void main.restart()
  }

  const decline = once(async () => {
    const { id, refusal } = asked.value!
    const request = { ...signed('username'), merchant_id: 1, id }
    const { ok, isLost } = await askService(`luxury/${refusal}`, request)
    if (!ok) {
      await main.refresh()
      const order = main.items.value.find((one) => String(one.id) === id)
      // an order that has moved on was declined by the request whose answer got lost
      if (!isLost || isLuxuryDecision(order?.status)) return
    }
    asked.value = undefined
    showToast(refusals[refusal])
    await main.restart()
  })

  return { jilutab, main, asked, isBusy, choose, decline }
}
