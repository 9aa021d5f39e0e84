import { computed, reactive, ref, toRefs, watch } from 'vue'
import { type Code, type Flag, isOn, type UnreadList } from '@rules/codes'
import { luxuryOrderName } from '@rules/luxury'
import type { Values } from '@rules/signature'
import { askList, askService, showRefusal } from '@/common/askService'
import { pickPictures, uploadPicture } from '@/common/pictures'
import { readList } from '@/common/readAnswer'
import { post } from '@/common/request'
import { asUser, open } from '@/common/routes'
import { globalState } from '@/common/state'
import { isCancelled, type LuxuryOrder } from '@/common/trade/luxury'
import { useAnswer } from '@/common/useAnswer'
import { useBusy } from '@/common/useBusy'
import { type Entry, toEntry, useWish } from '@/common/useWish'
import { signed, who } from '@/common/who'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** A view of the thing that the appraisal wants to see. */
interface View {
  partName: string
  /** a sample photo */
  icon: string
  required: Flag
  /** the user's own, as the service keeps it, and whether one is on its way */
  icon_new?: string
  isComing?: boolean
}

async function sendOrder(values: Values) {
  const { data, ...reply } = await askService<{ order_id: Code }>('luxury/make_order', values, {
    send: post,
    loading: '正在提交',
    refusal: false,
  })
  return { ...reply, data: { id: data?.order_id } }
}

/** The user's orders that may be this one. */
async function findSent({ brand_name }: Values): Promise<Entry[] | undefined> {
  const request = { page: 1, ...who('username'), status: '0' }
  const orders = await askList<LuxuryOrder>('luxury/order_list', request)
  return orders
    ?.filter((order) => order.brand_name === brand_name)
    .map((order) => toEntry(order.id, isCancelled(order)))
}

/** Asks for a first quote by photos. */
export function useLuxuryGoodsYuyue() {
  const { name: category_id = '', name_li = '', name_li_id = '' } = usePage().query
  const channel = globalState.channelId

  const state = reactive({
    note: '',
    /** whether the agreement is ticked */
    xy: true,
  })
  const { answer, ...asked } = useAnswer<UnreadList<View>>(() =>
    askService('luxury/picture_spec', { merchant_id: 1, category_id }, { refusal: false }),
  )
  /** the views with the photos, which go with the user and with the order */
  const picture_spec = ref<View[]>([])
  const clear = () => (picture_spec.value = readList(answer.value).map((view) => ({ ...view })))
  watch(answer, clear)

  /** Photos that are needed or on their way keep the button closed, and one is the least. */
  const isComplete = computed(() => {
    const views = picture_spec.value
    const isOpen = ({ required, icon_new, isComing }: View) =>
      isComing || (isOn(required) && !icon_new)
    return views.some(({ icon_new }) => icon_new) && !views.some(isOpen)
  })

  const { once } = useBusy()
  const upload = once(async (view: View) => {
    // of two photos of one view the earlier might arrive last
    if (view.isComing) return
    const [photo] = await pickPictures(1)
    if (photo) void savethumb(view, photo)
  })

  /** A photo that doesn't arrive leaves the one before it. */
  async function savethumb(view: View, photo: Blob): Promise<void> {
    view.isComing = true
    const address = await uploadPicture(photo)
    view.isComing = false
    if (address) view.icon_new = address
    else showToast('照片没有传上去，请再试一次')
  }

  const { isBusy, once: onlyOnce } = useBusy()
  const show = (id: string) => open('/pages/luxuryGoodsOrdershow/luxuryGoodsOrdershow', { id })
  const { fulfil, follow } = useWish({
    send: sendOrder,
    look: findSent,
    describe: ({ brand_name, category_name }) => `鉴定（${brand_name}${category_name}）`,
    done: '提交',
    more: {
      another: '再约一单',
      show,
    },
  })
  /** Sends the order for an appraisal. */
  const tj = onlyOnce(async () => {
    if (!state.xy) return showToast('请阅读并勾选青鹭鸟奢侈品回收协议')
    const pictures = picture_spec.value.map(({ partName: picName, icon_new: picUrl = '' }) => ({
      picName,
      picUrl,
    }))
    const outcome = await fulfil({
      ...signed('username'),
      version: 2,
      merchant_id: 1,
      channel,
      category_id,
      category_name: luxuryOrderName(category_id),
      brand_id: name_li_id,
      brand_name: name_li,
      remark: state.note,
      pictures: JSON.stringify(pictures),
    })
    if (!outcome) return
    if ('refusal' in outcome) {
      return void showRefusal(outcome.refusal, { cancel: '取消' })
    }
    state.note = ''
    clear()
    await follow(() => show(outcome.id), '提交成功，可在奢侈品回收的订单中查看')
  })

  return {
    ...toRefs(state),
    ...asked,
    picture_spec,
    brand: name_li,
    isComplete,
    isBusy,
    // whoever comes by a link logs in before the work, not after it
    upload: (view: View) => asUser(() => upload(view)),
    tj,
  }
}
