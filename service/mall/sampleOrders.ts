/*
 * Builds the orders that the mall's store starts with, covering different statuses, goods in
 * variants, top-ups, prizes and an order in two parcels. Each entry names a number, a status, some
 * goods and whatever differs from a plain line, and order() fills in the rest. Times are derived
 * from the order numbers and from now, so the samples keep their age whenever they are built.
 */
import { timeText } from '../../rules/dates'
import { videoGoods } from '../../rules/topUp'
import { findGoods, type Goods } from './goods'
import type { MallOrder } from './orders'
import { rareUser } from '../ledger/rareOrders'

/**
 * Top-ups and the membership carry just the three fields that order() reads of goods. Their
 * entries have to bring catid '501' themselves, since the default of '12' would make countGoods
 * count them as goods.
 */
const credit = (itemid: string, yuan: number) => ({
  itemid,
  title: `话费充值 ${yuan}元`,
  picture: 'mall/phone.png',
})
const membership = { itemid: videoGoods, title: '爱奇艺黄金会员', picture: 'members/video.png' }

/** What the sample accounts have ordered in the mall. */
export function sampleMallOrders(now: number): MallOrder[] {
  // Lines bought together repeat the number, and one of them brings its own itemid so that a
  // single line can still be found: 3306427530 has two lines, which coinsOf adds up to 180 + 300 =
  // 480.
  return [
    order(now, '3308156274', '0', findGoods(806), { price: 200, integral: 29.9 }),
    order(now, '3307942816', '10', findGoods(805), {
      integral: 15.8,
      note: '颜色:藏青',
      group: { activity: '318', id: '50162' },
    }),
    order(now, '3306427530', '0', findGoods(802), { paytype: '1', price: 180 }),
    order(now, '3306427530', '0', findGoods(801), {
      itemid: '3306427531',
      paytype: '1',
      price: 300,
    }),
    order(now, '3305871942', '2', findGoods(807), {
      price: 200,
      integral: 49,
      mode: '3',
      sku_thumb: 'mall/hat-blue.png',
      note: '天蓝色，52-56cm',
      number: 2,
    }),
    // the gift of a pickup
    order(now, '3305621094', '4', findGoods(7103), { paytype: '1', pickup: '6150948237716594' }),
    // in two parcels, of which one waits
    order(now, '3304610378', '2', findGoods(833), {
      itemid: '3304610379',
      paytype: '1',
      price: 320,
    }),
    order(now, '3304610378', '3', findGoods(804), { paytype: '1', price: 1580, fee: 6 }),
    order(now, '3303127745', '6', findGoods(839), { paytype: '1', price: 520 }),
    // won in the card draw
    order(now, '3302568190', '4', findGoods(862), { paytype: '1' }),
    // won in the lottery
    order(now, '3302745190', '3', findGoods(7305), { paytype: '1' }),
    order(now, '3302318846', '4', findGoods(7301), { paytype: '1' }),
    order(now, '3301985264', '4', credit('812', 50), {
      price: 144,
      integral: 48.2,
      catid: '501',
      recharge_mobile: '13800000001',
    }),
    order(now, '3300274159', '8', findGoods(803), { paytype: '1', price: 980 }),
    // a top-up that failed, a membership, and a top-up of last year
    order(now, '3292952950', '6', credit('811', 30), {
      price: 400,
      integral: 25,
      catid: '501',
      recharge_mobile: '13700000099',
    }),
    order(now, '3285329425', '4', membership, {
      price: 1600,
      integral: 34.9,
      catid: '501',
      recharge_mobile: '13800000001',
      sku_title: '3个月',
    }),
    order(now, '3104906380', '4', credit('813', 100), {
      price: 2400,
      integral: 70,
      catid: '501',
      recharge_mobile: '13900000028',
    }),
    // no longer on sale
    order(now, '3299815407', '0', findGoods(803), {
      buyer: rareUser,
      paytype: '1',
      price: 980,
      mall_status: '1',
    }),
  ]
}

/** The numbers of orders count up by so many milliseconds. */
const pace = 170
/**
 * This has to stay above the numbers in the list, or addtime would lie after now. 3308156274 is
 * 43,726 below it, which at 170 ms each means about two hours ago; 3104906380 comes out about 400
 * days back.
 */
const newest = 3_308_200_000

function order(
  now: number,
  gid: string,
  status: MallOrder['status'],
  { itemid: mallid, title, picture }: Goods,
  rest: Partial<MallOrder>,
): MallOrder {
  // The entry's own fields are spread last, so they can replace any default, even itemid and
  // buyer.
  return {
    itemid: gid,
    gid,
    buyer: 'luniao',
    addtime: timeText(now - (newest - Number(gid)) * pace),
    status,
    mallid,
    title,
    thumb: picture,
    mode: '0',
    note: '',
    number: 1,
    catid: '12',
    paytype: '3',
    price: 0,
    integral: 0,
    fee: 0,
    truename: '陈小鹭',
    mobile: '13800000001',
    address: '上海市徐汇区漕溪北路398弄12号1602室',
    mall_status: '3',
    ...rest,
  }
}
