import { reactive, toRefs } from 'vue'
import { pointReport } from '@/common/api'
import { askPart } from '@/common/askService'
import { askQuestions, type Question } from '@/common/help/questions'
import { loadOnShow } from '@/common/loadOnShow'
import { post } from '@/common/request'
import { open } from '@/common/routes'
import { phoneValues } from '@/common/trade/phones'
import { user } from '@/common/user'
import { phoneModel } from '@/platform/device'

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
  product_img: 'phones/1.png',
  product_info: '苹果 iPhone 12 Pro Max',
  price_type: 1,
  price: 8300,
}

export function useMobileyuyue() {
  const state = reactive({
    mymobileinfo: undefined as Quote | undefined,
    /** the questions that people ask */
    wt: [] as Question[],
  })

  pointReport(
    'global_user,global_user_unique,global_new_user_unique,phone_browse,phone_browse_unique',
  )
  void askQuestions({ catname: '手机回收常见问题' }, { refusal: false }).then((found) => {
    state.wt = found ?? []
  })

  loadOnShow(
    async () => {
      const keyword = await phoneModel().catch(() => '')
      const phone = { username: user.value?.username ?? '', keyword, catId: 1 }
      const values = { ...phone, ...phoneValues() }
      return askPart<Quote>('ostravin/indexshow', values, { send: post })
    },
    (quote) => (state.mymobileinfo = quote.product_id ? quote : undefined),
  )

  function assess(): void {
    const { product_id } = state.mymobileinfo ?? fixedQuote
    void open('/pages/mobileanswer/mobileanswer', { productId: String(product_id) })
  }

  return { ...toRefs(state), fixedQuote, assess }
}
