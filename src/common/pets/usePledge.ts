import { computed, ref } from 'vue'
import { type Code, isOn, type UnreadList } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askService, type Options, sayLost } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { readList } from '@/common/readAnswer'
import { asUser } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'
import { signed, who } from '@/common/who'
import { ask, showToast } from '@/platform/dialogs'

/** How a daily promise stands: days on which it was made, and kept. */
interface PledgeStatus {
  reg_days?: Code
  say_days?: Code
  did_days?: Code
  status?: Code
  is_interact?: Code
  is_club?: Code
  is_finish?: Code
  shequn?: Code
}

/** One of the daily promises. */
interface PledgeKind {
  /** what asks for its status, and what makes the promise */
  query: string
  say: string
  /** what these two tell beside the user */
  queryValues?: Values
  sayValues?: Values
  /** names its reminder, and when that comes */
  type: string
  template: string
  reminder: string
  /** whether the reminder is set is for a second answer to say */
  provesReminder?: boolean
}

const quiet: Options = { refusal: false }

export type Pledge = ReturnType<typeof usePledge>

export function usePledge(kind: PledgeKind) {
  const { type, template, reminder } = kind

  /** whether the daily reminder is ordered; unknown before the first answer */
  const is_sub = ref<boolean>()

  /** The outside accounts come first, since the reminder is sent through them. */
  const user_id = () => user.value?.alipayid || user.value?.wxopenid || user.value?.memberid || ''
  const reminded = () => ({
    ...signed(),
    user_id: user_id(),
    templateId: template,
    merchant_id: 1,
  })

  /** a guest has made no promise; whoever has made none is told of nothing */
  const { answer, hasFailed, refusal, load } = useFreshAnswer<PledgeStatus>(async () => {
    if (!user.value) return {}
    const request = { ...signed('username'), ...kind.queryValues }
    const { ok, data } = await askService<PledgeStatus>(kind.query, request, quiet)
    return ok ? (data ?? {}) : undefined
  })
  const loadReminder = loadOnShow(
    async () => {
      if (!user.value) return [{ is_sub: 0 }]
      const reply = await askService<UnreadList<{ is_sub?: Code }>>(
        'templatemsg/querysubscribe',
        reminded(),
        quiet,
      )
      return reply.isLost ? undefined : readList(reply.data)
    },
    ([first]) => (is_sub.value = isOn(first?.is_sub)),
    () => (is_sub.value = false),
  )

  const { isBusy, once } = useBusy()
  const pledge = once(async () => {
    const request = { ...signed('username'), ...kind.sayValues }
    const reply = await askService(kind.say, request, { anywhere: true })
    const before = JSON.stringify(answer.value)
    await load()
    // it may be made also when the answer got lost, or on another phone
    if (JSON.stringify(answer.value) === before) sayLost(reply)
  })
  const subscribe = once(async () => {
    const isWanted = await ask(`${reminder}为您发送活动打卡提醒，好吗？`, {
      title: '提示',
      confirm: '同意',
      cancel: '算了',
    })
    if (!isWanted) return
    const request = { ...reminded(), ...who('username', 'app'), type }
    const { ok, message } = await askService('templatemsg/publicsubscribe', request)
    if (ok && message) showToast(message)
    if (ok && !kind.provesReminder) is_sub.value = true
    else await loadReminder()
  })

  return {
    answer,
    hasFailed,
    refusal,
    load,
    data: computed(() => answer.value ?? {}),
    isBusy,
    needsReminder: computed(() => is_sub.value === false),
    pledge: () => asUser(pledge),
    subscribe: () => asUser(subscribe),
  }
}
