import { type Code, isCode } from '@rules/codes'
import { orderStatus } from '@rules/orders'
import { askService } from '@/common/askService'
import { renewNumbers } from '@/common/openWishes'
import { who } from '@/common/who'
import { useOrderChange } from './useOrderChange'

/** Cancels a pickup for the reason chosen. */
export function useCancelPickup() {
  return useOrderChange<{ id: Code; cancelreason: string }>({
    name: 'cancel',
    async send(change) {
      const request = { ...who('username', 'auth'), ...change }
      const reply = await askService<object>('brand/delete', request, { anywhere: true })
      renewNumbers()
      return reply
    },
    isDone: ({ status }) => isCode(status, orderStatus.cancelled),
  })
}
