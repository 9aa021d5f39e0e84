/*
 * Drives the page of one group that buys together. The loaded group decides what `join` does:
 * members share a link, others log in and get the choice of options by way of `flag`, from which
 * `buy` goes on to the order page. Two flags tell what has ended; events and a refusal raise them,
 * and a group that loads lowers them again.
 */
import { computed, ref, watch } from 'vue'
import { type Code, isOn, type UnreadList } from '@rules/codes'
import { myShare } from '@/common/api'
import { askService } from '@/common/askService'
import {
  type Activity,
  askActivities,
  groupValues,
  type Person,
  readOptions,
} from '@/common/mall/groupBuy'
import { readObject } from '@/common/readAnswer'
import { asUser, open } from '@/common/routes'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { usePagedList } from '@/common/usePagedList'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { listen } from '@/platform/events'
import { usePage } from '@/platform/page'

/** People who buy together. */
interface Group {
  cid: Code
  act: Activity & { n1?: string; v1?: string; remain?: Code }
  collage: UnreadList<Person & { is_master?: Code }>
  /** 1: the user is one of them, and has bought what `buyer_note` says */
  is_join: Code
  buyer_note?: string
  remain_join_num: Code
  /** such as "2026-12-24 18:00:00" */
  c_end?: string
}

export function useGoct() {
  const { actid = '', cid } = usePage().query

  /** what has ended: the whole activity, or this group alone */
  const isActivityOver = ref(false)
  const isGroupOver = ref(false)
  listen('ptlist', () => (isGroupOver.value = true))
  listen('ktlist', () => (isActivityOver.value = true))

  const {
    answer: detaile,
    hasFailed,
    load,
  } = useFreshAnswer(async () => {
    const { ok, data, isLost } = await askService<Group>(
      'promotioncollage/userlist',
      { cid, ...who('username'), ...groupValues() },
      { refusal: { title: '提示' }, loading: '加载中' },
    )
    // An answer without an activity counts as none, since the options, `buy` and `share` all read
    // `act`.
    if (ok) return readObject(data?.act) ? data : undefined
    // nothing has ended just since no answer came
    if (isLost) return undefined
    // A refusal that did arrive is taken as the end of the whole activity, not of this group
    // alone.
    isActivityOver.value = true
    return null
  })
  watch(detaile, (group) => {
    // Without a group the flags stay, or the one raised by a refusal could be undone at once.
    if (group) isActivityOver.value = isGroupOver.value = false
  })

  const alllistes = usePagedList<Activity>((page) => askActivities(3, { actid, page }))

  const isMember = computed(() => isOn(detaile.value?.is_join))
  const options = computed(() => readOptions(detaile.value?.act.v1))
  const chosen = ref<number[]>([])
  const flag = ref(false)

  /** Joins the group. */
  async function buy(): Promise<void> {
    // Needs a loaded group, as `share` does; without one this throws.
    const { act, cid: group } = detaile.value!
    // Only the first place counts. Before a choice `chosen` is empty and `value` undefined, which
    // ends the purchase below if there are options, and means "无规格" if there are none.
    const value = options.value[chosen.value[0]]
    if (options.value.length && !value) return tell('请选择规格')
    flag.value = false
    const s1 = value ? `${act.n1 ?? ''}:${value}` : '无规格'
    await open('/pages/ptorder/ptorder', { itemid: String(act.id), cid: String(group), s1 })
  }

  function share(): void {
    const { act } = detaile.value!
    const { username = '' } = user.value ?? {}
    const page = `pagesbuy/goct/goct?cid=${cid}&username=${username}&actid=${act.id}`
    void myShare(page, '我正在参与拼团，邀请你一起来拼~', '', act.thumb)
  }

  /** A member invites others; anybody else joins, after a login. */
  const join = () => (isMember.value ? share() : asUser(() => (flag.value = true)))

  return {
    detaile,
    isActivityOver,
    isGroupOver,
    hasFailed,
    load,
    alllistes,
    isMember,
    options,
    chosen,
    flag,
    buy,
    join,
  }
}
