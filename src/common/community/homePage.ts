import { shallowRef } from 'vue'
import { type Code, isOn, type UnreadList } from '@rules/codes'
import { visitorProof } from '@rules/signature'
import { ownAvatar } from '@/common/account/userInfo'
import { askList, askPart, askService } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { usePagedList } from '@/common/usePagedList'
import { onOtherUser, user } from '@/common/user'
import { signed, who } from '@/common/who'
import { settings } from '@/platform/settings'
import { later } from './feeds'
import { noteFollowing } from './following'
import { type PostAnswer, takePost } from './posts'

/** What somebody shows of themselves. Whatever they haven't set is empty. */
export interface PersonInfo {
  avatarurl: string
  /** 0: in review */
  avatarurl_status: Code
  nickname: string
  /** 1: it has passed its review */
  nickname_status: Code
  /** 1 male, 2 female */
  gender: Code
  /** such as "1990-05-20" */
  birthday: string
  age: Code
  constellation: string
  background: string
  /** coins ever earned */
  credittop: Code
  signature?: string
}

/** Something worth remembering of somebody's years with the service. */
export interface Milestone {
  /** a pickup, a medal, the time since joining, or a birthday */
  type: 'brand' | 'medal' | 'reg' | 'birthday'
  title: Code
  content: Code
  thumb: string
  /** its day */
  addtime: string
}

export interface HomePage {
  info: PersonInfo
  /** how many people they follow, are followed by and liked by */
  attention: Code
  fans: Code
  zans: Code
  /** how many posts and milestones there are, and the first of these */
  clubs: Code
  dynamics: Code
  dynamic: UnreadList<Milestone>
  /** whether the viewer follows them */
  isattention: unknown
}

/** Anybody's home page: their record, posts and milestones. `owner` is whose it is. */
export function useHomePage(owner: () => string, isOwn: boolean) {
  const record = shallowRef<HomePage>()
  const viewer = () => user.value?.username ?? ''

  const milestones = usePagedList(async (page) => {
    // who looks at their own page names no viewer at first
    const cusername = isOwn && page === 1 ? '' : viewer()
    const { ok, data } = await askService<HomePage>(
      'homepage/show',
      { ...signed('app'), ...later(page), cusername, username: owner() },
      { loading: isOwn ? '加载中' : undefined },
    )
    if (!ok) return undefined
    if (page === 1) {
      if (!data?.info) return undefined
      record.value = data
      noteFollowing(owner(), isOn(data.isattention))
      const { avatarurl, avatarurl_status } = data.info
      if (isOwn && Number(avatarurl_status)) ownAvatar.value = avatarurl
    }
    return readList(data?.dynamic)
  })

  const posts = usePagedList(async (page) => {
    const reader = isOwn
      ? who('auth')
      : { auth: visitorProof(owner(), settings.salt), fansname: viewer() }
    const values = { ...reader, username: owner(), status: 3, ...later(page) }
    return (await askList<PostAnswer>('club/mypublish', values))?.map(takePost)
  })

  /** The pictures of the first three medals that they have won. */
  const medals = shallowRef<string[]>([])
  if (isOwn) {
    onOtherUser(() => {
      record.value = undefined
      medals.value = []
    })
  }
  async function askMedals(): Promise<void> {
    const values = { ...signed(), username: owner() }
    const found = await askPart<{ medals?: UnreadList<Medal> }>('promotionmedal/list', values)
    if (!found) return
    const won = readList(found.medals).filter(({ level }) => Number(level) > 0)
    medals.value = won
      .slice(0, 3)
      .flatMap(({ level, levels }) => readList(levels)[Number(level) - 1]?.thumb1 ?? [])
  }

  return { record, milestones, posts, medals, askMedals }
}

interface Medal {
  /** the level that was reached; 0 when it wasn't won */
  level: Code
  levels: UnreadList<{ thumb1: string }>
}
