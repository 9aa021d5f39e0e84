import { type Call, type Endpoints, forAnyone } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { findUser } from '../ledger/users'
import { memberLevel } from '../membership/member'
import { type Goods, goods, payTypeOf } from './goods'

const categories = [
  { catid: '11', catname: '居家日用', small_thumb: 'mall/soap.png' },
  { catid: '12', catname: '厨房餐具', small_thumb: 'mall/pan.png' },
  { catid: '13', catname: '服饰配件', small_thumb: 'mall/scarf.png' },
  { catid: '14', catname: '数码电器', small_thumb: 'mall/headphones.png' },
  { catid: '15', catname: '母婴玩具', small_thumb: 'mall/teddy.png' },
  { catid: '16', catname: '图书文具', small_thumb: 'mall/books.png' },
  { catid: '17', catname: '运动户外', small_thumb: 'mall/backpack.png' },
  { catid: '481', catname: '鹭鸟周边', small_thumb: 'mall/own-bird.png' },
]

export const categoryList: Endpoints = {
  'mall/category': forAnyone(({ settings }) => ({
    data: categories.map(({ small_thumb, ...category }) => ({
      ...category,
      small_thumb: `${settings.pictureBase}/${small_thumb}`,
    })),
  })),
}

/** From which price in coins on the goods belong to a price tab; the first one shows all. */
const sections = [0, 0, 500, 1000, 2000, Infinity]

/** One page of the goods that a list of the app asks for, without those for higher member levels. */
export function findListed(call: Call): Goods[] {
  const { text } = call
  const section = Number(text('price_section'))
  const user = findUser(call)
  const level = user ? memberLevel(call, user) : 1
  const found = goods.filter((one) => {
    const { isGift, catid = '', title, coins = 0 } = one
    const type = payTypeOf(one)
    return (
      !isGift &&
      (!one.level || one.level <= level) &&
      (!text('paytype') || text('paytype').split(',').includes(type)) &&
      (!text('catid') || text('catid') === catid) &&
      // what old clothes alone can pay for
      (!text('level') || type === '1') &&
      title.toLowerCase().includes(text('keyword').trim().toLowerCase()) &&
      (!section || (coins >= sections[section] && coins < sections[section + 1]))
    )
  })
  return pageOf(found, call, Math.min(50, Number(text('pagesize')) || 10))
}
