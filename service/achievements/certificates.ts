/*
 * Works out which certificates a user has earned, lists the addresses of their pictures and draws
 * a picture when such an address is opened. No certificate is stored: each request measures the
 * user's figures anew against one fixed table. The place in that table ties the two halves
 * together, since an address carries it and the drawing endpoint looks it up and repeats the
 * check.
 */
import { pageOf } from '../core/paging'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { drawCertificate } from './posters'
import { everGot } from '../ledger/entries'
import { ordersOf } from '../ledger/orders'
import { needUser, type User, users } from '../ledger/users'

/**
 * What certificates are given for: clothes in kilograms, all hearts that were ever received, and
 * weighed pickups for a team.
 */
const figures = {
  weight: (user: User) => user.userweight,
  hearts: (user: User, call: Call) => everGot(call, user, 'hearts'),
  teams: ({ username }: User, { store }: Call) =>
    ordersOf(store, username).filter((one) => one.fixed_type === 'fixed_star' && one.earned).length,
}

interface Certificate {
  isPractice?: boolean
  /** what it is given for, from how much on */
  figure: keyof typeof figures
  least: number
  text: string
}

const kilograms = [10, 20, 30, 40, 50, 60, 100, 200]
const hearts = [1, 5, 10, 15, 50, 100]

/**
 * The index of an entry is part of its address, so inserting or moving one makes addresses given
 * out earlier show another text. New entries can go at the end without that, but the last earned
 * entry is also the one that the personal centre gets.
 */
const allCertificates: Certificate[] = [
  { figure: 'weight', least: 0.1, text: '完成第一次旧衣回收' },
  ...kilograms.map((least) => step('weight', least, `累计回收旧衣${least}公斤`)),
  ...hearts.map((least) => step('hearts', least, `累计获得${least}颗公益爱心`)),
  { isPractice: true, figure: 'weight', least: 20, text: '参加旧衣回收环保实践4课时' },
  { isPractice: true, figure: 'weight', least: 50, text: '参加旧衣回收环保实践10课时' },
  { figure: 'teams', least: 1, text: '和团队一起助力山区孩童' },
]

function step(figure: Certificate['figure'], least: number, text: string): Certificate {
  return { figure, least, text }
}

const isEarned = ({ figure, least }: Certificate, user: User, call: Call) =>
  figures[figure](user, call) >= least

/** The addresses of a user's certificates, which show to anybody what the user has done. */
export function certificates(call: Call, user: User, isPractice = false): string[] {
  // A missing isPractice counts as false, so the two lists share no entry and together cover the
  // table.
  return allCertificates
    .filter((one) => Boolean(one.isPractice) === isPractice && isEarned(one, user, call))
    .map((one) => {
      // The index is that in the whole table, not in the filtered list: the first practice
      // certificate gets place 15, not 0.
      const place = allCertificates.indexOf(one)
      return `/api/app/zhengshu.php?action=certificate&memberid=${user.memberid}&place=${place}`
    })
}

export const certificateList: Endpoints = {
  'user/zhengshulist'(call) {
    // Zero, or text that is no number, falls back to 9 per page.
    const size = Number(call.text('pageSize')) || 9
    return { data: pageOf(certificates(call, needUser(call)), call, size) }
  },

  'user/shsj_certificate_list': (call) => ({ data: certificates(call, needUser(call), true) }),

  /** The newest one, for the personal centre. */
  'zhengshu/'(call) {
    const newest = certificates(call, needUser(call)).at(-1)
    if (!newest) throw new Refusal('完成一次回收后就能获得证书')
    return { data: newest }
  },

  'zhengshu/certificate': forAnyone((call) => {
    const { need, store } = call
    const owner = users(store).find(({ memberid }) => memberid === need('memberid'))
    // A place beyond the table, or one that is no number, finds undefined and ends in the refusal
    // below.
    const found = allCertificates[Number(need('place'))]
    // Anybody can open the address with any place in it, so the owner's figures have to be checked
    // again here.
    if (!owner || !found || !isEarned(found, owner, call)) throw new Refusal('没有这张证书')
    return { picture: drawCertificate(owner.passport, found.text, Boolean(found.isPractice)) }
  }),
}
