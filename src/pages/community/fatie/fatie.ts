/*
 * Runs the form for a community post: it loads the topics and, under the prize topic, the user's
 * prizes, then checks and publishes the text, pictures and topic. `choose` sets the topic and asks
 * for the prizes again, while `textsave` reads the same shared state and takes the draw from the
 * prize that is shown. A published post is announced to other pages only if this page was opened
 * with `come` in its query.
 */
import { computed, reactive, ref, shallowRef, toRefs } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { pointReport } from '@/common/api'
import { askList, askService } from '@/common/askService'
import { officialCategory } from '@/common/community/posts'
import type { Topic } from '@/common/community/topics'
import { findPosts } from '@/common/community/written'
import { loadOnShow } from '@/common/loadOnShow'
import { post as sendForm } from '@/common/request'
import { asUser } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { refusedPost, usePublish } from '@/common/usePublish'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { usePage } from '@/platform/page'

declare module '@/platform/events' {
  interface AppEvents {
    /** a post was published from the community, which shows the newest ones now */
    quanziIndex: undefined
  }
}

/** Something that the user has won and can show. */
export interface Prize {
  /** the draw that it was won in */
  actid: Code
  mall_title: string
  mall_thumb: string
}

interface NewPost {
  content: string
  /** the addresses of its pictures, with "|" between them */
  thumb: string
  gid: Code
  /** the topic's */
  title: string
  /** the draw in which the prize was won that it shows */
  prize: Code
}

/** the topic of a post that was begun without one, and that of won prizes */
const defaultTopic = 304
const prizeTopic = 477

export function useFatie() {
  const { query } = usePage()
  const canChange = Boolean(query.come)
  const state = reactive({
    content: '',
    /** the addresses of the pictures */
    thumb: [] as string[],
    /** the topic */
    gid: (query.gid ?? '') as Code,
    exscale: (query.gid && query.exscale) || '',
    /** the draw of the chosen prize */
    actid: (query.actid ?? '') as Code,
  })
  const topics = shallowRef<Topic[]>([])
  const prizeList = shallowRef<Prize[]>([])
  const isUploading = ref(false)
  const { isBusy, once } = useBusy()

  const showsPrize = computed(() => isCode(state.gid, prizeTopic))
  // Falls back to the first prize when `actid` matches none: with draws 8 and 9 in the list and an
  // `actid` of 7, draw 8 is shown. Under another topic there is no prize, though `actid` keeps its
  // value. Both sides are compared as strings because the query gives text where the list may hold
  // numbers.
  const prize = computed(() => {
    const chosen = prizeList.value.find(({ actid }) => String(actid) === String(state.actid))
    return showsPrize.value ? (chosen ?? prizeList.value[0]) : undefined
  })

  const loadTopics = loadOnShow(
    async () => (topics.value.length ? null : askList<Topic>('club/list')),
    (list) => {
      topics.value = list.filter(({ catid }) => !isCode(catid, officialCategory))
      const start = topics.value.find(
        ({ gid }) => String(gid) === String(state.gid || defaultTopic),
      )
      // A filled `exscale` means that a topic is already set, by the query or by a choice made
      // while the list was loading, and it must not be overwritten.
      if (!state.exscale && start) choose(start)
    },
  )
  const loadPrizes = loadOnShow(
    async () => {
      if (!showsPrize.value || !user.value) return undefined
      return askList<Prize>('promotionhighworth/prizelist', signed('username', 'app'))
    },
    (list) => (prizeList.value = list),
    () => (prizeList.value = []),
  )

  function choose({ gid, title }: Topic): void {
    // The state changes first, since `loadPrizes` asks the service only if the new `gid` is that
    // of the prize topic.
    Object.assign(state, { gid, exscale: title })
    void loadPrizes()
  }

  const { check, publish, leave } = usePublish<NewPost>({
    send({ gid, title, content, thumb, prize: promotion_id }, options) {
      const { username, auth, appkey } = who('username', 'auth', 'appkey')
      // An empty `promotion_id` makes `shown` empty too, and spreading that adds no fields, so a
      // post without a prize carries neither `promotion_id` nor `promotion_type`.
      const shown = promotion_id && { promotion_id, promotion_type: 'highworth' }
      const values = { gid, username, title, content, thumb, auth, ...shown, appkey, version: '2' }
      return askService('club/add', values, { ...options, send: sendForm })
    },
    look: ({ title }) => findPosts(title),
  })

  /** Publishes the post. */
  const textsave = once(async () => {
    if (isUploading.value) return tell('图片还在上传，请稍等一下')
    // A topic list that did not load earlier gets another try here. Its handler ends in `choose`,
    // which fills `exscale`, so the state must be read after this wait and not before.
    if (!state.exscale) await loadTopics()
    const { content, thumb, gid, exscale } = state
    if (!exscale) return tell('话题没有加载成功，请再试一次')
    // Text is checked if there is any. Pictures alone go out without that check, and a post with
    // neither is turned away.
    if (content.replaceAll(' ', '')) {
      if (!(await check({ content, gid }, refusedPost))) return
    } else if (!thumb.length) {
      return tell('请填写完整信息！')
    }
    // The draw is that of the shown prize, else the one in the query, else none. It reads
    // `query.actid` and not `state.actid`: after draw 9 was tapped and the topic changed, a page
    // opened with `actid` 7 sends 7, and one opened without it sends nothing.
    const message = await publish({
      content,
      thumb: thumb.join('|'),
      gid,
      title: exscale,
      prize: prize.value?.actid ?? query.actid ?? '',
    })
    if (!message) return
    if (canChange) emit('quanziIndex', undefined)
    pointReport('sq_add_article_click,sq_add_article_click_unique')
    await leave(message)
  })

  return {
    ...toRefs(state),
    canChange,
    topics,
    prizeList,
    prize,
    isUploading,
    isBusy,
    choose,
    textsave: () => asUser(textsave),
    uploadSucesss: ({ imgList }: { imgList: string[] }) => (state.thumb = imgList),
    uploadError: () => tell('图片上传失败'),
    imgDetection: (reason: string) => tell(reason),
  }
}
