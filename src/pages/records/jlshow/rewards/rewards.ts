/*
 * Decides which reward rows an order shows. An order with a kind gets at most one main row from
 * the table in ./kinds, while one without a kind is searched field by field and may get several.
 * What comes on top is added below in both cases, even where there is no main row. The functions
 * keep no state; the base energy for clothes is read from `globalState` at each call.
 */
import { isCode } from '@rules/codes'
import { isPaidOnSigning, type OrderDetail, welfareSettings } from '@rules/orderRecord'
import { globalState } from '@/common/state'
import type { RewardRow } from '@/components/pickup/reward-row/reward-row.vue'
import { donation, doubled } from '@/components/pickup/reward-row/rewards'
import { picture } from '@/platform/settings'
import { kinds } from './kinds'
import { alipayCharity, coinPrice, newThing, those, timing } from './row'

/** What the rows tell beside the order. */
interface Surroundings {
  /** the project for stray animals; empty until it is known */
  project: string
  /** whether the order has earned a piece of the puzzle */
  nft: boolean
}

/** All that an order earns, from top to bottom. */
export function rewardRows(order: OrderDetail, { project, nft }: Surroundings): RewardRow[] {
  return [...mainRows(order, project, nft), ...extras(order)]
}

function mainRows(order: OrderDetail, project: string, nft: boolean): RewardRow[] {
  const { fixed_type: kind, is_normal_animal } = order
  // This has to come before the look at the kind: an order of kind 'fixed_credit' with
  // `is_normal_animal` set shows the pet food and no coins.
  if (kind === 'fixed_animal' || is_normal_animal) return [strayAnimals(order, project)]
  if (!kind) return olderRows(order, nft)
  // `hasOwn` keeps inherited names such as 'constructor' from being called as kinds. An unknown
  // kind gives `false` here and so an empty list.
  const row = Object.hasOwn(kinds, kind) && kinds[kind](order)
  return row ? [row] : []
}

function strayAnimals({ fixed_animal_data: food }: OrderDetail, project: string): RewardRow {
  return {
    ...donation('fixed_animal', project),
    label: `捐赠${food?.name ?? ''}`,
    value: food?.num,
    unit: food?.unit,
  }
}

/** An order without a kind may earn several things, and tells each by a field of its own. */
function olderRows(order: OrderDetail, nft: boolean): RewardRow[] {
  // With the coupon the price is doubled below along with its badge, so 12 reads 24.
  const { credit_price: price } = welfareSettings(order)
  // Every row is built before the conditions are looked at, so the builders must not throw on
  // orders that their row isn't meant for. `is_free` is compared with the code 0 because a plain
  // truth test would drop exactly the orders meant. The sequence here is the one on the page.
  return those(
    [order.gongyi, alipayCharity(order)],
    [isCode(order.is_free, 0), newThing(order, '【鹭鸟优品换新】预约成功后领取')],
    [
      order.channel === 'vivadurazi',
      {
        picture: picture('image/ali/zhimago/zfbRedBag.png'),
        label: '支付宝红包',
        value: order.equity_xj_price,
        unit: '元/KG',
        aside: timing(order.is_new_zfb_order),
      },
    ],
    [
      order.channel === 'szmp',
      {
        picture: picture('image/ali/book/yuyue_money.png'),
        label: '现金',
        value: '0.4',
        unit: '元/KG',
        aside: '运输中发放',
      },
    ],
    [
      price,
      order.credit_coupon_status
        ? coinPrice(order, 2 * Number(price), [doubled])
        : coinPrice(order, price),
    ],
    [
      order.is_zmgo,
      {
        picture: picture('image/ali/jlshow/zmg_redbag.png'),
        label: '任务红包',
        value: '2',
        unit: '元',
        note: '立即到账，在支付宝账单中查看',
        aside: '已发放',
      },
    ],
    [
      nft,
      {
        picture: '/static/image/yuyue/nfticon.png',
        label: '藏品碎片',
        note: '恭喜完成回收，一枚碎片已放到背包',
        link: { route: '/pages/nft/nft' },
      },
    ],
  )
}

/** What comes on top, whatever the order earns. */
function extras(order: OrderDetail): RewardRow[] {
  // Books earn a fixed 560 g for the whole order, anything else an amount for each kilogram.
  const isBook = order.type === 'book'
  return those(
    [
      order.can_get_flower,
      {
        picture: picture('image/ali/yuyue/ruler/new/xiaohonghua.png'),
        label: '腾讯公益小红花',
        value: '1',
        unit: '朵',
        aside: '运输中领取',
      },
    ],
    [
      order.can_get_energy,
      {
        picture: picture('image/ali/index/nl3.png'),
        label: '能量',
        value: isBook ? '560' : globalState.integral.clothes_base_energy,
        unit: isBook ? 'g' : 'g/KG',
        aside: timing(isPaidOnSigning(order, 'energy')),
      },
    ],
  )
}
