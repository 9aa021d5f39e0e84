/*
 * Sells the plans of one video membership through the shared top-up flow. The goods are loaded
 * with their plans, the user picks one by `skuid`, `recharge` checks the input and opens the
 * confirmation, and `money` pays and leads to the success page. `planPrice` works out the figures
 * shown for a plan from the balance that this page provides.
 */
import { computed, reactive, toRefs } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import { deduct, isTopUpNumber, videoGoods } from '@rules/topUp'
import { askPart } from '@/common/askService'
import { useTopUp } from '@/common/membership/useTopUp'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'
import { tell } from '@/platform/dialogs'

/** Some months of a membership; `note` is its code at the video service. */
export interface Plan {
  skuid: Code
  note: string
  title: string
  /** in yuan */
  price: Code
  yprice: Code
}

interface Goods {
  show: { itemid: Code; title: string }
  stocks: UnreadList<Plan>
}

const platform = '爱奇艺'

/** What a chosen plan costs with all the coins that it can take: in all, a month, and the coins. */
export function planPrice({ title, price }: Plan, balance?: number) {
  // Reads the leading number: "3个月" gives 3. A title without one gives NaN and counts as a single
  // month, which also avoids dividing by zero.
  const months = Number.parseInt(title) || 1
  const whole = Number(price)
  // a guest sees the price, and the most coins that it can take
  if (balance === undefined) {
    // An unlimited balance makes `deduct` return the most coins that the price allows; its cash is
    // ignored. A price of 45 for 3 months shows "45.0" and "15.0".
    const { coins } = deduct(Infinity, whole)
    return { cash: whole.toFixed(1), month: (whole / months).toFixed(1), coins }
  }
  const { cash, coins } = deduct(balance, whole)
  // A remainder of 0.1 is shown undivided, since 0.1 over 3 months would be rounded to "0.0".
  const month = cash === '0.1' ? cash : (Number(cash) / months).toFixed(1)
  return { cash, month, coins }
}

/** Sells memberships of a video service. */
export function useVideoVip() {
  const {
    answer: goods,
    hasFailed,
    refusal,
    load,
  } = useFreshAnswer(async () => {
    const found = await askPart<Goods>('mall/show', { itemid: videoGoods }, { refusal: {} })
    // Goods without any plan are treated as no answer, as there would be nothing to choose.
    return found?.show && readList(found.stocks).length ? found : undefined
  })
  const state = reactive({
    value: '',
    skuid: undefined as Code | undefined,
    reMask: false,
  })
  const plans = computed(() => readList(goods.value?.stocks))
  // Found by `skuid` in the current list, so freshly loaded goods bring their new price, and a
  // plan that is gone counts as not chosen.
  const plan = computed(() => plans.value.find(({ skuid }) => skuid === state.skuid))

  const topUp = useTopUp({
    action: 'videorecharge',
    records: 'video',
    slot: '84',
    // There is no product until a plan is chosen. The plan comes out of `goods`, so `goods.value`
    // is certain to be set wherever `plan.value` is.
    product: () =>
      plan.value && {
        price: Number(plan.value.price),
        title: goods.value!.show.title,
        month: plan.value.title,
        values: {
          mallid: goods.value!.show.itemid,
          recharge_account: state.value,
          itemid: plan.value.note,
          skuid: plan.value.skuid,
        },
      },
  })

  // Asks for the plan first and the number second, so one message appears at a time; payment
  // itself waits for the confirmation.
  function recharge(): void {
    if (!plan.value) void tell('您未选择充值类型！')
    else if (!isTopUpNumber(state.value, true)) {
      void tell('请检查需要充值的手机号码是否填写正确！')
    } else state.reMask = true
  }

  function money(): Promise<void> {
    state.reMask = false
    return topUp.money(state.value, ({ summary: text, month = '' }) => {
      // Whoever returns from the success page has to choose a plan again, and can't repeat the
      // purchase with a stray tap.
      state.skuid = undefined
      return open('/pages/videoSueeccd/videoSueeccd', { text, title: platform, month })
    })
  }

  // Undefined stands for a guest, and 0 for a user whose coins aren't known yet; `planPrice`
  // treats the two differently.
  const balance = computed(() => (user.value ? (topUp.lnb.value ?? 0) : undefined))
  return {
    ...toRefs(state),
    ...topUp,
    plans,
    hasFailed,
    refusal,
    balance,
    load,
    recharge,
    money,
  }
}
