import { timeText } from '../../rules/dates'
import type { MallOrder } from './orders'
import { rareUser } from '../ledger/rareOrders'

/** What the sample accounts have ordered in the mall. */
export function sampleMallOrders(): MallOrder[] {
  return [
    order('3308156274', '0', '不锈钢厨房刀具 三件套', 'knife', {
      price: 200,
      integral: 29.9,
      fee: 6,
    }),
    order('3307942816', '10', '加绒保暖手套 三双装', 'gloves', {
      integral: 15.8,
      group: {
        id: '50162',
        promotion: '318',
        size: 6,
        members: ['luniao', 'xiaoman', 'laozhou', 'yiyi', 'chenchen'],
      },
    }),
    ...['竹纤维洗碗布 5条装', '再生棉帆布袋 日常通勤大容量'].map((title, index) =>
      order('3306427530', '0', title, ['cloth', 'bag'][index], {
        itemid: `330642753${index}`,
        paytype: '1',
        price: [180, 300][index],
      }),
    ),
    order('3305871942', '2', '儿童防晒帽 可折叠大帽檐', 'hat', {
      price: 100,
      integral: 24.5,
      mode: '3',
      sku_thumb: 'mall/hat-blue.png',
      note: '天蓝色，52-56cm',
      number: 2,
    }),
    order('3304610378', '3', '316不锈钢保温杯 450ml', 'cup', { paytype: '1', price: 1580 }),
    order('3301985264', '4', '话费充值 50元', 'phone', {
      price: 150,
      integral: 48.5,
      catid: '501',
      recharge_mobile: '13800000001',
    }),
    order('3300274159', '8', '晴雨两用折叠伞', 'umbrella', { paytype: '1', price: 980 }),
    // no longer on sale
    order('3299815407', '0', '晴雨两用折叠伞', 'umbrella', {
      buyer: rareUser,
      paytype: '1',
      price: 980,
      mall_status: '1',
    }),
  ]
}

/** The numbers of orders count up by so many milliseconds. */
const pace = 170
const newest = 3_308_200_000

function order(
  gid: string,
  status: MallOrder['status'],
  title: string,
  picture: string,
  rest: Partial<MallOrder>,
): MallOrder {
  return {
    itemid: gid,
    gid,
    buyer: 'luniao',
    addtime: timeText(Date.now() - (newest - Number(gid)) * pace),
    status,
    mallid: '801',
    title,
    thumb: `mall/${picture}.png`,
    mode: '0',
    note: '',
    number: 1,
    catid: '12',
    paytype: '3',
    price: 0,
    integral: 0,
    fee: 0,
    mall_status: '3',
    ...rest,
  }
}
