import { toJson } from '@/common/converter'
import { trans } from '@/common/routes'
import { globalState } from '@/common/state'
import { takeLaunchArguments } from '@/platform/device'

/** What a deep link says: a navigation command, and the channel that the user came by. */
interface Link {
  fun?: string
  path?: string
  channelId?: string
}

/** Acts on the link that the app was opened with, once. */
export function followLink(): void {
  const link = takeLaunchArguments().replace('qinglun://', '')
  try {
    toFun(readLink(decodeURIComponent(link)))
  } catch {
    console.debug('a link that nobody can read', link)
  }
}

function toFun({ fun, path, channelId }: Link): void {
  if (fun) trans(fun, path)
  if (channelId) globalState.channelId = channelId
}

/** A link carries JSON or pairs. */
function readLink(text: string): Link {
  try {
    return JSON.parse(text) ?? {}
  } catch {
    return toJson(text)
  }
}
