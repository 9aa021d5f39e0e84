/*
 * Gathers what the sign-in page shows around the days themselves: the member's level and its
 * privileges, the current lottery period with its countdown, and ten popular goods. Member and
 * interests are loaded separately and meet in computed values, so either may arrive first. The
 * lottery answer is handed to the countdown by a watcher, and the countdown in turn can ask for
 * the lottery again.
 */
import { computed, watch } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import { askUserInfo } from '@/common/account/userInfo'
import { pointReport } from '@/common/api'
import { askList, askPart } from '@/common/askService'
import type { Good } from '@/common/mall/goods'
import { readList } from '@/common/readAnswer'
import { askLottery } from '@/common/rewards/lottery'
import { useLottery } from '@/common/rewards/useLottery'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { signed, who } from '@/common/who'
import { words } from './signIn'

/** What the levels bring, from the first. */
interface Interests {
  all?: Record<number, UnreadList<{ type: string; content: Code }>>
  points_discount?: Record<number, UnreadList<{ counts?: Code; discount?: Code }>>
  highworth?: Record<number, UnreadList<{ num?: Code }>>
}

type PopularGood = Partial<Good> & { hits?: Code }

/** A privilege of the user's level, by the picture that stands for it. */
export interface Privilege {
  kind: 'coupon_zk' | 'coupon_gjz' | 'coupon_bir'
  text: string
}

/** One tile for each discount; the second and later ones stand behind the other privileges. */
function privilegesOf(interests: Interests, level: number): Privilege[] {
  // Levels count from 1 and the lists from 0, so level 3 reads index 2. The empty defaults in the
  // next two lines let a level without entries yield no tiles.
  const all = readList(interests.all?.[level - 1])
  const [{ counts = 0, discount = '' } = {}] = readList(interests.points_discount?.[level - 1])
  const [{ num } = {}] = readList(interests.highworth?.[level - 1])
  // A count that is missing or not a number becomes 0 and gives no tile.
  const tiles = Array.from({ length: Number(counts) || 0 }, () => ({
    kind: 'coupon_zk' as const,
    text: `${discount}折`,
  }))
  // Where several entries have the type birthday, the last one wins.
  const birthday = all.findLast(({ type }) => type === 'birthday')?.content
  // With counts 3, num 2 and a birthday gift the order is coupon_zk, coupon_gjz, coupon_bir,
  // coupon_zk, coupon_zk.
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

  const { answer: member, load: memberInfo } = useOwnAnswer(() => askUserInfo({}, words))
  const { answer: interests } = useOwnAnswer(() =>
    askPart<Interests>('membervip/vipinterest', { ...signed('username'), merchant_id: '1' }),
  )
  const vipname = computed(() => {
    if (!member.value) return ''
    // The defaults fill in for a known member whose fields are undefined, giving V1普通会员; an
    // unknown member has been given an empty text above.
    const { member_vip = 1, vip_name = '普通会员' } = member.value
    return `V${member_vip}${vip_name}`
  })
  const privileges = computed(() =>
    member.value ? privilegesOf(interests.value ?? {}, Number(member.value.member_vip) || 1) : [],
  )

  const { answer: nowList, load: overall } = useOwnAnswer(async () => {
    const found = await askLottery()
    const period = readList(found?.first).at(0)
    // No answer, or a first period that isn't open, gives undefined, while an empty list gives
    // null. Both make isNow false.
    if (!found || (period && !period.open)) return undefined
    return period ?? null
  })
  // count is declared only below, which works because this callback first runs on a later change.
  // Made immediate, the watcher would read count before its initialisation and throw.
  watch(nowList, (period) => count(period))
  const { secondsToDraw, isDrawing, count } = useLottery(() => overall(), {
    afterDraw: 10,
    afterEnd: 2,
  })
  /** whether there is a draw to wait for */
  const isNow = computed(
    () => Boolean(nowList.value) && (secondsToDraw.value > 0 || isDrawing.value),
  )

  const { answer: lNBHG } = useFreshAnswer(async () => {
    const request = { paytype: '1', ...who('app', 'username'), merchant_id: 1 }
    return (await askList<PopularGood>('mall/list', request))?.slice(0, 10)
  })

  return { member, memberInfo, vipname, privileges, nowList, isNow, secondsToDraw, lNBHG }
}
