import { computed, nextTick, ref, shallowRef } from 'vue'
import { isCode } from '@rules/codes'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { asUser, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { phoneValues } from '@/common/trade/phones'
import { useConditions } from '@/common/trade/useConditions'
import { listen } from '@/platform/events'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

interface PartnerQuestion {
  attrName: string
  /** 1: one option alone */
  attrType: string | number
  valueList: { id: string | number; value: string }[]
}

interface Product {
  originalImg?: string
  goodsName: string
}

interface Phone {
  product?: Product
  options?: PartnerQuestion[]
}

/** The condition of a phone, as the partner asks for it. */
export function useMobileanswer() {
  const { query, isShown } = usePage()
  const { productId = '' } = query

  const product = shallowRef<Product>()
  const hasFailed = ref(false)
  const conditions = useConditions()
  const isReady = computed(() => conditions.isComplete.value)

  const load = loadOnShow(
    async () => {
      if (product.value) return undefined
      const phone = { productId, ...phoneValues() }
      hasFailed.value = false
      const found = await askPart<Phone>('ostravin/show', phone, {
        loading: '加载中',
        refusal: {},
      })
      hasFailed.value = !found?.product
      return found
    },
    (answer) => {
      product.value = answer.product
      conditions.start(
        (answer.options ?? []).map(({ attrName, attrType, valueList }) => ({
          name: attrName,
          isMultiple: !isCode(attrType, 1),
          options: valueList.map(({ id, value }) => ({ id, name: value })),
        })),
      )
    },
  )

  // of several questionnaires in the stack only the one that comes up is meant
  listen('remobile', async ({ index }) => {
    if (!isShown.value) return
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
      globalState.phonekey = conditions.answers.value
      void open('/pages/mobileinquiry/mobileinquiry', { productId })
    })
  }

  return { product, conditions, isReady, hasFailed, load, inquire }
}
