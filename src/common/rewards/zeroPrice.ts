import type { Address } from '@rules/address'
import { type Code, isCode } from '@rules/codes'
import { myShare } from '@/common/api'
import { askPart, askService, type Options } from '@/common/askService'
import { globalState } from '@/common/state'
import { useClaim } from '@/common/useClaim'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'

/** How the user stands with a prize that friends can bring for nothing. */
export interface ZeroStatus {
  /** 0: friends are asked, 1: the prize has come, 2: too few have helped, 3: nothing was begun */
  zero_status?: Code
  /** 1: the user has had it already */
  zero_limit?: Code
  /** 0: none is left */
  zero_stock?: Code
  /** 1: the offer is over */
  act_status?: Code
}

export const askZeroStatus = (actid: Code, options?: Options) =>
  askPart<ZeroStatus>('promotionhighworth/zerostatus', { ...signed('username'), actid }, options)

/** Begins to ask friends; the prize will go to that address. Tells whether it has begun. */
export function useJoinZero() {
  const claim = useClaim<{ actid: Code; to: Address }>({
    name: 'zero',
    subject: ({ actid }) => `zero price ${actid}`,
    hasAddress: true,
    send({ actid, to }) {
      const { truename, mobile, province, city, district, address } = to
      const contact = { truename, mobile, province, city, district }
      const request = {
        ...signed('username', 'auth', 'app'),
        actid,
        ...contact,
        extra: `address=${encodeURIComponent(address)}`,
      }
      const options = { loading: '', refusal: 'toast' } as const
      return askService('promotionhighworth/zerojoin', request, options)
    },
    async isDone({ actid }) {
      const status = await askZeroStatus(actid)
      return status && isCode(status.zero_status, 0)
    },
  })

  return async (actid: Code, to: Address | null | undefined): Promise<boolean> => {
    if (to?.province) return Boolean(await claim({ actid, to }))
    showToast('请选择地址')
    return false
  }
}

/** What the button for the prize leads to: the page with the friends, or why that can't be. */
export function zeroEntry(status: ZeroStatus): 'page' | 'notice' | 'offer' {
  const { zero_status, zero_limit, zero_stock, act_status } = status
  const isOpen = isCode(zero_limit, 0) && isCode(zero_stock, 1) && isCode(act_status, 0)
  if (!isCode(zero_status, 3) && isOpen) return 'page'
  return isCode(zero_stock, 0) || isCode(zero_limit, 1) ? 'notice' : 'offer'
}

/** Asks a friend in WeChat for help. */
export function askFriends(actid: Code): Promise<boolean> {
  const { username: help = '', truename: helpmz = '' } = user.value ?? {}
  const scene = JSON.stringify({ actid: String(actid), help, helpmz })
  return myShare(
    `pagesdraw/gjzdraw/gjzdraw?zeroShare=${scene}`,
    '我正在参加0元购--快来一起参与吧！',
    undefined,
    undefined,
    globalState.config.includes('www') ? 0 : 1,
  )
}
