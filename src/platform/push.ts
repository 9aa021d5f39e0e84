import { phoneValue } from './device'
import { isGranted } from './permissions'
import { present } from './sheets'

export interface PushMessage {
  title?: string
  /** what the message asks of the app */
  payload?: unknown
  /** there when Apple's own channel brought it, which has shown it already */
  aps?: object
}

type Handler = (message: PushMessage) => void

let clicked: Handler = () => {}

/** The id by which the push service reaches this phone; the empty text while it has none. */
export async function pushClientId(): Promise<string> {
  return phoneValue('pushClient')
}

/**
 * Hands on the messages that come while the app runs, and those whose notification was tapped. No
 * push service reaches a browser: its "push" event stands in for one.
 */
export function onPush(handlers: { receive: Handler; click: Handler }): void {
  clicked = handlers.click
  addEventListener('push', (event) => handlers.receive((event as CustomEvent).detail ?? {}))
}

/** Puts up a notification of the phone, if its owner lets the app do so. */
export async function notify(message: PushMessage): Promise<void> {
  const { title } = message
  if (!isGranted('notification')) return
  if (await present(() => import('./PhoneNotification.vue'), { title })) clicked(message)
}
