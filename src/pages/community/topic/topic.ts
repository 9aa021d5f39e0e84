import { shallowRef } from 'vue'
import { isCode } from '@rules/codes'
import { askPart } from '@/common/askService'
import { useFeed } from '@/common/community/feeds'
import { officialCategory } from '@/common/community/posts'
import type { Topic } from '@/common/community/topics'
import { asUser, open } from '@/common/routes'
import { onShow, usePage } from '@/platform/page'

export function useTopic() {
  const { query } = usePage()
  const gid = query.itemid ?? ''
  const topic = shallowRef<Topic>()
  const posts = useFeed((page) => ({ gid, page }))

  onShow(() => {
    if (!topic.value) void getTopic()
    void posts.refresh()
  })

  async function getTopic(): Promise<void> {
    topic.value = await askPart<Topic>('club/groupshow', { gid })
  }

  function join(): void {
    asUser(() =>
      open('/pages/fatie/fatie', { gid, exscale: topic.value?.title ?? '', camera: 'true' }),
    )
  }

  const isClosed = () => isCode(topic.value?.catid, officialCategory)

  return { topic, posts, isClosed, join }
}
