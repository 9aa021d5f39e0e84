/*
 * Runs the monthly campaign in which users water a tree together and share out coins by their
 * drops. `order` adds drops to the store, while `show` and `record` read them back as the common
 * amount and the user's own list. Limits and dates follow the calendar of the call's clock: a
 * watering and a share count once a day, and the period shown is the current month. The share-out
 * itself is not done here.
 */
import { html } from 'hono/html'
import { dayText, later, minuteText } from '../../rules/dates'
import { medalPicture } from '../achievements/drawings'
import { award } from '../achievements/medals'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { people, person } from '../core/people'
import { look } from '../core/store'
import { findUser, needUser, type User, users } from '../ledger/users'
import { addDrop, amountOf, type Drop, drops, dropsOf, stages } from './drops'

const campaign = '1'

/**
 * Compares calendar days, not a span of 24 hours: a drop at 23:59 does not stand in the way of one
 * at 00:01. Each type has a limit of its own.
 */
const hasToday = (call: Call, user: User, type: Drop['type']) =>
  dropsOf(call, user).some(
    (one) => one.type === type && dayText(new Date(one.at)) === dayText(new Date(call.now)),
  )

/** The first and the last day of the month. */
function period({ now }: Call): [start: string, end: string] {
  const start = new Date(now)
  start.setDate(1)
  // The month may run over: in December it is 11 + 1 = 12, which gives 1 January of the next year,
  // and a day before that is 31 December.
  const next = new Date(start.getFullYear(), start.getMonth() + 1, 1)
  return [`${dayText(start)} 00:00:00`, `${dayText(later(next, -1))} 23:59:59`]
}

/** Who has watered lately: users, and the people who are played. */
function lately({ store, now }: Call) {
  // Takes at most five drops from the store; a user who can't be found gets a general name.
  const own = look(drops(store))
    .slice(0, 5)
    .map(({ username, at }) => ({
      passport: look(users(store)).find((one) => one.username === username)?.passport ?? '鹭友',
      at,
    }))
  // These move along with the clock: they watered 2, 9, 16 minutes ago and so on, so the list
  // looks fresh at any hour.
  const others = people.map((name, index) => ({
    passport: person(name).passport,
    at: now - (index * 7 + 2) * 60_000,
  }))
  // The sort works on a new array and leaves the store's order alone.
  return [...own, ...others]
    .sort((one, other) => other.at - one.at)
    .slice(0, 12)
    .map(({ passport, at }) => ({ passport, need_amount: 1, date_time: minuteText(at) }))
}

/** What a drop brings beside itself: a medal, when it was the one that was missing. */
function litMedal(call: Call, user: User) {
  // Has to be called after the drop was added, or the medal for it would come one drop late. If
  // several medals are lit at once, only the first is told.
  const [medal] = award(user, call, 'activity')
  if (!medal) return { hasmedel: 0 }
  return {
    hasmedel: 1,
    medal_pic: `${call.settings.pictureBase}/${medalPicture(medal, true)}`,
    medal_name: medal.name,
    medal_description: medal.description,
  }
}

export const milestone: Endpoints = {
  'promotionmilestone/show': forAnyone((call) => {
    // Visitors may look without logging in; they have no drops, so watering is offered to them.
    const user = findUser(call)
    const picture = (name: string) => `${call.settings.pictureBase}/milestone/${name}.png`
    const [start_date, end_date] = period(call)
    // The stages are taken from the highest down: the first has no upper end, and each other one
    // ends a drop below the one before it. If that begins at 500, this one ends at 499. The tree
    // pictures are numbered the other way, so the first stage gets the highest number.
    return {
      data: {
        itemid: campaign,
        start_date,
        end_date,
        step: stages.map(({ from, coins }, index) => ({
          min_num: from,
          max_num: index ? stages[index - 1].from - 1 : '∞',
          credit_num: String(coins),
          target_image: picture(`tree${stages.length - index}`),
        })),
        now_needs: amountOf(call),
        need_alias: '水滴',
        need_image: picture('drop'),
        can_qiandao: user && hasToday(call, user, 'qiandao') ? '0' : '1',
        user_list: lately(call),
        bg_color: '#d9efff',
        bg_pic: picture('banner'),
        detail:
          '<p>大家一起浇水，树长得越高，能瓜分的鹭鸟币越多。</p><p>每天浇水得1滴，分享给好友再得1滴；好友第一次来浇水，您也多得1滴。</p><p>月底按水滴数瓜分，鹭鸟币自动到账。</p>',
        heart_ratio: '1',
      },
    }
  }),

  /** A new tree begins with each month. */
  'promotionmilestone/progress': forAnyone((call) => {
    const [start] = period(call)
    const news = ['新的一棵树种下了，欢迎每天来浇水。', '上一期的鹭鸟币已经按水滴数发放到账。']
    return { data: news.map((content) => ({ time: start.slice(0, 10), content })) }
  }),

  'promotionmilestone/record': (call) => ({
    data: dropsOf(call, needUser(call)).map(({ type, at }) => ({
      date: minuteText(at),
      type,
      need_amount: 1,
    })),
  }),

  /** Waters the tree, or tells of a share: each brings a drop a day. */
  'promotionmilestone/order'(call) {
    const user = needUser(call)
    const isShare = call.text('type') === 'share'
    // Whatever is not a share counts as watering, so nobody can ask for an 'invite' drop directly.
    const type = isShare ? 'share' : 'qiandao'
    // Must be read before the drop is added, as the user has at least one afterwards.
    const isFirst = !dropsOf(call, user).length
    // A repeated share is answered quietly, since the sharing itself is no mistake; a repeated
    // watering is refused with a message.
    if (hasToday(call, user, type)) {
      if (isShare) return { data: { share_success: false } }
      throw new Refusal('今天已经浇过水了，明天再来吧')
    }
    addDrop(call, user, type)
    const inviter = users(call.store).find(({ username }) => username === call.text('inviter'))
    // The inviter gets a drop only with the friend's first one, be it for watering or sharing. An
    // unknown name is passed over, and naming oneself brings nothing.
    if (isFirst && inviter && inviter.username !== user.username) addDrop(call, inviter, 'invite')
    return { data: { ...litMedal(call, user), share_success: isShare } }
  },
}

/** The rules, with the figures that the app hands over. */
export const milestoneRules = ({ text }: Call) =>
  html`<h1>浇水攻略</h1>
    <p>活动时间：${text('start_date').slice(0, 10)} 至 ${text('end_date').slice(0, 10)}</p>
    <h2>怎么得到水滴</h2>
    <ul>
      <li>每天浇水一次，得1滴。</li>
      <li>每天分享给好友一次，得1滴。</li>
      <li>好友第一次来浇水，您也得1滴。</li>
    </ul>
    <h2>怎么瓜分鹭鸟币</h2>
    <p>小树一共有${text('step')}个阶段。活动结束时长到哪个阶段，就瓜分哪个阶段的鹭鸟币。</p>
    <p>您的水滴越多，分到的越多。鹭鸟币在活动结束后自动到账。</p>`
