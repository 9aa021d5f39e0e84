import { reactive, ref } from 'vue'
import { phoneStatus, phoneTabs } from '@rules/phoneOrders'
import { myShare } from '@/common/api'
import { askList, askService } from '@/common/askService'
import { renewNumbers } from '@/common/openWishes'
import { type PhoneOrder, phoneValues } from '@/common/trade/phones'
import { useBusy } from '@/common/useBusy'
import { useOwnList } from '@/common/useOwnList'
import { user } from '@/common/user'
import { onShow, usePage } from '@/platform/page'

/** The phones that the user sells or has sold. */
export function useMobilejilu() {
  const { query, scrollTo } = usePage()

  const mobiletab = ref(Number(query.num) || 0)
  /** the orders that were cancelled here */
  const cancelled = reactive(new Set<string>())
  const { isBusy, once } = useBusy()

  const mobilelist = useOwnList<PhoneOrder>(async (page) => {
    const { status } = phoneTabs[mobiletab.value] ?? phoneTabs[0]
    const values = { username: user.value!.username, status, ...phoneValues() }
    return askList('ostravin/recycleorder', page > 1 ? { ...values, page } : values, {
      byData: true,
    })
  })
  onShow(mobilelist.refresh)

  function initMobile(tab: number): void {
    mobiletab.value = tab
    scrollTo(0)
    void mobilelist.restart()
  }

  /** An order as it stands after what was done here. */
  function statusOf({ id, status }: PhoneOrder): number {
    return cancelled.has(String(id)) ? phoneStatus.cancelled : Number(status)
  }

  /** Cancels an order. */
  async function mobilecal({ id }: PhoneOrder): Promise<void> {
    renewNumbers()
    const values = { username: user.value!.username, id, ...phoneValues() }
    const { ok } = await askService('ostravin/cancel', values, { loading: '取消中……' })
    // a refused order has moved on, or was cancelled by a request whose answer got lost
    if (!ok) return mobilelist.refresh()
    cancelled.add(String(id))
  }

  return {
    mobiletab,
    mobilelist,
    initMobile,
    statusOf,
    isBusy,
    mobilecal: once(mobilecal),
    share: once(() => myShare()),
  }
}
