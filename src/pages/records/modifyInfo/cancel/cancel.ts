import { reactive, toRefs } from 'vue'
import { isOn } from '@rules/codes'
import type { OrderDetail } from '@rules/orderRecord'
import { useCancelPickup } from '@/common/pickup/useCancelPickup'
import { tell } from '@/platform/dialogs'
import { back } from '@/platform/pages'

export const itemsClothes = [
  '暂时不想回收，下次再回收',
  '未收拾好物品',
  '回收重量和数量未达标',
  '快递未按时上门',
  '快递态度不好',
  '其他原因',
]

/** Cancels an order, after its user has seen what that costs and what else would help. */
export function useCancel(order: () => OrderDetail) {
  const state = reactive({
    /** the reason chosen */
    delson: '',
    /** whether the reasons are asked for */
    delshow: false,
    /** whether the bonus that would be lost is shown */
    priceCancelMask: false,
  })

  function checkCancel(): void {
    const { type, first_order_status, credit_coupon_status } = order()
    const hasBonus = type !== 'book' && [first_order_status, credit_coupon_status].some(isOn)
    if (hasBonus) state.priceCancelMask = true
    else state.delshow = true
  }

  function insist(): void {
    state.priceCancelMask = false
    state.delshow = true
  }

  function close(): void {
    state.delshow = false
    state.delson = ''
  }

  const cancel = useCancelPickup()

  async function del(): Promise<void> {
    const { delson: cancelreason } = state
    if (!cancelreason) return tell('请选择取消的原因')
    const isCancelled = await cancel({ id: order().id, cancelreason })
    if (isCancelled !== undefined) close()
    if (isCancelled) await back()
  }

  return reactive({ ...toRefs(state), checkCancel, insist, close, del })
}
