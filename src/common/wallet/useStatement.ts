import { ref, shallowRef } from 'vue'
import type { Code } from '@rules/codes'
import { useOwnList } from '@/common/useOwnList'
import { onShow } from '@/platform/page'

/** What somebody got or spent. */
export interface LedgerEntry {
  reason: string
  addtime: string
  /** signed */
  amount: Code
}

/** Which entries are asked for: 0 all, 1 gains, 2 spendings; the month from 1 to 12. */
interface StatementPage {
  type: number
  year: number
  month: number
  page: number
}

/** The entries of a month, of one kind or all. `<month-statement>` shows them. */
export function useStatement(ask: (wanted: StatementPage) => Promise<LedgerEntry[] | undefined>) {
  const today = new Date()
  const type = ref(0)
  const month = shallowRef({ year: today.getFullYear(), month: today.getMonth() + 1 })
  const list = useOwnList((page) => ask({ type: type.value, ...month.value, page }))
  onShow(list.refresh)

  function tabToggle(kind: number): void {
    if (kind === type.value) return
    type.value = kind
    void list.restart()
  }

  function bindDateChange(year: number, chosen: number): void {
    month.value = { year, month: chosen }
    void list.restart()
  }

  return { type, month, list, tabToggle, bindDateChange }
}

export type Statement = ReturnType<typeof useStatement>
