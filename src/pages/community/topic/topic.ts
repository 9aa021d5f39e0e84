/*
 * Loads a topic and the posts under it, and leads to the form for a new post in it. Topic and
 * posts are asked for separately by the same `gid`, so one can fail while the other shows.
 */
import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { useFeed } from '@/common/community/feeds'
import { officialCategory } from '@/common/community/posts'
import type { Topic } from '@/common/community/topics'
import { asUser, open } from '@/common/routes'
import { useAnswer } from '@/common/useAnswer'
import { onShow, usePage } from '@/platform/page'

export function useTopic() {
  const { query } = usePage()
  const gid = query.itemid ?? ''
  const topic = useAnswer(() => askService<Topic>('club/groupshow', { gid }, { refusal: false }))
  const posts = useFeed((page) => ({ gid, page }))

  onShow(() => {
    // The topic is asked for again only after a failure, while the posts refresh at each show.
    if (topic.hasFailed.value) void topic.load()
    void posts.refresh()
  })

  /** Asks again for whatever is missing. */
  function reload(): void {
    void topic.load()
    void posts.more()
  }

  function join(): void {
    // Without a loaded topic the title is empty, and `exscale` is left out.
    const { title = '' } = topic.answer.value ?? {}
    asUser(() =>
      open('/pages/fatie/fatie', { gid, ...(title && { exscale: title }), camera: 'true' }),
    )
  }

  const isClosed = () => isCode(topic.answer.value?.catid, officialCategory)

  return { topic, posts, reload, isClosed, join }
}
