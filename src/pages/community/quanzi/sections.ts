import type { Code, UnreadList } from '@rules/codes'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { shownName } from '@/common/shownName'

/** A card at the head of the community, with the first things behind it. */
export interface Section {
  title: string
  facts: string
  open: () => void
  rows: SectionRow[]
}

interface SectionRow {
  picture?: string
  title: string
  /** a topic, which has a mark of its own */
  isTopic?: true
  /** a name too long for its line runs through it */
  isLong?: boolean
  more: string
  open: () => void
}

/** What the service tells of the four. */
export interface SectionAnswers {
  star?: {
    title: string
    join_num: Code
    count: Code
    list: UnreadList<{ itemid: Code; thumb: string; title: string; count: Code; weight: Code }>
  }
  arrange?: TopicCard
  official?: TopicCard
  topic?: {
    title: string
    join_num: Code
    count: Code
    list: UnreadList<{ itemid: Code; thumb: string; title: string; count: Code }>
  }
}

interface TopicCard {
  title: string
  topic_id: Code
  join_num: Code
  clock_in_num: Code
  list: UnreadList<{
    itemid: Code
    thumb?: string
    introduce?: string
    passport?: string
    title?: string
  }>
}

/** `openPost` opens one of the posts that stand on the cards. */
export function readSections(
  { star, arrange, official, topic }: SectionAnswers,
  openPost: (itemid: Code) => void,
): Section[] {
  const goTopic = (itemid: Code) => void open('/pages/topic/topic', { itemid: String(itemid) })
  const ofTopic = (card: TopicCard, isOfficial: boolean): Section => ({
    title: card.title,
    facts: `${card.join_num}人参与 ${card.clock_in_num}条打卡`,
    open: () => goTopic(card.topic_id),
    rows: readList(card.list).map(({ itemid, thumb, title = '', introduce, passport }) => ({
      picture: thumb,
      title: isOfficial ? title : introduce || '【图片动态】',
      more: isOfficial ? '' : shownName(passport),
      open: () => openPost(itemid),
    })),
  })

  const sections: (Section | undefined)[] = [
    star && {
      title: star.title,
      facts: `${star.join_num}人参与 ${star.count}个校企明星团队`,
      open: () => void open('/pages/star/star', { tab: '2' }),
      rows: readList(star.list).map(({ itemid, thumb, title, count, weight }) => ({
        picture: thumb,
        title: `${title} x 青鹭鸟回收`,
        isLong: `${title} x 青鹭鸟回收`.length > 17,
        more: `${count}人互动 ${weight}KG`,
        open: () => void open('/pages/starshow/starshow', { itemid: String(itemid) }),
      })),
    },
    arrange && ofTopic(arrange, false),
    official && ofTopic(official, true),
    topic && {
      title: topic.title,
      facts: `${topic.count}个话题 ${topic.join_num}人参与`,
      open: () => void open('/pages/hottopic/hottopic'),
      rows: readList(topic.list).map(({ itemid, thumb, title, count }) => ({
        picture: thumb,
        title,
        isTopic: true,
        more: `${count}人互动`,
        open: () => goTopic(itemid),
      })),
    },
  ]
  // a part without content comes as an empty list
  return sections.filter((section): section is Section => Boolean(section?.title))
}
