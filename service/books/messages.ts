/*
 * Holds one sample message that invites users to trade old books for coins, linking to a booking
 * page.
 */
import type { SampleMessage } from '../messages/messages'

export const messages: SampleMessage[] = [
  [
    50,
    true,
    {
      type: '2',
      title: '整理书架，旧书换鹭鸟币',
      subhead: '选好本数就能看到预计得到的鹭鸟币和爱心，快递免费上门。',
      thumb: 'message/books.png',
      content: '<p>选好本数就能看到预计得到的鹭鸟币和爱心，快递免费上门。</p>',
      app_url: '/pages/bookQty/bookQty',
    },
  ],
]
