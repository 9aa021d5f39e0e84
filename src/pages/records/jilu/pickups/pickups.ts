import { reactive, toRefs } from 'vue'
import { isCode, type UnreadList } from '@rules/codes'
import { type OrderRecord, readOrder } from '@rules/orderRecord'
import { orderStatus } from '@rules/orders'
import { myShare } from '@/common/api'
import { askListPart, askService } from '@/common/askService'
import { useCancelPickup } from '@/common/pickup/useCancelPickup'
import { onPickupChanged } from '@/common/pickup/useOrderChange'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import { ask, showToast, tell } from '@/platform/dialogs'
import { picture } from '@/platform/settings'
import { useRecords } from '../useRecords'

/** The states that each tab lists; any other tab number lists them all. */
const parts = ['0,101,102,103,104,110', '0,101', '102,103', '104']

const defaultTip = '快递小哥正在飞速赶来的路上，请耐心等待一会哦~'

/**
 * The user's pickups, and all that the list lets them do to one. A cancelled one may give back what
 * the card pack had.
 */
export function usePickups(onCancelled: () => unknown) {
  const { list, load, select } = useRecords('jilushow', askPage)
  const { isBusy, once } = useBusy()
  const cancelPickup = useCancelPickup()
  onPickupChanged(load)
  const state = reactive({
    /** the service's notice for orders that wait for the courier */
    pendingtip: '',
    /** the order to cancel, while the reasons are asked for, and the reason chosen */
    id: '' as OrderRecord['id'],
    delson: '',
    /** the order whose courier is late, while its sheet is open */
    remid: '' as OrderRecord['id'],
  })

  void temp()

  /** Asks for the note about pending pickups. */
  async function temp(): Promise<void> {
    const notice = await askService('gonggao/', { code: globalState.code }, { refusal: false })
    const { common } = notice as { common?: { pendingtip?: string } }
    state.pendingtip = common?.pendingtip ?? ''
  }

  async function askPage(page: number): Promise<OrderRecord[] | undefined> {
    const { alipayid = '', wxopenid = '', memberid = '' } = user.value ?? {}
    const status = parts[globalState.jilushow] ?? parts[0]
    const found = await askListPart<{ list?: UnreadList<OrderRecord> }>(
      'brand/brandorder_new',
      {
        ...who('username', 'auth'),
        status,
        outuid: alipayid || wxopenid || memberid,
        pagesize: 20,
        page,
      },
      { byData: true },
    )
    return found && readList(found.list).map(readOrder)
  }

  function cancel({ id }: OrderRecord): void {
    state.id = id
  }

  /** Opens the reminder for a pickup. */
  function remShow({ id }: OrderRecord): void {
    state.remid = id
  }

  function close(): void {
    Object.assign(state, { id: '', delson: '', remid: '' })
  }

  /** Cancels the order for the reason chosen. */
  async function del(): Promise<void> {
    const { id, delson: cancelreason } = state
    if (!cancelreason) return tell('请选择取消的原因')
    const isCancelled = await cancelPickup({ id, cancelreason })
    if (isCancelled === undefined) return
    close()
    if (isCancelled) onCancelled()
    await load()
  }

  /** The courier came but hasn't entered the order yet. */
  function norem(): void {
    close()
    showToast('已收到您的开单提醒，快递将在当天内开单,请耐心等待')
  }

  async function reminder(): Promise<void> {
    const request = { ...who('username', 'auth'), brand_order_id: state.remid }
    close()
    if ((await askService('user/reminder', request)).ok) showToast('已收到上门提醒', 'success')
  }

  /** Shows an order to friends, which may earn coins. */
  async function share({ id }: OrderRecord): Promise<void> {
    const isShared = await myShare(
      'weixin',
      '我在青鹭鸟平台回收了家里不穿的旧衣服！',
      '在线预约旧衣回收，2小时免费上门',
      picture('image/ali/share/new/jl_share.jpg'),
      0,
      1,
    )
    if (isShared) await creditAdd(id)
  }

  async function creditAdd(id: OrderRecord['id']): Promise<void> {
    const reward = {
      ...signed('username', 'auth'),
      id,
      merchant_id: '1',
      reason: '炫耀一下分享',
      type: 'brand_share',
      version: 4,
      timestamp: Math.floor(Date.now() / 1000),
    }
    if (!(await askService('credit/add', reward, { refusal: false })).ok) return
    await tell('', { title: '分享成功，恭喜获得5个鹭鸟币！' })
    await load()
  }

  async function deleteReal({ id }: OrderRecord): Promise<void> {
    const isSure = await ask('删除后将不再展示，且无法恢复', { title: '确认删除订单？' })
    if (!isSure) return
    const order = { ...signed('username'), id, merchant_id: '1' }
    const { ok, isLost } = await askService('brand/delete_real', order, { refusal: false })
    // without an answer the list tells whether it is gone
    if (ok || isLost) await load()
  }

  /** Books another pickup of the same kind. */
  function again({ type }: OrderRecord): void {
    if (type === 'clothes') void open('/pages/yuyue/yuyue')
    else if (type === 'appliances') void open('/pages/Appliances/Appliances')
    else void open('/pages/bookyuyue/bookyuyue')
  }

  /** What an order that waits for the courier says. */
  function tipsComputed({ status }: OrderRecord): string {
    const { booked, accepted, collecting } = orderStatus
    if (isCode(status, booked, accepted)) return state.pendingtip || defaultTip
    return isCode(status, collecting) ? defaultTip : ''
  }

  return {
    ...toRefs(state),
    isBusy,
    list,
    jiluList: load,
    initTab: select,
    tipsComputed,
    cancel,
    del: once(del),
    remShow,
    norem,
    reminder: once(reminder),
    close,
    share: once(share),
    deleteReal: once(deleteReal),
    again,
    jlshow: ({ id }: OrderRecord) => open('/pages/jlshow/jlshow', { id: String(id) }),
    modify: ({ id }: OrderRecord) => open('/pages/modifyInfo/modifyInfo', { id: String(id) }),
    hearts: () => open('/pages/lovepickup/lovepickup'),
  }
}
