import { computed } from 'vue'
import type { Code, UnreadList } from '@rules/codes'
import { phoneSteps } from '@rules/phoneOrders'
import { askService } from '@/common/askService'
import type { Good } from '@/common/mall/goods'
import { readList } from '@/common/readAnswer'
import { type PhoneOrder, phoneValues } from '@/common/trade/phones'
import { useAnswer } from '@/common/useAnswer'
import { who } from '@/common/who'
import { usePage } from '@/platform/page'

/** All that is known of one order. */
interface PhoneDetail extends PhoneOrder {
  /** 1: taken by a courier, 2: collected by an engineer */
  type: Code
  product_img?: string
  /** the condition in one line, and as pairs: "屏幕:完好,外观:划痕" */
  assess_user_attr?: string
  assess_attr?: string
  truename: string
  mobile: string
  province: string
  city: string
  district: string
  address: string
  expressno?: string
  return_expressno?: string
  note?: string
}

export function useMobileorder() {
  const { id = '' } = usePage().query
  const own = useAnswer<PhoneDetail>(() =>
    askService(
      'ostravin/recycleshow',
      { ...who('username'), id, ...phoneValues() },
      { refusal: false, loading: '加载中', byData: true },
    ),
  )
  const { answer: goods } = useAnswer<UnreadList<Good>>(() =>
    askService('mall/list', who('username'), { refusal: false }),
  )

  return {
    ...own,
    steps: computed(() => phoneSteps(own.answer.value)),
    answers: computed(() => readPairs(own.answer.value?.assess_attr ?? '')),
    textdata: computed(() => readList(goods.value).slice(0, 6)),
  }
}

/** The pairs of a text such as "a:1,b:2,b:3"; neighbours of one name share a row. */
export function readPairs(text: string): [name: string, value: string][] {
  const pairs: [string, string][] = []
  for (const piece of text.split(',').filter(Boolean)) {
    const [name, value = ''] = piece.split(':')
    const last = pairs.at(-1)
    if (last?.[0] === name) last[1] += `,${value}`
    else pairs.push([name, value])
  }
  return pairs
}
