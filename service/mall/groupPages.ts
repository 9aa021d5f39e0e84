/*
 * Answers what the app asks about group buying: the list of activities, one activity, its open
 * groups, and the people in one group. The activities themselves are fixed data; groups, orders
 * and users come from the store through the call. Three of the four answers build on
 * describeActivity, so prices, stock and end times agree between the pages, and describeOption
 * adds the choices where a single activity is shown.
 */
import { groupBuyNotOpen, groupIsOver } from '../../rules/answers'
import { timeText } from '../../rules/dates'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { people, type PersonName, person } from '../core/people'
import { pageOf } from '../core/paging'
import { findUser, users } from '../ledger/users'
import { activities } from './activities'
import { favouriteOf } from './favourites'
import { endOf, endOfRound, findGroup, type Group, isFull, openGroups, sizeOf } from './groups'
import { findGoods } from './goods'
import { countJoined, pickLines } from './orders'

export const groupPages: Endpoints = {
  /** Level 1 are those with little time or stock, 2 all of them, 3 what else there is beside one. */
  'promotioncollage/list': forAnyone((call) => {
    const [level, besides] = [call.text('level'), call.text('actid')]
    // Level 1 ignores actid, and level 3 drops just that one id. Another level, or none, keeps
    // everything.
    const found = Object.keys(activities).filter(
      (id) => (level !== '1' || activities[id].isLimited) && (level !== '3' || id !== besides),
    )
    // The ids are cut to a page before they are described, so orders are counted and groups built
    // just for what is shown.
    const data = pageOf(found, call, 6).map((id) => ({
      ...describeActivity(id, call),
      collage: leaderOf(call, openGroups(call, id)[0]),
    }))
    return { data }
  }),

  'promotioncollage/show': forAnyone((call) => {
    const id = call.need('actid')
    // The id comes from the request, so a plain lookup would also find inherited names such as
    // "constructor". The check has to come before the destructuring, which fails on undefined.
    if (!Object.hasOwn(activities, id)) throw new Refusal(groupBuyNotOpen)
    const { option, stock } = activities[id]
    const shown = describeActivity(id, call)
    const data = {
      ...shown,
      albums: [shown.thumb],
      content: `<p>${shown.title}，拼团价￥${shown.collage_price}，比单独购买省￥${(Number(shown.integral) - Number(shown.collage_price)).toFixed(2)}。</p><p>成团后48小时内发货，全国包邮（偏远地区除外）。</p>`,
      ...describeOption(option),
      amount: stock,
      is_fav: favouriteOf(call, findUser(call), shown.mall_id),
      username: 'qinglu',
      fee_start_1: '0.00',
      catid: '',
      collage: people.slice(0, 5).map((username) => ({
        username,
        paassport: person(username).passport,
      })),
    }
    return { data }
  }),

  'promotioncollage/collagelist': forAnyone((call) => ({
    data: openGroups(call, call.need('actid')).map((group) => ({
      id: group.id,
      username: group.members[0],
      remain_join_num: sizeOf(group) - group.members.length,
      c_end: timeText(endOf(group, call.now)),
    })),
  })),

  'promotioncollage/userlist': forAnyone((call) => {
    const group = findGroup(call, call.need('cid'))
    const user = findUser(call)
    const isMember = Boolean(user && group?.members.includes(user.username))
    // A full group stays visible to its members until it ends, but is over for others: with two of
    // two places taken, a member sees the page and a stranger is refused. Once the end is reached,
    // members are refused too.
    if (!group || endOf(group, call.now) <= call.now || (isFull(group) && !isMember)) {
      throw new Refusal(groupIsOver)
    }
    // The buyer's own line supplies the note; without a line, or with an empty note, the answer
    // says 无规格.
    const [own] = pickLines(
      call.store,
      (line) => line.group?.id === group.id && line.buyer === user?.username,
    )
    const data = {
      cid: group.id,
      act: {
        ...describeActivity(group.activity, call),
        ...describeOption(activities[group.activity].option),
      },
      collage: group.members.map((username, index) => ({
        username,
        passport: nameOf(call, username),
        is_master: Number(!index),
      })),
      is_join: Number(isMember),
      buyer_note: own?.note || '无规格',
      remain_join_num: sizeOf(group) - group.members.length,
      c_end: timeText(endOf(group, call.now)),
    }
    return { data }
  }),
}

/** As the lists show it. */
function describeActivity(id: string, { store, settings, now }: Call) {
  // Missing hours count as 0, which means no running round and leaves end_date empty. In show_type
  // the stock goes before the time: an activity with showsStock gives 1 even if its round lasts 72
  // hours.
  const { goods, price, size, stock, showsStock, hours = 0 } = activities[id]
  const { itemid, title, picture, yuan = 0 } = findGoods(goods)
  const joined = countJoined(store, id)
  return {
    id,
    mall_id: itemid,
    thumb: `${settings.pictureBase}/${picture}`,
    title,
    collage_price: price.toFixed(2),
    integral: yuan.toFixed(2),
    p_num: size,
    ordernum: joined,
    show_type: showsStock ? 1 : hours >= 72 ? 2 : 0,
    remain: stock - joined,
    end_date: hours ? timeText(endOfRound(hours, now)) : '',
  }
}

/**
 * The app gets the values as one text, so the values a and b become "a|b". Without an option both
 * fields are empty texts, not missing.
 */
function describeOption(option?: { name: string; values: string[] }) {
  return { n1: option?.name ?? '', v1: option?.values.join('|') ?? '' }
}

function leaderOf(call: Call, group?: Group) {
  if (!group) return ''
  const [username] = group.members
  return { username, passport: nameOf(call, username) }
}

/**
 * Sample people have no entry among the users, so they are looked up first. A name found in
 * neither place, such as that of a removed user, is shown as 鹭友.
 */
function nameOf({ store }: Call, username: string): string {
  if (people.includes(username as PersonName)) return person(username as PersonName).passport
  return users(store).find((one) => one.username === username)?.passport ?? '鹭友'
}
