import { shallowReactive } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import { toYuan } from '@rules/mallPrice'
import { myShare } from '@/common/api'
import { askList, askService } from '@/common/askService'
import { payOrder } from '@/common/pay'
import { type OrderLine, totalOf } from '@/common/mall/orderLine'
import { renewNumbers } from '@/common/openWishes'
import { onPickupChanged } from '@/common/pickup/useOrderChange'
import { post } from '@/common/request'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { askUserInfo } from '@/common/account/userInfo'
import { ask, tell } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { onShow } from '@/platform/page'
import { useRecords } from '../useRecords'

/** One line of an order in the mall. */
export interface MallOrder extends OrderLine {
  /** the coins of this line */
  price: Code
  /** "3": the goods are still on sale */
  mall_status: Code
  /** when its group ends, such as "2026-12-24 18:00:00", who is in it, and how many are missing */
  collage_c_end?: string
  collage_p_num?: Code
  collage_users?: UnreadList<string>
  collage_remain_join_num?: Code
}

/** The states that each tab lists: all, unpaid, to be sent, on its way, and groups that still wait. */
const parts = ['', '0,1', '2', '3', '10']

/** What the user has ordered in the mall. */
export function useExchanges() {
  const { list, load, select } = useRecords('ordershow', askPage)
  const { isBusy, once } = useBusy()
  /** the numbers of the orders that were closed here */
  const closed = shallowReactive(new Set<string>())
  /** the user's coins, once the answer is there */
  let credit: Promise<number | undefined>

  onShow(() => void (credit = memberInfo()))
  listen('mallorder', reload)
  listen('getorder', reload)
  listen('ptover', reload)
  // a pickup that is cancelled takes its gift along
  onPickupChanged(reload)

  function reload(): void {
    credit = memberInfo()
    void load()
  }

  async function memberInfo(): Promise<number | undefined> {
    return (await askUserInfo({}, { send: post }))?.credit
  }

  function who() {
    const { username: buyer = '', token = '' } = user.value ?? {}
    return { buyer, token }
  }

  function askPage(page: number): Promise<MallOrder[] | undefined> {
    const status = parts[globalState.ordershow] ?? parts[4]
    const request = { ...who(), mid: 16, merchant_id: 1, status }
    return askList('mall/orderlist', page > 1 ? { ...request, page } : request)
  }

  /** Tabs that other pages name by an unknown number show the groups that still wait. */
  async function initOrder(tab: number): Promise<void> {
    if (tab !== globalState.ordershow) await select(tab)
  }

  /** Closes an unpaid order, with all that was bought together. */
  async function orderdel({ itemid, gid }: MallOrder): Promise<void> {
    const warning = '此操作将会将购物车一起下单商品同时取消，无法恢复，是否确认'
    if (!(await ask(warning))) return
    renewNumbers()
    const request = { ...who(), itemid }
    const { ok, isLost } = await askService('mall/delorder', request, { loading: '加载中' })
    if (ok) closed.add(gid)
    // without an answer the list tells whether it is closed
    else if (isLost) reload()
  }

  /** The order as it stands after what was done here. */
  function current(order: MallOrder): MallOrder {
    return closed.has(order.gid) ? { ...order, status: 8, status_text: '买家关闭' } : order
  }

  async function pay(order: MallOrder): Promise<void> {
    const coins = (await credit) ?? (await (credit = memberInfo()))
    if (coins === undefined) return
    if (coins < Number(order.amount)) return tell('鹭鸟币余额不足！')
    const { gid: idd, itemid, title, paytype } = order
    const { username } = user.value!
    // the lines bought together are paid together
    const values = { ...who(), itemid, version: 3 }
    const lines = await askList<MallOrder>('mall/ordershow', values, { refusal: {} })
    if (!lines?.length) return
    const rmb = toYuan(totalOf(lines))
    const takesMore =
      Number(rmb) > Number(moneyOf(order)) || Number(order.amount) > Number(order.price)
    const sum = [Number(order.amount) && `${order.amount}鹭鸟币`, Number(rmb) && `￥${rmb}`]
    const question = `同一订单的商品会一起支付，共${sum.filter(Boolean).join('和')}，是否继续？`
    if (takesMore && !(await ask(question))) return
    const key = lines.flatMap((line) => line.key || []).join(',')
    const end = await payOrder({ idd, title, paytype, key, username, rmb, jilu: true })
    // the list may know more
    if (end === 'unclear') reload()
  }

  /** Invites friends into a group that still waits. */
  async function invite({ collage_id, promotion_id, thumb }: MallOrder): Promise<void> {
    const { username } = user.value!
    const page = `pagesbuy/goct/goct?cid=${collage_id}&username=${username}&actid=${promotion_id}`
    const text = '我正在参与拼团，邀请你一起来拼~'
    await myShare(page, text, text, thumb)
  }

  function mallordershow(order: MallOrder): void {
    const { itemid, collage_id = '', promotion_type: pystatus = '' } = order
    void open('/pages/mallordershow/mallordershow', { itemid, cid: String(collage_id), pystatus })
  }

  return {
    list,
    initOrder,
    current,
    isBusy,
    orderdel: once(orderdel),
    pay: once(pay),
    invite: once(invite),
    mallordershow,
  }
}

/** What a line costs in yuan, postage included. */
export function moneyOf(line: MallOrder): string {
  return toYuan(totalOf([line]))
}
