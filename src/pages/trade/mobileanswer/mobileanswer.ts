/*
 * Loads the questions about one phone's condition and carries the finished answers to the price
 * page. The reply's questions are reshaped for the shared conditions logic, which keeps the
 * answers. Those leave through global state, not through the route, which carries just the
 * product's id. Two events let other pages reopen a question here or send this page back.
 */
import { computed, nextTick, watch } from 'vue'
import { isCode, type UnreadList } from '@rules/codes'
import { askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { asUser, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { phoneValues } from '@/common/trade/phones'
import { useConditions } from '@/common/trade/useConditions'
import { useAnswer } from '@/common/useAnswer'
import { listen } from '@/platform/events'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

interface PartnerQuestion {
  attrName: string
  /** 1: one option alone */
  attrType: string | number
  valueList: UnreadList<{ id: string | number; value: string }>
}

interface Product {
  originalImg?: string
  goodsName: string
}

interface Phone {
  product?: Product
  options?: UnreadList<PartnerQuestion>
}

/** The condition of a phone, as the partner asks for it. */
export function useMobileanswer() {
  const { query, isShown } = usePage()
  const { productId = '' } = query

  const { answer, ...asked } = useAnswer<Phone>(() =>
    askService(
      'ostravin/show',
      { productId, ...phoneValues() },
      { loading: '加载中', refusal: false },
    ),
  )
  const product = computed(() => answer.value?.product)
  const conditions = useConditions()
  const isReady = computed(() => conditions.isComplete.value)
  watch(answer, (phone) => {
    // what was answered stays when the questions come again
    if (!phone || conditions.questions.value.length) return
    // The type 1 gives a question with one option; every other type lets several be chosen.
    conditions.start(
      readList(phone.options).map(({ attrName, attrType, valueList }) => ({
        name: attrName,
        isMultiple: !isCode(attrType, 1),
        options: readList(valueList).map(({ id, value }) => ({ id, name: value })),
      })),
    )
  })

  // of several questionnaires in the stack only the one that comes up is meant
  listen('remobile', async ({ index }) => {
    if (!isShown.value) return
    // Vue doesn't report a ref that is set to the value it already has. Emptying it and waiting a
    // tick makes a second request for the same question, say 2 after 2, count as a change.
    conditions.reopened.value = undefined
    await nextTick()
    conditions.reopened.value = Number(index)
  })
  listen('mobileindex', () => {
    if (isShown.value) void back()
  })

  /** Takes the answers along to the partner's price. */
  function inquire(): void {
    asUser(() => {
      if (!isReady.value) return
      // This must come before the opening: the price page reads the answers once, while it is set
      // up.
      globalState.phonekey = conditions.answers.value
      void open('/pages/mobileinquiry/mobileinquiry', { productId })
    })
  }

  return { ...asked, product, conditions, isReady, inquire }
}
