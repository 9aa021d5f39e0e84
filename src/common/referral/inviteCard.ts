import { drawnAddress } from '@/common/request'
import { user } from '@/common/user'
import { who } from '@/common/who'

/**
 * The address of a picture that the service draws for somebody who invites: the card with the
 * invitation code, or the poster. It has no login token in it, since it is handed round.
 */
export function cardAddress(action: 'communityinviteposter' | 'poster', app: string): string {
  if (!user.value) return ''
  const { username, appkey } = who('username', 'appkey')
  const values =
    action === 'poster'
      ? { action, username, appkey, type: 'env', a: 'xiazai', app }
      : { action, type: 'env', username, appkey, a: 'xiazai', app }
  return drawnAddress('envcash', values)
}
