/*
 * Shows a quote for the phone in hand and leads from it to the condition questions. The device's
 * model serves as the keyword for the service, and a fixed quote steps in when no usable one comes
 * back. The page and the button read the same computed quote, so the questions are about the phone
 * that is shown.
 */
import { computed } from 'vue'
import { pointReport } from '@/common/api'
import { askPart } from '@/common/askService'
import { useQuestions } from '@/common/help/questions'
import { post } from '@/common/request'
import { open } from '@/common/routes'
import { phoneValues } from '@/common/trade/phones'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { who } from '@/common/who'
import { phoneModel } from '@/platform/device'
import { picture } from '@/platform/settings'

/** What the phone in hand is worth. */
interface Quote {
  product_id: string | number
  product_img?: string
  product_info: string
  /** 1: an average of what was paid lately; else an estimate of earlier times */
  price_type: string | number
  price: string | number
}

/** Shown where the partner doesn't know the phone in hand. */
const fixedQuote: Quote = {
  product_id: 1,
  product_info: '苹果 iPhone 12 Pro Max',
  price_type: 1,
  price: 8300,
}

export function useMobileyuyue() {
  const wt = useQuestions('手机回收常见问题')
  pointReport(
    'global_user,global_user_unique,global_new_user_unique,phone_browse,phone_browse_unique',
  )
  const { answer, hasFailed } = useFreshAnswer(async () => {
    // An unreadable model becomes an empty keyword, so the service is still asked.
    const keyword = await phoneModel().catch(() => '')
    const values = { ...who('username'), keyword, catId: 1, ...phoneValues() }
    const quote = await askPart<Quote>('ostravin/indexshow', values, { send: post })
    // A reply without a product's id counts as no quote, for the questions can't be opened without
    // one.
    return quote?.product_id ? quote : undefined
  })
  const mymobileinfo = computed(() => {
    // Until the request has failed the quote stays undefined, so the fixed one doesn't appear
    // while loading.
    if (answer.value || !hasFailed.value) return answer.value
    return { ...fixedQuote, product_img: picture('phones/1.png') }
  })

  function assess(): void {
    // A tap before any quote is there opens the questions for the fixed phone, product 1.
    const { product_id } = mymobileinfo.value ?? fixedQuote
    void open('/pages/mobileanswer/mobileanswer', { productId: String(product_id) })
  }

  return { mymobileinfo, wt, assess }
}
