import { computed, reactive } from 'vue'
import { askService } from '@/common/askService'
import { useSubmitLock } from '@/common/useSubmitLock'
import { signed } from '@/common/who'

export const groupTypes = ['粉丝后援团', '企业', '高校', '商业街', '其他']

const empty = { name: '', type: -1, fromdate: '', todate: '', people: '', weight: '', mobile: '' }

/** The application of a group: to an offer named by `cid`, or with a team of its own. */
export function useApplication(cid = '') {
  const { isBusy, submit } = useSubmitLock()
  const form = reactive({ ...empty })
  const isReady = computed(() => Boolean(form.name && form.mobile) && form.type >= 0)

  /** Gives what the service says once it has taken the application. */
  async function apply(): Promise<string | undefined> {
    let message: string | undefined
    await submit(async () => {
      const reply = await askService(
        'promotionstar/cooperate_user_add',
        { ...signed(), cid, ...form },
        { loading: '加载中...' },
      )
      if (reply.ok) message = reply.message ?? '提交成功'
      return !reply.isLost
    })
    return message
  }

  return { form, isReady, isBusy, apply, clear: () => Object.assign(form, empty) }
}

export type ApplicationForm = ReturnType<typeof useApplication>['form']
