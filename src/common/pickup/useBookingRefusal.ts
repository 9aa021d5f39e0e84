import { reactive, toRefs } from 'vue'
import { giftOffered } from '@rules/answers'
import { isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askList, type Reply, showRefusal } from '@/common/askService'
import { signed } from '../who'

/** A gift that is offered in place of a refused pickup. */
interface Gift {
  itemid: string
  thumb: string
  title: string
}

/**
 * Says why a booking was refused, and what the user can do then. `more` is asked when the gifts are
 * asked for.
 */
export function useBookingRefusal(more: Values | false = {}) {
  const state = reactive({
    goodshow: false,
    goodlist: [] as Gift[],
    tips: '预约失败，非常抱歉~',
  })

  async function explain(refusal: Reply<unknown>): Promise<void> {
    if (!more || !isCode(refusal.code, giftOffered)) return showRefusal(refusal, { cancel: '取消' })
    state.tips = refusal.message ?? ''
    state.goodshow = true
    await goodList()
  }

  async function goodList(): Promise<void> {
    const gifts = await askList<Gift>('promotionrenew/malllist', {
      ...signed('app'),
      level: 1,
      merchant_id: 1,
      ...more,
    })
    if (gifts) state.goodlist = gifts
  }

  return { ...toRefs(state), explain }
}
