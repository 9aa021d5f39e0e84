import { reactive, toRefs } from 'vue'
import { type Code, isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askList } from '@/common/askService'
import { kefu } from '@/common/routes'
import { ask } from '@/platform/dialogs'
import { signed } from '../who'

/** A gift that is offered in place of a refused pickup. */
interface Gift {
  itemid: string
  thumb: string
  title: string
}

/** Says why an account can neither book nor change its orders: only the customer service can help. */
export async function explainBar(message: string): Promise<void> {
  const dialog = { title: '账户异常通知', cancel: '我知道了', confirm: '联系客服' }
  if (await ask(message, { ...dialog, confirmColor: '#4f86ea' })) kefu()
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

  async function explain(message: string, code?: Code): Promise<void> {
    if (isCode(code, 103) && more) {
      state.tips = message
      state.goodshow = true
      await goodList()
    } else if (isCode(code, 105)) {
      await explainBar(message)
    } else {
      await ask(message)
    }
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
