/*
 * Runs the page of one team: its data, helpers and rewards, and its comments with posting,
 * deleting, likes and shares. The team's answer in main is the source; a watcher copies its
 * comments into comment, laying over them the hearts switched here. Changes to comments are
 * compared with a freshly loaded team when an answer may be lost. Posting and deleting share one
 * busy state, while likes have one per comment.
 */
import { reactive, shallowRef, toRefs, watch } from 'vue'
import { type Code, type Flag, isOn, type UnreadList } from '@rules/codes'
import { myShare, myTimeline, pointReport } from '@/common/api'
import { askPart, askService, type Options, sayLost } from '@/common/askService'
import type { TeamRow } from '@/common/charity/teamRows'
import type { Team, Welfare } from '@/common/charity/teams'
import { forbiddenText, valle } from '@/common/converter'
import { loadOnShow } from '@/common/loadOnShow'
import { renewNumbers } from '@/common/openWishes'
import { readList } from '@/common/readAnswer'
import { keepSwitched, readSwitch } from '@/common/switches'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { usePublish } from '@/common/usePublish'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { addressBelow } from '@/platform/settings'
import { settleWish } from '@/platform/wishes'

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

interface TeamPage extends Team, TeamRow {
  name: string
  thumb: UnreadList<string>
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
  comment?: UnreadList<TeamComment>
}

export interface Helper {
  passport: string
  avatar: string
  weight: Code
}

/**
 * Replaces the project field of Welfare with a list of its own shape, hence the Omit.
 */
export interface Ladder extends Omit<Welfare, 'project'> {
  consume_weight?: Code
  exchange_weight?: Code
  project?: UnreadList<{ itemid: string; name: string; clothes_weight: Code }>
}

export function useStarshow() {
  const { query } = usePage()
  const itemid = query.itemid ?? ''
  pointReport('ymd_group_browse,ymd_group_browse_unique')

  // Loading the page and looking for a lost comment ask the same question with different options.
  // The result can be undefined, so both have to reckon with that.
  const askTeam = (options: Options) =>
    askPart<TeamPage>(
      'promotionstar/show',
      { ...signed('username'), pid: itemid, version: 1 },
      options,
    )

  const comment = shallowRef<TeamComment[]>([])
  const AssistList = shallowRef<Helper[]>([])
  const cooperateRewards = shallowRef<Ladder>()
  const state = reactive({ content: '', tips: false })

  const { answer: main, hasFailed, refusal, load } = useFreshAnswer(() => askTeam({ loading: '' }))
  watch(main, async (team) => {
    // The service's comments may lag behind a heart that was just turned. What turn kept under the
    // same name goes over them; without such an entry the empty default changes nothing.
    comment.value = readList(team?.comment).map((one) => ({
      ...one,
      ...readSwitch(`heart ${one.itemid}`, {}),
    }))
    // Comments are already set here, so without a team they are emptied, while the helpers stay.
    if (!team) return
    const values = { channel: team.channel, orderbyweight: 1 }
    const found = await askPart<{ data?: UnreadList<Helper> }>('promotionstar/star_user_list', {
      ...signed('username', 'app'),
      ...values,
    })
    const helpers = readList(found?.data)
    // An empty or failed answer leaves the helpers already shown.
    if (helpers.length) AssistList.value = helpers
  })
  loadOnShow(
    () => askPart<Ladder>('promotionstar/welfare', { ...signed(), itemid, type: 'show' }),
    (found) => (cooperateRewards.value = found),
  )

  let timer: ReturnType<typeof setTimeout>
  function showTips(): void {
    // Without this an earlier timer would end a newer hint too soon: shown at 0 and again at 2
    // seconds, it would go at 3 instead of 5.
    clearTimeout(timer)
    // The text consisted of blanks at best, so clearing it loses nothing and leaves room for the
    // hint.
    Object.assign(state, { content: '', tips: true })
    timer = setTimeout(() => (state.tips = false), 3000)
  }

  const options = { loading: '', anywhere: true } as const
  const { check, refuse, publish, follow } = usePublish<{ content: string; channel: string }>({
    name: itemid,
    loading: '',
    send({ content, channel }, quietly) {
      // The text is encoded because extra has the form of a query, where a & or = in a message
      // would otherwise split it.
      const extra = `content=${encodeURIComponent(content)}`
      const request = { ...signed('username'), pid: itemid, channel, extra }
      return askService<object>('promotionstar/comment', request, quietly)
    },
    // Lists the user's own comments, by which a message whose answer got lost can be recognised.
    // An unreadable team gives undefined, which differs from an empty list: the latter says that
    // no message of theirs is there.
    async look() {
      const team = await askTeam({})
      const own = ({ username }: TeamComment) => username === user.value?.username
      const comments = team && readList(team.comment).filter(own)
      return comments?.map((one) => ({ itemid: one.itemid, text: one.content }))
    },
  })
  const { isBusy, once } = useBusy()
  // Needs a loaded team, as it takes the channel from main. The tests run from the cheapest on:
  // blank text just shows the hint, then check, then the forbidden words. The team is reloaded
  // after publishing, whether or not a message came back.
  const post = once(async () => {
    const { content } = state
    const { channel } = main.value!
    if (!content.trim()) return showTips()
    if (!(await check({ content }))) return
    if (valle(content)) return refuse({ message: forbiddenText })
    const message = await publish({ content, channel })
    if (message) {
      // The field stays open to typing during the wait, so it is cleared only if it still holds
      // what was sent. Without a message the text stays for another try.
      if (state.content === content) state.content = ''
      await follow(() => tell(message), message)
    }
    await load()
  })

  /** A comment as the service has it by now: a lost answer may have done what was asked for. */
  const findComment = (cid: string) =>
    readList(main.value?.comment).find((one) => one.itemid === cid)

  /** The hearts, of which each waits for its own answer alone. */
  const hearts: Record<string, ReturnType<typeof useBusy>> = {}
  // The busy state is made at the first tap and reused for that comment, so a second tap on the
  // same heart meets the first one, while other hearts stay free.
  const like = (one: TeamComment) => (hearts[one.itemid] ??= useBusy()).once(() => turn(one))()

  async function turn({ itemid: cid, ispoint, point }: TeamComment): Promise<void> {
    const request = { ...signed('username'), cid }
    const reply = await askService('promotionstar/point', request, options)
    // Without a proper answer the heart may have turned or not, so the team decides.
    if (!reply.ok) {
      // the team tells how the heart stands by now
      const before = main.value
      await load()
      // A changed main means that a new answer really came. Just then is it known how the heart
      // stands, and the open wish can be settled.
      if (main.value !== before) settleWish(reply.wish)
      const stands = findComment(cid)
      // Compares the heart with how it stood before the tap. If it was off and is now on, the
      // request did its work and nothing is said. If it is still off, or the comment is gone, the
      // loss is reported.
      if (!stands || isOn(stands.ispoint) === isOn(ispoint)) sayLost(reply)
      return
    }
    // Worked out here instead of reloading the team: a heart that was off with point '4' becomes
    // on with 5, and one that was on with '4' becomes off with 3.
    const now = { ispoint: !isOn(ispoint), point: Number(point) + (isOn(ispoint) ? -1 : 1) }
    keepSwitched(`heart ${cid}`, now)
    // Makes a new array, since comment is a shallowRef and would not notice a change inside the
    // old one.
    comment.value = comment.value.map((one) => (one.itemid === cid ? { ...one, ...now } : one))
  }

  const remove = once(async (cid: string) => {
    renewNumbers('text')
    const request = { ...signed('username'), cid }
    const reply = await askService('promotionstar/delcomment', request, options)
    // The reloaded list decides, not the reply: if the comment is gone, a lost answer needs no
    // word, and if it is still there, the reply is reported.
    await load()
    if (findComment(cid)) sayLost(reply)
  })

  /** A share that went out counts for the team. */
  async function share(target: string): Promise<void> {
    const title = `和我一起助力${main.value!.title}`
    const summary = main.value!.introduce
    // The first picture goes along with the share; a team without pictures leaves it undefined.
    const [image] = readList(main.value!.thumb)
    const path = `pagesstar/starshow/starshow?itemid=${itemid}`
    // The target picks the way: chat shares the path of this page, moments links to the download
    // page, and other values go to Weibo. Like posting, this needs a loaded team.
    const isShared = await (target === 'chat'
      ? myShare(path, title, summary, image, 0, 1)
      : target === 'moments'
        ? myTimeline(addressBelow('downloadPage'), title, summary, image)
        : myShare('sinaweibo', title, summary, image))
    // A share that did not go out is not reported, so it does not count for the team.
    if (!isShared) return
    await askService('promotionstar/share', { ...signed(), itemid }, { refusal: false })
    // Brings in the team's numbers as they stand after the share.
    await load()
  }

  return {
    ...toRefs(state),
    itemid,
    main,
    hasFailed,
    refusal,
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
