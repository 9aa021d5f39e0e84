/*
 * Checks which `promotion_id` goes out when the user moves from the prize topic to another one:
 * none for a prize that was merely tapped, but the draw from the page's query if the page was
 * opened with one.
 */
import { expect, test, vi } from 'vitest'
import { answerWith, sent } from '@/testing/calls'
import { logIn } from '@/testing/logIn'
import { openPage } from '@/testing/openPage'
import { useFatie } from './fatie'

test.each([
  ['a prize that was tapped stays with its topic', { come: 'true' }, undefined],
  ['the draw that a post was begun for goes along', { come: 'true', actid: '7' }, '7'],
])('to another topic, %s', async (_, query, promotion_id) => {
  await logIn()
  const prizeList = [8, 9].map((actid) => ({ actid, mall_title: '保温杯', mall_thumb: '' }))
  answerWith('promotionhighworth/prizelist', () =>
    Response.json({ isSucess: true, data: prizeList }),
  )
  const { logic } = openPage(useFatie, query)
  await vi.waitFor(() => expect(logic.topics.value).not.toEqual([]))
  const choose = (id: number) =>
    logic.choose(logic.topics.value.find(({ gid }) => Number(gid) === id)!)
  choose(477)
  await vi.waitFor(() => expect(logic.prizeList.value).toHaveLength(2))
  // Draw 9 is the second in the list. Without a match the first one, 8, would be shown, so the
  // next line proves that the tapped draw decides.
  logic.actid.value = 9
  expect(logic.prize.value?.actid).toBe(9)
  choose(304)
  logic.content.value = '低碳出行第一天'
  void logic.textsave()
  await vi.waitFor(() => expect(sent('club/add')).toHaveLength(1))
  expect(sent('club/add')[0].promotion_id).toBe(promotion_id)
})
