import { computed, reactive, toRefs } from 'vue'
import { luxuryOrderName } from '@rules/luxury'
import { askList, askService } from '@/common/askService'
import { pickPictures, uploadPicture } from '@/common/pictures'
import { post } from '@/common/request'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { ask, showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** A view of the thing that the appraisal wants to see. */
interface View {
  partName: string
  /** a sample photo */
  icon: string
  required: boolean
  /** the user's own, as the service keeps it, and whether one is on its way */
  icon_new?: string
  isComing?: boolean
}

/** Asks for a first quote by photos. */
export function useLuxuryGoodsYuyue() {
  const { name: category_id = '', name_li = '', name_li_id = '' } = usePage().query
  const channel = globalState.channelId

  const state = reactive({
    picture_spec: [] as View[],
    hasFailed: false,
    note: '',
    /** whether the agreement is ticked */
    xy: true,
  })
  void get_picture_spec()

  /** Photos that are needed or on their way keep the button closed, and one is the least. */
  const isComplete = computed(() => {
    const views = state.picture_spec
    const isOpen = ({ required, icon_new, isComing }: View) => isComing || (required && !icon_new)
    return views.some(({ icon_new }) => icon_new) && !views.some(isOpen)
  })

  async function get_picture_spec(): Promise<void> {
    const request = { merchant_id: 1, category_id }
    const views = await askList<View>('luxury/picture_spec', request)
    if (views) state.picture_spec = views
    state.hasFailed = !state.picture_spec.length
  }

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
  /** Sends the order for an appraisal. */
  const tj = onlyOnce(async () => {
    if (!state.xy) return showToast('请阅读并勾选青鹭鸟奢侈品回收协议')
    const pictures = state.picture_spec.map(({ partName: picName, icon_new: picUrl = '' }) => ({
      picName,
      picUrl,
    }))
    const order = {
      ...signed(),
      version: 2,
      merchant_id: 1,
      username: user.value?.username ?? '',
      channel,
      category_id,
      category_name: luxuryOrderName(category_id),
      brand_id: name_li_id,
      brand_name: name_li,
      remark: state.note,
      pictures: JSON.stringify(pictures),
    }
    const options = { send: post, loading: '正在提交', refusal: false } as const
    const reply = await askService<{ order_id: string | number }>(
      'luxury/make_order',
      order,
      options,
    )
    if (!reply.ok) return void (reply.message && ask(reply.message))
    void open('/pages/luxuryGoodsOrdershow/luxuryGoodsOrdershow', {
      id: String(reply.data?.order_id ?? ''),
    })
    state.note = ''
    for (const view of state.picture_spec) view.icon_new = ''
    await get_picture_spec()
  })

  return { ...toRefs(state), brand: name_li, isComplete, isBusy, get_picture_spec, upload, tj }
}
