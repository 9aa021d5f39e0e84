import { shallowReactive, watch } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { askList, askService } from '@/common/askService'
import type { Good } from '@/common/mall/goods'
import { openActivity } from '@/common/mall/groupBuy'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { usePagedList } from '@/common/usePagedList'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { listen } from '@/platform/events'

/** Goods that a user wants to find again; `itemid` is the favourite's own. */
export interface Favourite extends Good {
  /** of the goods */
  tid: Code
  /** 4: they are gone */
  mall_status?: Code
  /** 0: the user's member level is too low for them */
  exchange_status?: Code
  /** the coins that take something off the price */
  user_deduction_credit?: Code
  /** a group buy of these goods, and its price in yuan */
  collage_actid?: Code
  collage_price?: Code
}

/** Why goods can't be bought, or the empty text. */
export function obstacleOf({ mall_status, exchange_status }: Favourite): string {
  if (isCode(mall_status, 4)) return '商品已失效'
  return isCode(exchange_status, 0) ? '当前等级无法购买' : ''
}

export const isGroupBuy = ({ collage_actid, collage_price }: Favourite) =>
  Boolean(Number(collage_actid) && Number(collage_price))

export function useCollect() {
  const textdata = usePagedList<Favourite>((page) => {
    const values = who('username', 'auth')
    return askList('member/favorite_list', page > 1 ? { ...values, page } : values)
  })
  /** those that were taken out here */
  const dropped = shallowReactive(new Set<Code>())

  watch(
    () => user.value?.username,
    (username) => username && textdata.restart(),
    { immediate: true },
  )
  listen('mallcollage', textdata.refresh)

  function show(favourite: Favourite): void {
    const { tid, collage_actid } = favourite
    const obstacle = obstacleOf(favourite)
    if (obstacle) void tell(`${obstacle}！`)
    else if (isGroupBuy(favourite)) openActivity({ id: collage_actid!, mall_id: tid })
    else void open('/pages/good/good', { itemid: String(tid) })
  }

  const { isBusy, once } = useBusy()
  const del = once(async ({ itemid }: Favourite) => {
    const values = { ...who('username', 'auth'), itemid }
    if ((await askService('member/favorite_del', values, { loading: '加载中' })).ok)
      dropped.add(itemid)
  })

  return { textdata, dropped, isBusy, show, del }
}
