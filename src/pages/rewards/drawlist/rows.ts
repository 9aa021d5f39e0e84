import { giftReady, soldOut, tooLight } from '@rules/answers'
import { type Code, isCode } from '@rules/codes'

/** Goods that a pickup, the card draw, a pet or a member level has brought. */
export interface GoodsBenefit {
  promotion_type: string
  /** "1": to be claimed, "2": it has become an order of the mall, "3": too late */
  status: Code
  /** the state of a gift that comes by itself once the clothes weigh enough */
  button?: string
  thumb: string
  title: string
  weight?: string
  indate_time?: string
  addtime?: string
  /** kilograms so far and in the end, and the yuan that can be had for those so far */
  order_weight?: Code
  renew_weight?: Code
  renew_bonus?: Code
  /** 1: it can't be had as money */
  is_add_order?: Code
  /** the pickup, the goods, and the order of the mall */
  brandorderid?: string
  mid?: string
  mall_order_id?: string
  itemid?: string
}

export interface RedPacket {
  /** where it is from */
  welfarecase: string
  title: string
  message?: string
  indate: string
  status: Code
  brandorderid: string
  credit: Code
}

/** Coins, a card that doubles coins, or an animal to adopt. */
export interface OtherBenefit {
  type: string
  thumb?: string
  title: string
  addtime?: string
  indate_time?: string
  status: Code
  itemid?: string
}

/** What the buttons of a row do. */
export type Act =
  | 'acgood'
  | 'showadd'
  | 'OtherPet'
  | 'showGetModal'
  | 'openRewardModal'
  | 'kefu'
  | 'order'
  | 'redbag'
  | 'yuyue'
  | 'bill'

/** A row of the card pack as it is drawn. */
export interface Row {
  /** an address, or the path of one of the operator's pictures */
  picture: string
  title: string
  lines: string[]
  /** words over the picture */
  veil?: string[]
  /** the path of a stamp */
  seal?: string
  isDim?: boolean
  /** what to do about it, below the row */
  tip?: string
  buttons: [words: string, act: Act][]
  /** how far a pickup is from its gift */
  progress?: { collected: string; target: string; width: string; left: string }
}

export const seals = {
  over: 'image/ali/coupon/overdue.png',
  soldOut: 'image/ali/coupon/lack.png',
  claimed: 'image/ali/coupon/used_.png',
  used: 'image/ali/drawlist/used_seal.png',
}

const veil = ['重量', '未达标']

export const formatWeight = (kilograms?: Code) => (Number(kilograms) || 0).toFixed(2)

export function getWeightProgress({ order_weight, renew_weight }: Partial<GoodsBenefit>): string {
  const [collected, target] = [Number(order_weight) || 0, Number(renew_weight) || 0]
  if (target <= 0) return '0%'
  return `${Math.min(100, Math.max(0, (collected / target) * 100)).toFixed(2)}%`
}

export function getWeightDiffText({ order_weight, renew_weight }: Partial<GoodsBenefit>): string {
  const left = (Number(renew_weight) || 0) - (Number(order_weight) || 0)
  return `还差${formatWeight(Math.max(0, left))}KG达标`
}

/** The claim of each kind, and the lines below its title. */
const kinds: Record<string, (one: GoodsBenefit) => { claim?: Act; lines: (string | undefined)[] }> =
  {
    renew_fee: ({ indate_time }) => ({ claim: 'acgood', lines: [indate_time] }),
    vip_interest: ({ indate_time }) => ({ lines: [indate_time] }),
    promotion_jgg: ({ addtime }) => ({ claim: 'showadd', lines: [addtime] }),
    adopt_animal: ({ indate_time }) => ({
      claim: 'OtherPet',
      lines: ['云养宠等级上升礼品', `有效期至${indate_time ?? ''}`],
    }),
  }

/** `list` is 0 for what waits, 1 for what was claimed and 2 for what is over. */
export function goodsRow(one: GoodsBenefit, list: number): Row | undefined {
  const { promotion_type: type, thumb, title, status } = one
  const order: Row['buttons'] = isCode(status, 2) ? [['查看订单', 'order']] : []
  const row = {
    picture: thumb,
    title,
    lines: [] as string[],
    buttons: order,
    seal: isCode(status, 3) ? seals.over : undefined,
  }
  if (type === 'renew_zero') {
    return one.button === tooLight && list === 0
      ? { ...row, ...weightCard(one) }
      : { ...row, ...giftRow(one, list, row) }
  }
  if (!Object.hasOwn(kinds, type)) return undefined
  const { claim, lines } = kinds[type](one)
  return {
    ...row,
    lines: lines.filter((line) => line !== undefined),
    buttons: isCode(status, 1) && claim ? [['立即领取', claim]] : order,
  }
}

function weightCard(one: GoodsBenefit): Partial<Row> {
  const canOnlyAdd = isCode(one.is_add_order, 1)
  const buttons: Row['buttons'] = canOnlyAdd ? [] : [['换奖励金', 'openRewardModal']]
  return {
    veil,
    progress: {
      collected: `${formatWeight(one.order_weight)}KG`,
      target: `${formatWeight(one.renew_weight)}KG`,
      width: getWeightProgress(one),
      left: getWeightDiffText(one),
    },
    tip: canOnlyAdd
      ? '可联系客服加单累计重量，达标后领取商品'
      : '可将现有重量换成奖励金或联系客服加单累积重量，达标可领',
    buttons: isCode(one.status, 1) ? [...buttons, ['联系客服', 'kefu']] : [],
  }
}

const tips: Record<string, string> = {
  [tooLight]: '可联系客服加单，累计重量达标即可发放福利',
  [soldOut]: '换新商品库存不足，发放失败，请联系客服处理',
}

function giftRow(one: GoodsBenefit, list: number, row: Pick<Row, 'buttons' | 'seal'>) {
  const { button = '', weight = '', indate_time = '', status } = one
  const ready = list === 0 ? [giftReady, '立即查看'] : [giftReady]
  const waiting: Row['buttons'] = ready.includes(button)
    ? [['立即领取', 'showGetModal']]
    : button === tooLight
      ? [['联系客服', 'kefu']]
      : []
  return {
    lines: [weight, indate_time],
    veil: button === tooLight ? veil : undefined,
    seal: button === soldOut ? seals.soldOut : row.seal,
    tip: tips[button],
    buttons: isCode(status, 1) ? waiting : row.buttons,
  }
}

export function packetRow(one: RedPacket, list: number): Row | undefined {
  const { welfarecase, title, message, indate, status } = one
  if (welfarecase === 'wxinvited') return undefined
  return {
    picture: list ? 'image/ali/coupon/redBagDis.png' : 'image/ali/coupon/redBag.png',
    title,
    // the line keeps its height without a message
    lines: [message || '\u00A0', indate],
    isDim: list > 0,
    seal: [undefined, seals.claimed, seals.over][list],
    buttons: !list && isCode(status, 1) ? [['立即领取', 'redbag']] : [],
  }
}

export function otherRow({ type, title, status, ...one }: OtherBenefit): Row | undefined {
  const { thumb = '', addtime = '', indate_time = '' } = one
  if (type === 'credit') {
    return { picture: thumb, title, lines: [addtime], buttons: [['查看详情', 'bill']] }
  }
  if (type === 'credit_double') {
    const [isUsable, isUsed] = [isCode(status, 1), isCode(status, 2)]
    return {
      picture: 'image/ali/drawlist/double_card.png',
      title,
      lines: [indate_time],
      seal: isUsable ? undefined : isUsed ? seals.used : seals.over,
      buttons: isUsable ? [['去使用', 'yuyue']] : [],
    }
  }
  if (type !== 'adopt') return undefined
  const adopted = isCode(status, 2) ? ['已领养~青鹭鸟将会与您联系，请耐心等待'] : []
  return {
    picture: thumb,
    title,
    lines: [...adopted, `有效期至${indate_time}`],
    seal: isCode(status, 3) ? seals.over : undefined,
    buttons: isCode(status, 1) ? [['填写信息', 'OtherPet']] : [],
  }
}
