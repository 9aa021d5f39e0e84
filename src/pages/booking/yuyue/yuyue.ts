import { computed, reactive, ref, shallowRef, toRefs } from 'vue'
import type { RewardKind } from '@rules/orders'
import { charities, rewardValues } from '@rules/rewards'
import { askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { useAntForest } from '@/common/pickup/useAntForest'
import { useDoubleCoupon } from '@/common/pickup/useDoubleCoupon'
import { useFirstOrder } from '@/common/pickup/useFirstOrder'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { keepOrigin, readScene } from '@/common/scene'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { usePage } from '@/platform/page'
import { reportBooking, reportOpening } from './reports'

/** How many users chose each reward, and what this one chose last. */
interface Rewards {
  credit?: number
  cash?: number
  zhenzhu?: number
  animal?: number
  sell?: number
  axzl?: number
  last_fixed_type?: string
  last_gy_type?: RewardKind
  /** grams of pet food per kilogram of clothes */
  dog_ratio?: number
}

interface Review {
  avatar: string
  passport: string
  weight: string
  content: string
}

interface Medal {
  thumb1: string
  name: string
}

export function useYuyue() {
  const query = readScene(usePage().query)
  keepOrigin(query)
  reportOpening()

  const { checked, antForest } = useAntForest()
  const { first_card, ...firstOrder } = useFirstOrder()
  const { doubleData, couponClock } = useDoubleCoupon()
  /** the first order's extra coins leave no room for the coupon */
  const coupon = computed(() => (first_card.value === 1 ? null : doubleData.value))

  const state = reactive({
    /** the chosen reward, and whether the user has chosen it */
    yyType: 'fixed_credit' as RewardKind,
    isChosen: false,
    qyData: undefined as Rewards | undefined,
  })

  const form = usePickupForm({
    region: () => ({ username: user.value?.username ?? '', type: 'clothes' }),
    order: () => {
      const { alipayid, wxopenid, memberid } = user.value!
      const usedCoupon = state.yyType === 'fixed_credit' ? coupon.value : null
      return {
        ...rewardValues(state.yyType),
        fixed_truename: '',
        fixed_mobile: '',
        fixed_address: '',
        formid: '',
        project_id: '',
        is_select_gongyi: '0',
        outuid: alipayid || wxopenid || memberid,
        credit_double_coupon: usedCoupon?.itemid ?? '',
      }
    },
    onBooked: (id) => reportBooking(id, state, query),
    success: () => ({
      yyType: state.yyType,
      checked: String(checked.value),
      ...(state.yyType === 'fixed_animal' && { zlWeight: String(state.qyData?.dog_ratio ?? '') }),
    }),
  })

  loadOnShow(getQy, (rewards) => {
    state.qyData = rewards
    if (!state.isChosen) state.yyType = usualReward(rewards)
    form.scaleflag ||= 1
  })

  async function getQy(): Promise<Rewards | undefined> {
    const { appkey } = globalState
    const who = { appkey, username: user.value?.username ?? '' }
    const request = { php: 'promotion', action: 'fixed_count', ...who, sign_type: 'md5' }
    const reply = await askService<Rewards>(request, { refusal: false })
    return reply.ok ? reply.data : undefined
  }

  /** What the user chose last time, unless the page was opened to earn coins. */
  function usualReward({ last_fixed_type, last_gy_type }: Rewards): RewardKind {
    if (query.mallType) return 'fixed_credit'
    if (last_fixed_type === 'fufei') return 'fixed_fufei'
    const isCharity = last_fixed_type === 'gongyi'
    const charity = charities.find(({ kind }) => isCharity && kind === last_gy_type)
    return charity?.kind ?? 'fixed_credit'
  }

  function qySelect(kind: RewardKind): void {
    state.yyType = kind
    state.isChosen = true
  }

  const evaluateList = shallowRef<Review[]>([])
  void getEvaluate()

  async function getEvaluate(): Promise<void> {
    const { app, appkey } = globalState
    const request = { php: 'brand', action: 'commentlist', app, appkey, sign_type: 'md5' }
    const reply = await askService<Review[]>(request, { refusal: false })
    if (reply.ok) evaluateList.value = reply.data ?? []
  }

  /** The medal that this pickup will earn; once closed it stays away. */
  const medal = shallowRef<Medal | null>(null)
  const isModelShow = ref(true)
  loadOnShow(isgetModel, (hint) => (medal.value = Number(hint.status) ? hint.medal : null))

  async function isgetModel() {
    if (!user.value) return { status: 0, medal: null }
    const { app, appkey } = globalState
    const who = { appkey, username: user.value.username, app, type: 'recycle' }
    const reply = await askService<{ status: number | string; medal: Medal | null }>(
      { php: 'promotionmedal', action: 'message', ...who, sign_type: 'md5' },
      { refusal: false },
    )
    return reply.data
  }

  return {
    ...toRefs(state),
    ...firstOrder,
    first_card,
    coupon,
    couponClock,
    checked,
    antForest,
    form,
    qySelect,
    evaluateList,
    medal: computed(() => (isModelShow.value ? medal.value : null)),
    closeMedal: () => (isModelShow.value = false),
  }
}
