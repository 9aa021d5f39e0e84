/*
 * Builds on `useOrderChange`: the cancellation goes to `brand/delete` with the id and the reason,
 * and after a lost answer the order's status shows whether it took effect.
 */
import { type Code, isCode } from '@rules/codes'
import { orderStatus } from '@rules/orders'
import { askService } from '@/common/askService'
import { who } from '@/common/who'
import { useOrderChange } from './useOrderChange'

/** Cancels a pickup for the reason chosen. */
export function useCancelPickup() {
  return useOrderChange<{ id: Code; cancelreason: string }>({
    name: 'cancel',
    send: (change) => askService('brand/delete', { ...who('username', 'auth'), ...change }),
    isDone: ({ status }) => isCode(status, orderStatus.cancelled),
  })
}
