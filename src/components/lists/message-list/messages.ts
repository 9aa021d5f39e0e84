import { askList } from '@/common/askService'
import { isWebAddress, open, openLink, trans } from '@/common/routes'
import { useOwnList } from '@/common/useOwnList'
import { signed } from '@/common/who'

export interface Message {
  itemid: string
  /** "1" system, "2" activity, "3" order, "4" interaction */
  type: string
  /** "0": a notice with a page of its own; "1": its whole text is the content */
  is_system: string
  created_at: string
  title: string
  subhead: string
  thumb: string
  /** HTML */
  content: string
  app_url: string
}

/** The user's messages, of one type where it is given. */
export function useMessages(type?: string) {
  return useOwnList(async (page) => {
    const filter: { type?: string } = type ? { type } : {}
    const request = { ...signed('username', 'app'), ...filter, page }
    return askList<Message>('internalmessage/list', request, { byData: true })
  })
}

/** Opens what an activity invites to, or its text when it leads nowhere. */
export function goTo({ app_url: link, itemid }: Pick<Message, 'app_url' | 'itemid'>): void {
  if (!link) zixun(itemid)
  else if (isWebAddress(link)) openLink(link)
  else trans('', link.replace(/^widget:\/\/html/i, '/pages').replace(/_(win|frm)$/i, ''))
}

/** The page of one message. */
export function zixun(itemid: string): void {
  void open('/pages/message/message', { itemid })
}
