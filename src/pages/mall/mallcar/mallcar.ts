import { computed, reactive } from 'vue'
import type { UnreadList } from '@rules/codes'
import { toYuan } from '@rules/mallPrice'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askList, askService } from '@/common/askService'
import { type CartLine, moneyOf } from '@/common/mall/cart'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { onOtherUser } from '@/common/user'
import { signed } from '@/common/who'
import { ask, tell } from '@/platform/dialogs'
import { listen } from '@/platform/events'

const cartValues = () => ({ ...signed('username'), version: 2 })

export function useMallcar() {
  useLoginOnce()

  /** the cart by merchant; none until the service has answered */
  const cart = useOwnAnswer(async () => {
    const groups = await askList<UnreadList<CartLine>>('mall/cart', cartValues(), { byData: true })
    return groups?.map((group) => readList(group)).filter(({ length }) => length)
  })
  const { answer: main, load } = cart
  /** the keys of the ticked lines */
  const ticked = reactive(new Set<string>())
  // a payment has ended: what was bought is gone
  listen('ispay', () => {
    ticked.clear()
    void load()
  })
  onOtherUser(() => ticked.clear())

  const lines = computed(() => main.value?.flat() ?? [])
  const chosen = computed(() => lines.value.filter(({ key }) => ticked.has(key)))
  const isWhole = (group: CartLine[]) =>
    group.length > 0 && group.every(({ key }) => ticked.has(key))
  /** what is ticked costs so many yuan, for so many pieces */
  const int = computed(() => {
    const cents = chosen.value.reduce((sum, line) => sum + moneyOf(line), 0)
    return cents ? toYuan(cents) : '0'
  })
  const num = computed(() => chosen.value.reduce((sum, { a }) => sum + Number(a), 0))

  /** Ticks some lines, or none of them when all were. */
  function tick(group: CartLine[]): void {
    const isOn = !isWhole(group)
    for (const { key } of group) {
      if (isOn) ticked.add(key)
      else ticked.delete(key)
    }
  }

  const { isBusy, once } = useBusy()
  const del = once(async ({ key }: CartLine) => {
    if (!(await ask('确定要删除此商品吗？'))) return
    // the cart tells what came of it, also when the answer got lost
    await askService('mall/delcart', { key, ...cartValues() }, { loading: '加载中' })
    await load()
  })

  async function carorder(): Promise<void> {
    const keys = chosen.value.map(({ key }) => key)
    if (keys.length) await open('/pages/carorder/carorder', { key: keys.join(',') })
    else await tell('你还未选择商品！')
  }

  return { ...cart, main, lines, ticked, isWhole, int, num, tick, isBusy, del, carorder }
}
