import { computed, reactive } from 'vue'
import type { Values } from '@rules/signature'
import { askService } from '@/common/askService'
import { useSubmitLock } from '@/common/useSubmitLock'
import { useWish } from '@/common/useWish'
import { signed } from '@/common/who'
import { tell } from '@/platform/dialogs'

export const groupTypes = ['粉丝后援团', '企业', '高校', '商业街', '其他']

const empty = { name: '', type: -1, fromdate: '', todate: '', people: '', weight: '', mobile: '' }

/** The application of a group: to an offer named by `cid`, or with a team of its own. */
export function useApplication(cid = '') {
  const { isBusy, submit } = useSubmitLock()
  const form = reactive({ ...empty })
  const isReady = computed(() => Boolean(form.name && form.mobile) && form.type >= 0)

  const { fulfil, follow } = useWish({
    send: (values: Values) => {
      const request = { ...signed(), ...values }
      const options = { loading: '加载中...' }
      return askService<object>('promotionstar/cooperate_user_add', request, options)
    },
  })

  /** Tells what the service says to the application; `done` runs after that. */
  const apply = (done: () => unknown) =>
    submit(async () => {
      const end = await fulfil({ cid, ...form })
      if (end && 'id' in end) {
        await follow(async () => {
          await tell(end.message || '提交成功', { title: '提示' })
          await done()
        }, '申请已经提交')
      }
      return Boolean(end)
    })

  return { form, isReady, isBusy, apply, clear: () => Object.assign(form, empty) }
}

export type ApplicationForm = ReturnType<typeof useApplication>['form']
