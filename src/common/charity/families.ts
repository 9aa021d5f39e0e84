import type { Code } from '@rules/codes'
import { askList, askService, type Reply } from '@/common/askService'
import type { Route } from '@/common/page-table'
import type { globalState } from '@/common/state'
import { signed, who } from '@/common/who'
import type { Query } from '@/platform/pages'

export type Kind = 'hearts' | 'coins'

export const kindNames: Record<Kind, string> = { hearts: '爱心', coins: '鹭鸟币' }

/** What the pieces of a gift know of a cause, whatever its family calls it. */
export interface Cause {
  /** what the user has left of both, and has given to it */
  hearts: number
  coins: number
  given: number
  /** the smallest gift */
  least: number
  isOpen: boolean
  /** whether a gift may still light a medal */
  hasMedals: boolean
}

/** A figure of the service's, which may be missing. */
export const figure = (value?: Code) => Number(value) || 0

/** A large figure in groups of three digits. It stands open until its answer has come. */
export const grouped = (value?: Code) =>
  value === undefined ? '–' : figure(value).toLocaleString('en')

export interface Donation {
  /** empty for one of the user's own */
  name: string
  avatar: string
  amount: Code
  kind: Kind
  time: string
}

export interface Gift {
  amount: number
  kind: Kind
}

type Target = [route: Route, query?: Query]

/** What sets the causes of one family apart. */
export interface Family {
  /** the global flag that a closed medal hint clears */
  hint: keyof Pick<typeof globalState, 'isModelShowPearl' | 'isModelShowBook' | 'isModelShowCrowd'>
  /** what its box says above the amount; none for a picture of hearts */
  title?: string
  /** follows the balance of hearts in the footer */
  unit: string
  /** whether the service's thanks are shown */
  hasThanks?: true
  /** whether the balance bounds a gift; otherwise the service is the judge, and the day's first gift may bring a card */
  isBounded: boolean
  /** leads somebody who has nothing to give to a pickup for the cause */
  booking: [words: string, ...Target]
  /** the hub, or its list of projects that were helped */
  hub: Query
  certificate: (id: string) => Target
  askDonors: (page: number) => Promise<Donation[] | undefined>
  askOwn: () => Promise<Donation[] | undefined>
  give: (gift: Gift) => Promise<Reply<{ id: string }>>
}

const pageSize = 20
/** of a gift in the service's eyes */
const code = { hearts: 1, coins: 2 }
const kindOf = (type: Code, hearts: number): Kind => (Number(type) === hearts ? 'hearts' : 'coins')

interface PlanGift {
  passport?: string
  avatar?: string
  heart: Code
  type: Code
  created_at: string
}

const readPlanGift = ({ passport = '', avatar = '', heart, type, created_at }: PlanGift) => ({
  name: passport,
  avatar,
  amount: heart,
  kind: kindOf(type, 1),
  time: created_at,
})

interface ProjectGift {
  buyer?: string
  avatar?: string
  amount: Code
  type: Code
  addtime: string
}

const readProjectGift =
  (hearts: number) =>
  ({ buyer = '', avatar = '', amount, type, addtime }: ProjectGift): Donation => ({
    name: buyer,
    avatar,
    amount,
    kind: kindOf(type, hearts),
    time: addtime,
  })

/**
 * The gift's box tells why it was refused. The balance of an expired login reads 0: the answer about
 * one's own gifts tells why.
 */
const quiet = { refusal: 'login' } as const

/** The plan for students in hardship. */
export const studentPlan: Family = {
  hint: 'isModelShowPearl',
  title: '为困难珍珠生捐出',
  unit: '颗',
  isBounded: true,
  hasThanks: true,
  booking: ['5KG旧衣兑换', '/pages/PearlYuyue/PearlYuyue'],
  hub: {},
  certificate: (id) => ['/pages/PearlPlanCertificate/PearlPlanCertificate', { id }],
  async askDonors(page) {
    const request = { ...signed(), page, pageSize }
    return (await askList<PlanGift>('promotionzhenzhu/zzuserlist', request))?.map(readPlanGift)
  },
  async askOwn() {
    const request = signed('username')
    return (await askList<PlanGift>('promotionzhenzhu/userorderrecord', request, quiet))?.map(
      readPlanGift,
    )
  },
  give: ({ amount: heart, kind }) =>
    askService(
      'promotionzhenzhu/zzhelp',
      { ...signed('username'), heart, type: code[kind] },
      quiet,
    ),
}

/** A project of the book club. */
export function bookProject(itemid: string): Family {
  const read = readProjectGift(1)
  return {
    hint: 'isModelShowBook',
    title: '为鹭鸟书社献出',
    unit: '',
    isBounded: true,
    booking: ['5kg旧衣兑换', '/pages/bookYuyues/bookYuyues'],
    hub: { type: '1' },
    certificate: (id) => ['/pages/PearlPlanCertificate/PearlPlanCertificate', { id, type: 'book' }],
    async askDonors(page) {
      const part = page === 1 ? who('app') : { page, pageSize }
      const request = { ...signed(), ...part, itemid, version: 2 }
      return (await askList<ProjectGift>('sell/orderrecord', request))?.map(read)
    },
    async askOwn() {
      const request = { ...signed('username'), itemid }
      return (await askList<ProjectGift>('sell/userorderrecord', request, quiet))?.map(read)
    },
    give({ amount, kind }) {
      const { username: buyer, auth: token } = who('username', 'auth')
      const request = { ...signed(), buyer, itemid, token, amount, type: code[kind], version: 2 }
      return askService('sell/order', request, quiet)
    },
  }
}

/** A project that is carried by many. */
export function crowdProject(itemid: string): Family {
  const read = readProjectGift(0)
  return {
    hint: 'isModelShowCrowd',
    unit: '',
    isBounded: false,
    booking: ['5kg旧衣兑换', '/pages/bookYuyues/bookYuyues', { type: 'axzl' }],
    hub: { type: '1' },
    certificate: (id) => ['/pages/loveCertificate/loveCertificate', { id }],
    async askDonors(page) {
      const request = { ...signed(), page, pageSize, itemid }
      return (await askList<ProjectGift>('crowd/orderrecord', request))?.map(read)
    },
    async askOwn() {
      const request = { ...who('username'), itemid }
      return (await askList<ProjectGift>('crowd/userorderrecord', request, quiet))?.map(read)
    },
    async give({ amount: credit, kind }) {
      const request = { ...who('username', 'app', 'auth'), credit, itemid, type: code[kind] }
      const reply = await askService<{ crowd_order_id: string }>(
        'crowd/order',
        { ...request, version: 2 },
        { ...quiet, loading: '加载中' },
      )
      return { ...reply, data: reply.data && { id: reply.data.crowd_order_id } }
    },
  }
}
