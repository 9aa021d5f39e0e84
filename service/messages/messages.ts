import { pageOf } from '../core/paging'
import { minuteText } from '../../rules/dates'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { welcome } from './samples'
import { content } from '../core/store'
import { needUser } from '../ledger/users'

/** What the service tells one user. */
export interface Message {
  itemid: string
  /** 1 system, 2 activity, 3 order, 4 interaction */
  type: '1' | '2' | '3' | '4'
  /** in milliseconds since 1970 */
  sentAt: number
  isRead: boolean
  /** HTML */
  content: string
  /** with a title it has a page of its own, else its content stands in the list */
  title?: string
  subhead?: string
  /** below the picture base */
  thumb?: string
  /** of activity messages: a page of the app, also in the forms of earlier versions */
  app_url?: string
}

/** By user name, the newest first. */
const boxes = content<Record<string, Message[]>>('messages', () => ({}))

/** Hours ago, whether it was read, and the message. */
export type SampleMessage = [
  age: number,
  isRead: boolean,
  message: Omit<Message, 'itemid' | 'sentAt' | 'isRead'>,
]

/** The messages of a user; a new one finds a welcome there, a sample account what the areas have told it. */
function boxOf({ store, areas, now }: Call, username: string): Message[] {
  const open = () => {
    const samples = areas.flatMap(({ messages }) => messages?.[username] ?? [])
    if (!samples.length) return welcome(now)
    return samples
      .sort(([age], [other]) => age - other)
      .map(([age, isRead, message], index) => ({
        itemid: String(9000 - index),
        sentAt: now - age * 3_600_000,
        isRead,
        ...message,
      }))
  }
  return (boxes(store)[username] ??= open())
}

const messagesOf = (call: Call) => boxOf(call, needUser(call).username)

/** Sends a user a message. */
export function sendMessage(call: Call, username: string, message: SampleMessage[2]): void {
  const itemid = String(call.store.chance.between(1e6, 1e7))
  boxOf(call, username).unshift({ itemid, sentAt: call.now, isRead: false, ...message })
}

/** A notice about an order. It leads nowhere, so its text, as HTML, names the order. */
export function tellOfOrder(call: Call, username: string, text: string): void {
  sendMessage(call, username, { type: '3', content: `<p>${text}</p>` })
}

const pageSize = 10

export const messageCentre: Endpoints = {
  'internalmessage/news'(call) {
    const unread = messagesOf(call).filter(({ isRead }) => !isRead)
    const news_count: Record<string, number> = { 1: 0, 2: 0, 3: 0, 4: 0 }
    for (const { type } of unread) news_count[type]++
    return { data: { news_all_count: unread.length, news_count } }
  },

  /** Whoever opens the list of one type has read what stands there. */
  'internalmessage/list'(call) {
    const type = call.text('type')
    const wanted = messagesOf(call).filter((message) => !type || message.type === type)
    const found = pageOf(wanted, call, pageSize)
    if (type) for (const message of found) message.isRead = true
    return { data: found.map((message) => describe(message, call)) }
  },

  'internalmessage/show'(call) {
    const message = messagesOf(call).find(({ itemid }) => itemid === call.need('itemid'))
    if (!message) throw new Refusal('这条消息已经不在了')
    message.isRead = true
    return { data: describe(message, call) }
  },

  'internalmessage/clear'(call) {
    for (const message of messagesOf(call)) message.isRead = true
    return {}
  },
}

function describe(message: Message, { settings }: Call) {
  const { itemid, type, content: text, title = '', subhead = '', thumb, app_url = '' } = message
  return {
    itemid,
    type,
    is_system: title ? '0' : '1',
    created_at: minuteText(message.sentAt),
    title,
    subhead,
    thumb: thumb ? `${settings.pictureBase}/${thumb}` : '',
    content: text,
    app_url,
  }
}
