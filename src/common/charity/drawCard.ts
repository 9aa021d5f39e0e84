import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { signed } from '@/common/who'
import { showToast } from '@/platform/dialogs'

/** Tells of the draw card that the day's first gift brings; gives whether there is one. */
export async function tellDrawCard(): Promise<boolean> {
  const request = { ...signed('username'), merchant_id: '1' }
  const { ok, data } = await askService<{ heart_count?: number | string }>(
    'promotionjgg/count',
    request,
    { refusal: false },
  )
  const isNew = ok && isCode(data?.heart_count, 1)
  if (isNew) showToast('恭喜获得抽奖卡1张，快去翻牌抽奖吧~')
  return isNew
}
