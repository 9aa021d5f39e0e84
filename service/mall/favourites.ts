/*
 * Keeps the users' favourite goods in one list for all users, each entry tying a user name to a
 * goods number under a number of its own. Adding and removing change that list in place, while the
 * lookups go through `look`. The goods themselves are not copied into it: the list page finds them
 * again by `tid` and adds price, level and group offer as they stand at that moment.
 */
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { content, look } from '../core/store'
import { needUser, type User } from '../ledger/users'
import { memberLevel } from '../membership/member'
import { activities } from './activities'
import { goods } from './goods'
import { describeGoods } from './offers'

interface Favourite {
  itemid: string
  username: string
  /** of the goods */
  tid: string
}

/** The newest comes first. */
const favourites = content<Favourite[]>('favourites', () =>
  ['837', '805', '852', '863', '804'].map((tid, index) => ({
    itemid: String(7300 - index),
    username: 'luniao',
    tid,
  })),
)

/** The number of the user's favourite for these goods, or 0. */
export function favouriteOf({ store }: Call, user: User | undefined, tid: string): string | 0 {
  // Without a user the name compared is undefined, which equals no stored name, so a visitor gets
  // 0.
  const found = look(favourites(store)).find(
    (one) => one.tid === tid && one.username === user?.username,
  )
  return found?.itemid ?? 0
}

export const favouriteList: Endpoints = {
  'member/favorite_add'(call) {
    const user = needUser(call)
    const tid = call.need('itemid')
    if (!goods.some(({ itemid }) => itemid === tid)) throw new Refusal('商品不存在')
    const known = favouriteOf(call, user, tid)
    const itemid = known || String(call.store.chance.between(10_000, 9_999_999))
    // Adding the same goods twice gives the old number back and leaves the list as it is. New
    // entries go to the front to keep the newest first, and their numbers start at 10000, clear of
    // the first five, 7300 down to 7296.
    if (!known) favourites(call.store).unshift({ itemid, username: user.username, tid })
    return { data: { favorite_id: itemid } }
  },

  'member/favorite_del'(call) {
    const { username } = needUser(call)
    const list = favourites(call.store)
    const place = list.findIndex(
      (one) => one.itemid === call.need('itemid') && one.username === username,
    )
    // findIndex gives -1 when nothing fits, and splice(-1, 1) would take away the last entry,
    // whoever owns it. The answer is the same either way.
    if (place >= 0) list.splice(place, 1)
    return { message: '取消收藏成功' }
  },

  'member/favorite_list'(call) {
    const user = needUser(call)
    const { username } = user
    const level = memberLevel(call, user)
    const mine = look(favourites(call.store)).filter((one) => one.username === username)
    // The page is cut before the goods are looked up, so a favourite whose goods are gone leaves
    // its page shorter.
    const data = pageOf(mine, call, 10).flatMap(({ itemid, tid }) => {
      const found = goods.find((one) => one.itemid === tid)
      if (!found) return []
      const [shown] = describeGoods([found], call)
      const group = Object.entries(activities).find(([, one]) => String(one.goods) === tid)
      // The spread stands first, so that `itemid` is the favourite's number even if the
      // description has one too. Goods 804 ask for level 4: level 3 gives exchange_status 0, level
      // 4 gives 1; goods without a level give 1 from level 0 on.
      return {
        ...shown,
        itemid,
        tid,
        mall_status: 3,
        exchange_status: Number(level >= (found.level ?? 0)),
        ...(group && { collage_actid: group[0], collage_price: group[1].price.toFixed(2) }),
      }
    })
    return { data }
  },
}
