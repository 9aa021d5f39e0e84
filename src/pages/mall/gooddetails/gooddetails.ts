/*
 * Gathers what the page of one group-buying offer shows and does. The offer, the groups that still
 * take people and a paged list of activities are asked for separately, and `itemid` from the
 * page's query goes along as `actid` in each of these requests. The offer's answer then feeds the
 * favourite mark, the option values and the text that is shared. A purchase runs from `choose`,
 * which sets `flag`, through `chosen` to `buy`, which opens the order page with an empty `cid`;
 * `join` hands over the id of an existing group instead.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { groupBuyNotOpen } from '@rules/answers'
import type { Code, UnreadList } from '@rules/codes'
import { askUserInfo } from '@/common/account/userInfo'
import { myShare } from '@/common/api'
import { askList, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { readFavourite, switchFavourite } from '@/common/mall/favourites'
import {
  type Activity,
  askActivities,
  groupValues,
  type Person,
  readOptions,
} from '@/common/mall/groupBuy'
import { post } from '@/common/request'
import { asUser, open, redirect } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { usePagedList } from '@/common/usePagedList'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { ask, tell } from '@/platform/dialogs'
import { isReturn, usePage } from '@/platform/page'
import { back, stack } from '@/platform/pages'

/**
 * `collage` is taken out of Activity and declared anew below, because its entries here carry just
 * a name and `paassport`.
 */
interface Details extends Omit<Activity, 'collage'> {
  albums?: UnreadList<string>
  /** the description, as HTML */
  content?: string
  /** the name of the only option, and its values, such as "红|蓝" */
  n1?: string
  v1?: string
  /** pieces in all */
  amount: Code
  is_fav?: Code
  /** who has just come together */
  collage?: UnreadList<Pick<Person, 'username'> & { paassport: string }>
}

/** A group that still takes people. */
export interface OpenGroup {
  id: Code
  /** who has started it */
  username: string
  remain_join_num: Code
  /** such as "2026-12-24 18:00:00" */
  c_end?: string
}

export function useGooddetails() {
  const { itemid, mall_id } = usePage().query

  const {
    answer: detaile,
    hasFailed,
    refusal,
    load,
  } = useFreshAnswer(async () => {
    // Noted before the request starts, so that the test after the await still tells how this load
    // began.
    const isQuiet = isReturn
    const values = { actid: itemid, ...who('username'), ...groupValues() }
    const { ok, data, message } = await askService<Details>('promotioncollage/show', values, {
      refusal: false,
      loading: '加载中',
    })
    if (ok) return data
    // On a return, a refusal opens no dialog. Otherwise the user reads the message first, and the
    // page is left just when it says that group buying is not open.
    if (message && !isQuiet) {
      await tell(message)
      if (message === groupBuyNotOpen) await back()
    }
    return undefined
  })
  const fav = ref<string | 0>(0)
  // Each new answer sets the mark again. The goods' id from the answer goes before the one in the
  // query, which serves while there is no answer.
  watch(detaile, (found) => (fav.value = readFavourite(found?.mall_id ?? mall_id, found?.is_fav)))

  const pronmes = shallowRef<OpenGroup[]>([])
  const loadGroups = loadOnShow(
    () => {
      const values = { actid: itemid, ...groupValues() }
      return askList<OpenGroup>('promotioncollage/collagelist', values, { byData: true })
    },
    (groups) => (pronmes.value = groups),
  )
  const textdata = usePagedList<Activity>((page) => askActivities(3, { actid: itemid, page }))
  // tells the user when the login has expired
  loadOnShow(
    () => askUserInfo({}, { send: post }),
    () => {},
  )

  /** the values of the only option, and the chosen one */
  const options = computed(() => readOptions(detaile.value?.v1))
  const chosen = ref<number[]>([])
  const flag = ref(false)

  /** Starts a group of the user's own. */
  async function buy(): Promise<void> {
    // `chosen` holds positions in `options`, and the first entry is the one that counts. An empty
    // `chosen` gives undefined here.
    const value = options.value[chosen.value[0]]
    if (options.value.length && !value) return tell('请选择规格')
    // Reached only with a valid choice or without options, so `flag` stays set while the user
    // still has to pick.
    flag.value = false
    // With `n1` "颜色" and the value "红" this becomes "颜色:红".
    const s1 = value ? `${detaile.value?.n1 ?? ''}:${value}` : '无规格'
    await open('/pages/ptorder/ptorder', { itemid, cid: '', s1 })
  }

  const { once } = useBusy()
  const switchFav = once(async () => {
    const goods = String(detaile.value?.mall_id ?? mall_id)
    fav.value = await switchFavourite(goods, fav.value)
  })

  async function end(): Promise<void> {
    await ask('活动太火爆了,该活动已结束', { title: '提示', cancel: '取消', confirm: '确定' })
    const channel = '/pages/tgbuy/tgbuy'
    // Reversed, the stack counts from the top, so the index is the number of pages to go back.
    // With the channel two pages below this one it is 2; when the channel is not in the stack it
    // is -1, and a redirect takes over.
    const above = stack.value.toReversed().findIndex(({ route }) => route === channel)
    await (above > 0 ? back(above) : redirect(channel))
  }

  function share(): void {
    // The defaults let sharing work before the offer has come: the title is then empty and the
    // goods' id comes from the query.
    const { title = '', thumb } = detaile.value ?? {}
    const { username = '' } = user.value ?? {}
    const goods = detaile.value?.mall_id ?? mall_id
    const page = `pagesbuy/gooddetails/gooddetails?itemid=${itemid}&inviter=${username}&mall_id=${goods}`
    void myShare(page, `快来和我一起拼${title}!`, '', thumb)
  }

  const join = (group: OpenGroup) =>
    asUser(() => open('/pages/goct/goct', { actid: itemid, cid: String(group.id) }))

  return {
    detaile,
    hasFailed,
    refusal,
    load,
    fav,
    switchFav: () => asUser(switchFav),
    pronmes,
    loadGroups,
    textdata,
    options,
    chosen,
    flag,
    choose: () => asUser(() => (flag.value = true)),
    buy: () => asUser(buy),
    end,
    share: () => asUser(share),
    join,
  }
}
