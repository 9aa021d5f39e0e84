import { computed, ref, shallowRef } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { later } from '@rules/dates'
import type { Advertisement } from '@/components/content/my-swiper.vue'
import { askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { canBuy, describeChoice, type GoodsAnswer, readValues, stockKey } from '@/common/mall/goods'
import { asUser, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useCountdown } from '@/common/useCountdown'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

/** Goods that a pickup brings as a gift: `yuyueid` names that. */
export function useAcgood() {
  const { itemid = '', yuyueid = '', type = '' } = usePage().query

  const credit = ref(0)
  const ad = shallowRef<Advertisement[]>([])
  loadOnShow(
    () => {
      const slot = { adid: 59, channel: globalState.channelId, merchant_id: 1 }
      const values = { ...who('username'), ...slot, ...who('app') }
      return askPart<{ ad?: Advertisement[]; credit?: Code }>('mall/acgood', values)
    },
    (found) => {
      ad.value = found.ad ?? ad.value
      credit.value = Number(found.credit ?? credit.value)
    },
  )

  const answer = shallowRef<GoodsAnswer>()
  const hasFailed = ref(false)
  const load = loadOnShow(
    async () => {
      const values = { itemid, ...who('username') }
      const { ok, data } = await askService<GoodsAnswer>('mall/show', values, {
        refusal: { title: '提示' },
        loading: answer.value ? undefined : '加载中',
      })
      const isThere = ok && Boolean(data?.show)
      hasFailed.value = !isThere && !answer.value
      return isThere ? data : undefined
    },
    (found) => {
      answer.value = found
      if (isCode(found.show.status, 3)) return
      void tell('此商品已下架，无法购买！', { confirm: '我知道了' }).then(() => back())
    },
  )
  const main = computed(() => answer.value?.show)
  const options = computed(() => answer.value?.attrs ?? [])
  const chosen = ref<number[]>([])
  const stockindex = computed(() => stockKey(options.value, chosen.value))
  const isChosen = computed(() => options.value.every((_, place) => chosen.value[place] >= 0))
  const stock = computed(() =>
    isChosen.value ? answer.value?.stocks?.[stockindex.value] : undefined,
  )
  const isInCoins = computed(() => isCode(main.value?.paytype, 0, 1))
  const price = computed(() =>
    isInCoins.value
      ? (stock.value?.credit ?? main.value?.price)
      : (stock.value?.price ?? main.value?.integral),
  )
  const obstacle = computed(() => {
    if (isInCoins.value && credit.value < Number(price.value)) return '积分不足,无法兑换'
    return stock.value && !canBuy(stock.value) ? '该规格暂不可购买' : ''
  })

  const flag = ref(false)
  async function buy(): Promise<void> {
    if (!isChosen.value) return tell('请选择规格')
    flag.value = false
    const s1 = describeChoice(options.value, chosen.value, '无规格')
    await open('/pages/order/order', { itemid, yuyueid, type, s1, stockindex: stockindex.value })
  }

  return {
    main,
    hasFailed,
    load,
    ad,
    options: computed(() => readValues(options.value, chosen.value)),
    chosen,
    stock,
    isInCoins,
    price,
    obstacle,
    flag,
    choose: () => asUser(() => (flag.value = true)),
    buy,
    /** until the day is over */
    secondsLeft: useCountdown(later(new Date(), 1).getTime()),
  }
}
