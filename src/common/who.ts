import { globalState } from './state'
import { user } from './user'

type Name = 'username' | 'auth' | 'app' | 'appkey'

/**
 * What most calls say of the user and the app. Each call names what its endpoint takes: the user
 * name, the login token (both empty for a guest), the app and its key.
 */
export function who<Given extends Name>(...names: Given[]): Record<Given, string> {
  const { username = '', token: auth = '' } = user.value ?? {}
  const { app, appkey } = globalState
  const known = { username, auth, app, appkey }
  return Object.fromEntries(names.map((name) => [name, known[name]])) as Record<Given, string>
}

/** The same for a call that is signed: its key comes along. */
export function signed<Given extends Name = never>(...names: Given[]) {
  return { ...who('appkey'), ...who(...names), sign_type: 'md5' }
}
