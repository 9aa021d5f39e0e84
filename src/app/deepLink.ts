import { toJson } from '@/common/converter'
import { trans } from '@/common/routes'
import { globalState } from '@/common/state'
import { followOutside } from '@/platform/pages'

/** What a deep link says: a navigation command, and the channel that the user came by. */
interface Link {
  fun?: string
  path?: string
  channelId?: string
}

/** Acts on a link that the app was opened with. */
export function followLink(address: string): void {
  const link = address.replace('qinglun://', '')
  try {
    const { fun, path, channelId } = readLink(link)
    if (fun) followOutside(() => trans(fun, path))
    if (channelId) globalState.channelId = channelId
  } catch {
    console.debug('a link that nobody can read', link)
  }
}

/**
 * A link carries JSON or pairs, encoded as a whole or value by value. Either way it is decoded once,
 * since an address in it may have encoded values of its own.
 */
function readLink(link: string): Link {
  const whole = decodeURIComponent(link)
  const found = readJson(link) ?? readJson(whole)
  if (found) return found
  if (!link.includes('=')) return toJson(whole)
  const { path = '', ...values } = toJson(link)
  const isPlain = /[/?]/.test(path)
  const decoded = Object.entries(values).map(([name, value = '']) => [
    name,
    decodeURIComponent(value),
  ])
  return { ...Object.fromEntries(decoded), path: isPlain ? path : decodeURIComponent(path) }
}

function readJson(text: string): Link | undefined {
  try {
    return Object(JSON.parse(text))
  } catch {
    return undefined
  }
}
