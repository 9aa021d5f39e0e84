import { type Code, isCode } from '@rules/codes'
import { tell } from '@/platform/dialogs'
import { askService, showRefusal } from './askService'
import { post } from './request'

export const refusedContent = '内容含有违法违规信息，请重新编辑！'
/** the same for what may have pictures */
export const refusedPost = '内容含有违法违规信息或图片过大，请重新编辑！'

/** Has the service look at a text before it is published; what it doesn't let pass is told. */
export async function checkText(content: string, refused = refusedContent): Promise<boolean> {
  const reply = await askService<{ errcode: Code }>(
    'weapp/msgseccheck',
    { content },
    { send: post, refusal: false, loading: '加载中' },
  )
  if (isCode(reply.data?.errcode, 0)) return true
  if (reply.data) await tell(refused)
  else if (!reply.isLost) await showRefusal(reply)
  return false
}
