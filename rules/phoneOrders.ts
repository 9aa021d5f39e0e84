import { isCode } from './codes'

/** How far a phone is that somebody sells, by the partner's numbers. */
export const phoneStatus = {
  placed: 0,
  reviewed: 1,
  cancelled: 2,
  sold: 102,
  fetched: 202,
  received: 204,
  inspected: 207,
  visited: 208,
  returned: 211,
} as const

export type PhoneStatus = (typeof phoneStatus)[keyof typeof phoneStatus]

/** What a state is called in the list of orders, and over an order's own page. */
const texts: Record<PhoneStatus, [label: string, heading: string]> = {
  0: ['下单成功', '下单成功'],
  1: ['审核中', '审核'],
  2: ['已取消', '取消'],
  102: ['已成交', '成交'],
  202: ['已取件', '取件'],
  204: ['已签收', '签收'],
  207: ['已质检', '质检'],
  208: ['已上门', '上门'],
  211: ['已退货', '退货'],
}

/** Another number has no words. */
export function phoneTexts(status: unknown): { label: string; heading: string } {
  const [label = '', heading = ''] = texts[Number(status) as PhoneStatus] ?? []
  return { label, heading }
}

/** The parts of the order list, with the states that each asks for. */
export const phoneTabs = [
  { name: '全部', status: '' },
  { name: '待上门', status: '1,202,208' },
  { name: '待质检', status: '204,207' },
  { name: '已成交', status: '102' },
]

interface Step {
  name: string
  isLit: boolean
  /** the phone went back, or never came */
  isEnded?: boolean
}

/** The way of an order, and how far it is. Before the order has come nothing is lit. */
export function phoneSteps(order?: { status: unknown; type: unknown }): Step[] {
  const status = Number(order?.status)
  const isSent = isCode(order?.type, 1)
  const signed = (isLit: boolean) => (isSent ? [{ name: '签收', isLit }] : [])
  const { cancelled, returned, sold, visited } = phoneStatus
  const isEnded = status === cancelled || status === returned
  if (isEnded) {
    return [
      { name: '下单成功', isLit: true },
      { name: status === cancelled ? '取消' : '退货', isLit: true, isEnded },
      ...signed(false),
      { name: '质检', isLit: false },
      { name: '成交', isLit: false },
    ]
  }
  const hasReached = (least: number) => status === sold || status >= least
  return [
    { name: '下单成功', isLit: order !== undefined },
    { name: '上门/取件', isLit: hasReached(phoneStatus.fetched) },
    ...signed(hasReached(phoneStatus.received)),
    { name: '质检', isLit: hasReached(phoneStatus.inspected) && status !== visited },
    { name: '成交', isLit: status === sold },
  ]
}
