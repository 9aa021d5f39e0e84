import { dayText, timeText } from '../../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../../core/endpoint'
import { pageOf } from '../../core/paging'
import { needUser, type User } from '../../ledger/users'
import {
  type PropCard,
  type PropCardKind,
  propCardsOf,
  tellNewCards,
  usablePropCards,
  usePropCards,
} from '../propCards'
import { isToday } from './describe'
import { findEntry, finishTask, hasFinished } from './entries'
import { findPeriod } from './periods'

/** What brings more cards, as the app names it. */
const tasks: { type: string; kind: PropCardKind; name: string; desc: string }[] = [
  {
    type: 'clothes_recovery',
    kind: 'pickup',
    name: '预约旧衣回收',
    desc: '约快递员上门，得+5中奖概率卡',
  },
  { type: 'browse_page', kind: 'browse', name: '浏览15秒', desc: '逛逛指定页面，得+3中奖概率卡' },
  {
    type: 'wx_shequn',
    kind: 'group',
    name: '加入粉丝社群',
    desc: '看看群里的福利，得+2中奖概率卡',
  },
]

/** The pages that are browsed for a card, by the names that the app has for them: each period has one. */
const browsed = [
  'animal',
  'sell',
  'zz',
  'crowd',
  'star',
  'lnyp',
  'qiandao',
  'adopt',
  'jgg',
  'shequn',
  'chengjiu',
  'vip',
]

export const lotteryCards: Endpoints = {
  /** A page was browsed for long enough: once in each period that brings a card. */
  'promotionhighworth/send_odds_card'(call) {
    const user = needUser(call)
    if (!findEntry(call, user, call.need('actid'))) throw new Refusal('先参与抽奖，再来做任务吧')
    if (!finishTask(call, user, 'browse')) throw new Refusal('这一期的浏览任务已经完成过了')
    return { code: 200 }
  },

  /** Other tasks bring theirs unseen: this tells how many have come since. */
  'promotionhighworth/new_get_card': (call) => ({
    code: 200,
    data: tellNewCards(call, needUser(call)),
  }),

  'promotionhighworth/odds_task_list'(call) {
    const user = needUser(call)
    const period = call.need('actid')
    return {
      code: 200,
      data: {
        list: tasks.map(({ kind, ...task }) => ({
          ...task,
          button_status: hasFinished(call, user, kind, period) ? 2 : 1,
        })),
        odds_card_num: usablePropCards(call, user).length,
        browse_task: Object.fromEntries(browsed.map((page, place) => [`page${place}`, page])),
        browse_page: `page${(Number(period) || 0) % browsed.length}`,
      },
    }
  },

  /** The cards for one period, used and usable; or else all of them, page by page. */
  'promotionhighworth/odds_card_list'(call) {
    const user = needUser(call)
    if (!call.text('act_id')) {
      const all = pageOf([...propCardsOf(call, user)], call, Number(call.text('pagesize')) || 20)
      return { code: 200, data: { all_list: all.map((card) => describeCard(card, call)) } }
    }
    tellNewCards(call, user)
    const describe = ({ id, num, name, to }: PropCard) => ({
      id,
      num,
      name,
      date: dayText(new Date(to)),
    })
    return {
      code: 200,
      data: {
        not_used_list: usablePropCards(call, user).map(describe),
        used_list: propCardsOf(call, user)
          .filter(({ period }) => period)
          .map(describe),
      },
    }
  },

  'promotionhighworth/use_odds_card'(call) {
    const user = needUser(call)
    const period = findPeriod(call.need('act_id'))
    if (!period || !findEntry(call, user, period.id)) throw new Refusal('您还没有参与这一期抽奖')
    if (period.drawnAt <= call.now) throw new Refusal('这一期已经开奖了，概率卡留到下一期用吧')
    usePropCards(call, user, call.need('card_ids').split(','), period.id)
    return { code: 200 }
  },
}

/** A card with its state: "1" usable, "2" used, "3" expired. */
function describeCard({ id, num, name, to, period }: PropCard, { now }: Call) {
  const status = period ? '2' : to > now ? '1' : '3'
  const advent = status === '1' && isToday(to, now)
  return {
    id,
    num,
    name,
    status,
    advent,
    date: advent ? timeText(to).slice(11, 16) : dayText(new Date(to)),
  }
}

/** The community of fans is known by its visit, which the app counts. */
export function countLotteryVisit(names: string[], user: User, call: Call): void {
  if (names.includes('hw_task_shequn')) finishTask(call, user, 'group')
}
