import { ref } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { dayText } from '@rules/dates'
import { myShare } from '@/common/api'
import { askList, askPart, askService } from '@/common/askService'
import { loadNews } from '@/common/rewards/loadNews'
import { asUser } from '@/common/routes'
import { ntrans, type TaskLink } from '@/common/taskLink'
import { useBusy } from '@/common/useBusy'
import { useClaim } from '@/common/useClaim'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { onOtherUser } from '@/common/user'
import { signed, who } from '@/common/who'

/** What brings a card. */
interface DrawTask extends TaskLink {
  image: string
  title: string
  describe: string
  button: string
  type: string
}

const sharing = 'sharefriends'

/** The cards that a draw costs: new ones, and how to get more. `changed` runs when there are more. */
export function useDrawCards(changed: () => unknown) {
  const newCount = ref(0)
  onOtherUser(() => (newCount.value = 0))
  const getcount = loadNews(
    () => {
      const request = { ...signed('username'), merchant_id: '1', channel: 'promotion_jgg' }
      return askPart<{ new_count?: Code }>('promotionjgg/count', request, { anywhere: true })
    },
    // the next answer doesn't take the notice away
    ({ new_count: count }) => (newCount.value = Number(count) || newCount.value),
  )

  const askTasks = () => {
    const request = { ...signed('username', 'app'), type: 'jgg' }
    return askList<DrawTask>('promotion/tasklist', request)
  }
  const { answer: tasks, load: getTask } = useOwnAnswer(askTasks)

  const isTaskListOpen = ref(false)
  const { once } = useBusy()
  /** The day tells one share that counts from the next. */
  const claim = useClaim<string>({
    name: 'share',
    send: () => {
      const request = { ...who('username', 'auth', 'app'), type: sharing }
      return askService('user/task', request, { refusal: false })
    },
    isDone: async () =>
      (await askTasks())?.some(({ type, is_done }) => type === sharing && isCode(is_done, 1)),
  })
  /** Only what went out to somebody counts. */
  const share = once(async () => {
    if (!(await myShare('pages/draw/draw', '百分百中奖', '幸运翻牌'))) return
    if (!(await claim(dayText(new Date())))) return
    isTaskListOpen.value = false
    await Promise.all([getcount(), getTask(), changed()])
  })

  function run(task: DrawTask): void {
    if (task.type === sharing) return void share()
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
