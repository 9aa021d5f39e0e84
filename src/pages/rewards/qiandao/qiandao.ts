import { computed, shallowRef, watch } from 'vue'
import type { Code } from '@rules/codes'
import { askUserInfo, type UserInfo } from '@/common/account/userInfo'
import { pointReport } from '@/common/api'
import { askList, askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { type LotteryTimes, useLottery } from '@/common/rewards/useLottery'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import type { Good } from '@/components/mall/my-good/my-good'

interface Interests {
  all?: { type: string; content: Code }[][]
  points_discount?: { counts?: Code; discount?: Code }[][]
  highworth?: { num?: Code }[][]
}

export interface Period extends LotteryTimes {
  open?: string
  mall_pic?: string[]
  mall_title?: string
  joinsum?: Code
}

type PopularGood = Partial<Good> & { hits?: Code }

/** A privilege of the user's level, by the picture that stands for it. */
export interface Privilege {
  kind: 'coupon_zk' | 'coupon_gjz' | 'coupon_bir'
  text: string
}

/** One tile for each discount; the second and later ones stand behind the other privileges. */
export function privilegesOf(interests: Interests, level: number): Privilege[] {
  const [all, discounts, odds] = [
    interests.all,
    interests.points_discount,
    interests.highworth,
  ].map((levels) => levels?.[level - 1] || []) as [
    { type: string; content: Code }[],
    { counts?: Code; discount?: Code }[],
    { num?: Code }[],
  ]
  const [{ counts = 0, discount = '' } = {}] = discounts
  const tiles = Array.from({ length: Number(counts) || 0 }, () => ({
    kind: 'coupon_zk' as const,
    text: `${discount}折`,
  }))
  const num = odds[0]?.num
  const birthday = all.findLast(({ type }) => type === 'birthday')?.content
  return [
    ...tiles.slice(0, 1),
    ...(Number(num) ? [{ kind: 'coupon_gjz' as const, text: `+${num}` }] : []),
    ...(birthday ? [{ kind: 'coupon_bir' as const, text: `${birthday}鹭鸟币` }] : []),
    ...tiles.slice(1),
  ]
}

/** What stands on the page beside the days of the sign-in. */
export function useAround() {
  pointReport(
    'global_user,global_user_unique,global_new_user_unique,sign_welfare_browse,sign_welfare_browse_unique',
  )

  const member = shallowRef<UserInfo>()
  const interests = shallowRef<Interests>({})
  watch(
    () => user.value?.username,
    () => {
      member.value = undefined
      interests.value = {}
    },
  )
  const memberInfo = loadOnShow(
    async () => (user.value ? askUserInfo({}, { refusal: { title: '提示' } }) : undefined),
    async (found) => {
      member.value = found
      const request = { ...signed('username'), merchant_id: '1' }
      interests.value = (await askPart('membervip/vipinterest', request)) ?? interests.value
    },
  )
  const vipname = computed(() => {
    if (!member.value) return ''
    const { member_vip = 1, vip_name = '普通会员' } = member.value
    return `V${member_vip}${vip_name}`
  })
  const privileges = computed(() =>
    privilegesOf(interests.value, Number(member.value?.member_vip) || 1),
  )

  const nowList = shallowRef<Period>()
  const overall = loadOnShow(
    async () => {
      if (!user.value) return undefined
      const request = { ...signed('username', 'app'), version: 2 }
      return askPart<{ first?: Period[] }>('promotionhighworth/actlist', request)
    },
    ({ first }) => {
      const period = first?.[0]
      if (period && !period.open) return
      nowList.value = period
      count(period)
    },
  )
  const { secondsToDraw, isDrawing, count } = useLottery(() => overall(), {
    afterDraw: 10,
    afterEnd: 2,
  })
  /** whether there is a draw to wait for */
  const isNow = computed(
    () => Boolean(nowList.value) && (secondsToDraw.value > 0 || isDrawing.value),
  )

  const lNBHG = shallowRef<PopularGood[]>([])
  loadOnShow(
    () =>
      askList<PopularGood>('mall/list', {
        paytype: '1',
        ...who('app', 'username'),
        merchant_id: 1,
      }),
    (found) => (lNBHG.value = found.slice(0, 10)),
  )

  return { member, memberInfo, vipname, privileges, nowList, isNow, secondsToDraw, lNBHG }
}
