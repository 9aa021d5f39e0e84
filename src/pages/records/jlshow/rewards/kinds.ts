/*
 * Turns the kind of an order into the one reward row that stands for it. The table is looked up by
 * the order's `fixed_type`, and its functions read the order and nothing of the page. `undefined`
 * stands for no row, so a caller has to check for it. What several kinds have in common comes from
 * ./row and the reward-row component.
 */
import { cashPrice, isPaidOnSigning, type OrderDetail, welfareSettings } from '@rules/orderRecord'
import type { RewardRow } from '@/components/pickup/reward-row/reward-row.vue'
import { donation, doubled, firstOrder } from '@/components/pickup/reward-row/rewards'
import { picture } from '@/platform/settings'
import { alipayCharity, coinPrice, newThing, timing } from './row'

/** What an order of a kind earns. Other kinds have no row. */
export const kinds: Record<string, (order: OrderDetail) => RewardRow | undefined> = {
  fixed_ali: alipayCharity,
  fixed_renew: (order) => ({
    ...newThing(order, '【0元换新】重量达标后寄出'),
    link: { route: '/pages/drawlist/drawlist', query: { index: '1' } },
  }),
  practice_certificate: () => ({
    picture: picture('image/ali/voluntaryYuyue/zs.png'),
    label: '社会实践证书',
    note: '在我的——成就——证书称号中查看',
    aside: '运输中发放',
  }),
  // The 30% is already in what `cashPrice` returns: 0.7 with `search_cash_status` reads 0.91 in
  // the tests. The badge only tells of it, so nothing may be added here.
  fixed_fufei: (order) => ({
    picture: picture(
      order.search_cash_status
        ? 'image/ali/qr/new/qr_hbadd.png'
        : 'image/ali/jilu/moneyIcon_ff.png',
    ),
    label: '现金',
    value: cashPrice(order),
    unit: '元/KG',
    badges: order.search_cash_status ? ['加价30%'] : [],
    aside: timing(isPaidOnSigning(order, 'cash')),
  }),
  fixed_qzone: () => ({
    picture: picture('image/ali/jilu/hhhz_qy.png'),
    label: 'QQ豪华黄钻会员',
    value: '30',
    unit: '天',
    aside: '运输中发放',
  }),
  // The price isn't doubled here, unlike in older orders: 20 stays 20 beside its badges.
  fixed_credit: (order) =>
    coinPrice(order, order.equity_lnb_price, [
      ...(order.credit_coupon_status ? [doubled] : []),
      ...(order.first_order_status ? [firstOrder] : []),
    ]),
  fixed_crowd: inCoins('fixed_crowd'),
  fixed_sell: inCoins('fixed_sell'),
  fixed_axzl: inCoins('fixed_axzl'),
  fixed_star: (order) => {
    const { version, credit_price } = welfareSettings(order)
    const number = Number.parseFloat(String(version))
    // A missing version gives NaN, which fails this test and also `number < 8` below, so such an
    // order gets no row.
    if (number >= 8) return islandCertificate(order)
    const isInCoins = order.type === 'book' && number < 8 && credit_price
    return isInCoins ? coinPrice(order, credit_price) : undefined
  },
}

function inCoins(kind: 'fixed_crowd' | 'fixed_sell' | 'fixed_axzl') {
  return ({ equity_heart_price: value }: OrderDetail): RewardRow => ({
    ...donation(kind),
    value,
    unit: '个/KG',
  })
}

/** The designs of the certificates, as orders count them. */
const zsList = [1, 2, 3].map((design) => `image/ali/jlshow/certificate${design}.png`)

/**
 * Designs count from 1, so '2' takes the second picture. A missing or unknown number, such as '9',
 * falls back to the first.
 */
function islandCertificate(order: OrderDetail): RewardRow {
  return {
    picture: picture(zsList[Number(order.zhengshu_template) - 1] ?? zsList[0]),
    label: 'zor',
    value: '公益证书',
    note: '在我的--成就--证书称号中查看',
    aside: timing(isPaidOnSigning(order, 'coins')),
  }
}
