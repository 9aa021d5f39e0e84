import { ref, shallowRef } from 'vue'
import type { Code } from '@rules/codes'
import { myShare } from '@/common/api'
import { askList, askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { loadNews } from '@/common/rewards/loadNews'
import { asUser } from '@/common/routes'
import { ntrans, type TaskLink } from '@/common/taskLink'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'

/** What brings a card. */
export interface DrawTask extends TaskLink {
  image: string
  title: string
  describe: string
  button: string
  type: string
}

/** The cards that a draw costs: new ones, and how to get more. `changed` runs when there are more. */
export function useDrawCards(changed: () => unknown) {
  const newCount = ref(0)
  const getcount = loadNews(
    () => {
      const request = { ...signed('username'), merchant_id: '1', channel: 'promotion_jgg' }
      return askPart<{ new_count?: Code }>('promotionjgg/count', request, { anywhere: true })
    },
    // the next answer doesn't take the notice away
    ({ new_count: count }) => (newCount.value = Number(count) || newCount.value),
  )

  const tasks = shallowRef<DrawTask[]>()
  const getTask = loadOnShow(
    async () => {
      if (!user.value) return undefined
      return askList<DrawTask>('promotion/tasklist', { ...signed('username', 'app'), type: 'jgg' })
    },
    (found) => (tasks.value = found),
  )

  const isTaskListOpen = ref(false)
  const { once } = useBusy()
  /** Only what went out to somebody counts. */
  const share = once(async () => {
    if (!(await myShare('pages/draw/draw', '百分百中奖', '幸运翻牌'))) return
    const request = { ...who('username', 'auth', 'app'), type: 'sharefriends' }
    const { ok } = await askService('user/task', request, { refusal: false })
    if (!ok) return
    isTaskListOpen.value = false
    await Promise.all([getcount(), getTask(), changed()])
  })

  function run(task: DrawTask): void {
    if (task.type === 'sharefriends') return void share()
    ntrans(task)
    isTaskListOpen.value = false
  }

  return {
    newCount,
    tasks,
    isTaskListOpen,
    openTaskList: () => asUser(() => (isTaskListOpen.value = true)),
    run,
  }
}
