/*
 * Works out the reward rows of an order as labelled lists of pieces, leaving it to the caller to
 * style amounts and links. An order with fuli_status gets one row about progress and nothing else.
 * Otherwise fixed_status selects between the rules by kind and those for the older fields. Both
 * return candidates in display order, with undefined for each reward that doesn't apply, and
 * rewardRows drops those at the end.
 */
import { type Code, isCode } from '@rules/codes'
import { type OrderRecord, welfareSettings } from '@rules/orderRecord'
import { readList } from '@/common/readAnswer'
import { settings } from '@/platform/settings'

/** A piece of a reward's text: plain words, an amount that stands out, or the way to the wallet. */
type Piece = string | { amount: Code } | { link: string }

export interface RewardRow {
  label: '福利发放' | '福利捐助'
  value: Piece[]
}

const coins = '个鹭鸟币'
/**
 * Serves both as the unit after an amount and as the text that partnerRow cuts out of
 * vivadurazi_money, so changing it affects both.
 */
const redPacket = '元支付宝红包'

/** What an order has brought, once it is on its way or has arrived. */
export function rewardRows(order: OrderRecord): RewardRow[] {
  if (order.fuli_status) {
    const isCounting = isCode(order.fuli_status, 2)
    return [{ label: '福利发放', value: ['福利 ', isCounting ? '计算中' : '已发放'] }]
  }
  const rows = order.fixed_status ? rowsByKind(order) : olderRows(order)
  // Only undefined is dropped; a row with an empty value stays and shows its label alone.
  return rows.filter((row) => row !== undefined)
}

type Row = RewardRow | undefined

function rowsByKind(order: OrderRecord): Row[] {
  const { fixed_type: kind = '', fixed_welfare: welfare, credit, hearts } = order
  const earned = () => {
    // A credit of 0 still yields a row, but one without pieces.
    if (kind === 'fixed_credit') return given(credit ? [{ amount: credit }, coins] : [])
    if (kind !== 'fixed_fufei' || !welfare) return undefined
    // A new order pays by Alipay red packet unless renew_to_fufei is set; then, as for other
    // orders, the text ends with the link to withdraw the money.
    const isRedPacket = order.is_new_zfb_order && !order.renew_to_fufei
    return given(isRedPacket ? [{ amount: welfare }, redPacket] : cash(welfare))
  }
  const donated = () => {
    if (!['fixed_crowd', 'fixed_sell'].includes(kind) || !hearts) return undefined
    const isInCoins = isCode(order.gongyi_heart_to_credit, 1)
    return donation([{ amount: hearts }, isInCoins ? coins : '颗爱心'])
  }
  const other = () => {
    if (kind === 'fixed_axzl' && hearts) return donation([{ amount: hearts }, coins])
    // The welfare may be words and not a number, such as 毛巾, and still takes the amount's place.
    if (kind === 'fixed_renew') return given([{ amount: welfare ?? '' }])
    if (kind === 'fixed_ali' || kind === 'fixed_animal')
      return donation([{ amount: welfare ?? '' }])
    // A missing version counts as 8 and so as not old; "7" becomes 7 and passes.
    const isOldStar = kind === 'fixed_star' && Number(welfareSettings(order).version ?? 8) < 8
    if (isOldStar && order.type === 'book') return given(coinsAndHearts(order))
    // Reached by other kinds as well, so a partner's order may get this row in addition to one
    // from above.
    return partnerRow(order)
  }
  return [earned(), donated(), other()]
}

/** Orders from before the kinds tell it by fields of their own. */
function olderRows(order: OrderRecord): Row[] {
  const { channel, envcash, credit, hearts, weight, type } = order
  const isCash = channel === 'fufei'
  const paid = readList(envcash)
  const earned = () => {
    if (order.is_normal_animal) return donation(['援助流浪动物'])
    // Coins and hearts are left out when the order went to charity, carries the key without a
    // courier, or was paid in cash.
    const isOther = isCode(order.gongyi, 1) || order.appkey === settings.noCourierKey || isCash
    return (credit || hearts) && !isOther ? given(coinsAndHearts(order)) : undefined
  }
  // For an appliance the weight is a sum in yuan: 80 reads 线下结算，80元.
  const appliance = weight ? [{ amount: '线下结算' }, '，', { amount: weight }, '元'] : []
  return [
    isCash && paid.length ? given(paid.flatMap(({ amount }) => cash(amount))) : undefined,
    earned(),
    partnerRow(order),
    type === 'appliances' ? given(appliance) : undefined,
  ]
}

/** One partner's orders bring red packets. */
function partnerRow(order: OrderRecord): Row {
  const { channel, is_new_zfb_order: isNew, fixed_welfare: welfare, vivadurazi_money } = order
  // Older orders hold amount and unit in one text: 3元支付宝红包 is cut to 3, and the unit is added
  // again as a plain piece so that only the 3 stands out.
  const amount = isNew
    ? welfare
    : vivadurazi_money && String(vivadurazi_money).replace(redPacket, '')
  return channel === 'vivadurazi' && amount ? given([{ amount }, redPacket]) : undefined
}

function coinsAndHearts({ credit, hearts }: OrderRecord): Piece[] {
  const inCoins = credit ? [{ amount: credit }, coins] : []
  const inHearts = hearts ? [{ amount: hearts }, '颗爱心'] : []
  // The comma appears only when both coins and hearts are there.
  return [...inCoins, ...(credit && hearts ? ['，'] : []), ...inHearts]
}

const given = (value: Piece[]): RewardRow => ({ label: '福利发放', value })
const donation = (value: Piece[]): RewardRow => ({ label: '福利捐助', value })
const cash = (amount: Code): Piece[] => [{ amount }, '元已发放，', { link: '去提现' }]
