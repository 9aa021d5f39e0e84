import { reactive, ref, shallowRef, toRefs, watch } from 'vue'
import { type Code, type Flag, isOn } from '@rules/codes'
import { myShare, myTimeline, pointReport } from '@/common/api'
import { askPart, askService } from '@/common/askService'
import type { TeamRow } from '@/common/charity/teamRows'
import type { Team, Welfare } from '@/common/charity/teams'
import { checkText } from '@/common/checkText'
import { forbiddenText, valle } from '@/common/converter'
import { loadOnShow } from '@/common/loadOnShow'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { signed } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { addressBelow } from '@/platform/settings'

export interface TeamComment {
  itemid: string
  username: string
  passport: string
  content: string
  created: string
  /** whether the user likes it, and how many do */
  ispoint: Flag
  point: Code
}

export interface TeamPage extends Team, TeamRow {
  name: string
  thumb: string[]
  /** "0": a fan club */
  activity_type: Code
  introduction?: string
  introduce: string
  button_color: string
  record_color: string
  share: Code
  project?: {
    itemid: string
    project_id: string
    act_image: string
    title: string
    act_name: string
    weight: string
  }[]
  channel: string
  /** HTML */
  attention?: string
  zhengshu_template: Code
  comment?: TeamComment[]
}

export interface Helper {
  passport: string
  avatar: string
  weight: Code
}

export interface Ladder extends Omit<Welfare, 'project'> {
  consume_weight?: Code
  exchange_weight?: Code
  project?: { itemid: string; name: string; clothes_weight: Code }[]
}

export function useStarshow() {
  const { query } = usePage()
  const itemid = query.itemid ?? ''
  pointReport('ymd_group_browse,ymd_group_browse_unique')

  const comment = ref<TeamComment[]>([])
  const AssistList = shallowRef<Helper[]>([])
  const cooperateRewards = shallowRef<Ladder>({})
  const state = reactive({ content: '', tips: false })

  const {
    answer: main,
    hasFailed,
    load,
  } = useFreshAnswer(() =>
    askPart<TeamPage>(
      'promotionstar/show',
      { ...signed('username'), pid: itemid, version: 1 },
      { loading: '' },
    ),
  )
  watch(main, async (team) => {
    comment.value = team!.comment ?? []
    const values = { channel: team!.channel, orderbyweight: 1 }
    const found = await askPart<{ data?: Helper[] }>('promotionstar/star_user_list', {
      ...signed('username', 'app'),
      ...values,
    })
    if (found?.data?.length) AssistList.value = found.data
  })
  loadOnShow(
    () => askPart<Ladder>('promotionstar/welfare', { ...signed(), itemid, type: 'show' }),
    (found) => (cooperateRewards.value = found),
  )

  let timer: ReturnType<typeof setTimeout>
  function showTips(): void {
    clearTimeout(timer)
    Object.assign(state, { content: '', tips: true })
    timer = setTimeout(() => (state.tips = false), 3000)
  }

  const { isBusy, once } = useBusy()
  const post = once(async () => {
    if (!state.content.trim()) return showTips()
    if (!(await checkText(state.content))) return
    if (valle(state.content)) return tell(forbiddenText, { title: '提示', confirm: '我知道了' })
    const values = { pid: itemid, channel: main.value!.channel }
    const extra = `content=${encodeURIComponent(state.content)}`
    const { ok, message } = await askService(
      'promotionstar/comment',
      { ...signed('username'), ...values, extra },
      { loading: '' },
    )
    if (!ok) return
    state.content = ''
    if (message) await tell(message, { title: '提示' })
    await load()
  })

  const like = once(async (one: TeamComment) => {
    const request = { ...signed('username'), cid: one.itemid }
    const { ok } = await askService('promotionstar/point', request, { loading: '' })
    if (!ok) return
    one.point = Number(one.point) + (isOn(one.ispoint) ? -1 : 1)
    one.ispoint = !isOn(one.ispoint)
  })

  const remove = once(async (cid: string) => {
    const request = { ...signed('username'), cid }
    const { ok } = await askService('promotionstar/delcomment', request, { loading: '' })
    if (ok) await load()
  })

  /** A share that went out counts for the team. */
  async function share(target: string): Promise<void> {
    const title = `和我一起助力${main.value!.title}`
    const summary = main.value!.introduce
    const [image] = main.value!.thumb
    const path = `pagesstar/starshow/starshow?itemid=${itemid}`
    const isShared = await (target === 'chat'
      ? myShare(path, title, summary, image, 0, 1)
      : target === 'moments'
        ? myTimeline(addressBelow('downloadPage'), title, summary, image)
        : myShare('sinaweibo', title, summary, image))
    if (!isShared) return
    await askService('promotionstar/share', { ...signed(), itemid }, { refusal: false })
    await load()
  }

  return {
    ...toRefs(state),
    itemid,
    main,
    hasFailed,
    load,
    comment,
    AssistList,
    cooperateRewards,
    isBusy,
    post,
    like,
    remove,
    share,
  }
}
