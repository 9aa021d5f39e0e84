import { dayText, later } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { needUser, type User } from '../ledger/users'
import { sendWonGoods } from '../rewards/wonGoods'

/** An animal that many cared for in the app; whoever was closest to it may adopt it. */
interface Adoption {
  itemid: string
  name: string
  /** 0 while it runs */
  status: number
  schedule: string
  user_charm: number
  sort: number
  /** 0 not qualified, 1 qualified, 2 adopted, 3 the qualification has lapsed */
  adopt_status: number
  finish_time: string
}

const all = content<Record<string, Adoption[]>>('adoptions', (now) => {
  const before = (days: number) => dayText(later(new Date(now), -days))
  return {
    luniao: [
      adoption('8', '橘猫十五', 0, '进度68%', 146, 12, 0, ''),
      adoption('7', '橘猫小满', 1, '', 420, 1, 1, before(6)),
      adoption('6', '田园犬大福', 1, '', 388, 1, 2, before(113)),
      adoption('5', '黑猫煤球', 1, '', 95, 31, 0, before(187)),
      adoption('4', '橘猫团子', 1, '', 402, 1, 3, before(288)),
    ],
  }
})

function adoption(
  itemid: string,
  name: string,
  status: number,
  schedule: string,
  user_charm: number,
  sort: number,
  adopt_status: number,
  finish_time: string,
): Adoption {
  return { itemid, name, status, schedule, user_charm, sort, adopt_status, finish_time }
}

/** Whoever is qualified can say how to be reached until then. */
export const lastDayOf = ({ finish_time }: Adoption) =>
  dayText(later(new Date(`${finish_time}T00:00`), 30))

export function adoptions({ store, now }: Call, { username }: User): Adoption[] {
  const own = all(store)[username] ?? []
  const today = dayText(new Date(now))
  for (const one of own) if (one.adopt_status === 1 && lastDayOf(one) < today) one.adopt_status = 3
  return own
}

/** Whom the operator calls about an adoption. */
const contacts = content<{ aid: string; username: string; truename: string; mobile: string }[]>(
  'adoptionContacts',
  () => [],
)

export const adoptionPages: Endpoints = {
  'promotionanimal/adoptorder'(call: Call) {
    const contact = { truename: call.need('truename'), mobile: call.need('mobile') }
    if (!/^1[3-9]\d{9}$/.test(contact.mobile))
      throw new Refusal('手机号码有误，请填写正确的手机号码')
    if (call.text('type') === '2') {
      // what a pet has brought is sent
      const to = { ...contact, address: call.need('address') }
      sendWonGoods(call, needUser(call), call.need('itemid'), to)
      return { message: '提交成功' }
    }
    const user = needUser(call)
    const aid = call.need('aid')
    const won = adoptions(call, user).find((one) => one.itemid === aid)
    if (won?.adopt_status !== 1) throw new Refusal('您还没有获得领养资格')
    contacts(call.store).push({ aid, username: user.username, ...contact })
    won.adopt_status = 2
    return { message: '提交成功' }
  },
}
