/*
 * Draws the certificate of a gift as an SVG picture. The id in the call leads to the gift, the
 * gift to its cause and its donor, and the words and colours of both are put together at the
 * moment of drawing. An id without a gift is refused before anything else is looked up.
 */
import { dayText } from '../../rules/dates'
import { type Call, Refusal } from '../core/endpoint'
import { place, svg, write } from '../core/svg'
import { personOf } from '../ledger/users'
import { findCause } from './causes'
import { openGift } from './gifts'

const middle = 'text-anchor="middle"'

/** The certificate of one gift; whoever has its number may see it. */
export function drawThanks(call: Call) {
  const gift = openGift(call.store, call.need('id'))
  if (!gift) throw new Refusal('没有这张证书')
  const { title, subject, colour } = findCause(gift.cause)
  const { passport } = personOf(call.store, gift.username)
  const amount = `${gift.amount}${gift.kind === 'hearts' ? '颗爱心' : '个鹭鸟币'}`
  // Centres a line at x 320, half the width of 640; the style passed in is added to the anchor and
  // does not replace it.
  const line = (words: string, y: number, size: number, style = '', ink = '#4a3a30') =>
    write(words, 320, y, size, `${middle} ${style}`, ink)
  const picture = svg(
    640,
    900,
    `<rect width="640" height="900" fill="#fffaf0"/><rect width="640" height="330" fill="${colour}"/>
    <circle cx="520" cy="60" r="190" fill="#fff" opacity=".35"/>${place(subject, 230, 70, 180)}
    <rect x="24" y="24" width="592" height="852" rx="20" fill="none" stroke="#d9a441" stroke-width="4"/>
    ${line('爱心证书', 416, 56, 'font-weight="800" letter-spacing="8"', '#b5452f')}
    ${line(passport, 500, 40, 'font-weight="700"')}
    ${line(`为“${title}”捐出`, 562, 28)}
    ${line(amount, 634, 48, 'font-weight="800"', '#b5452f')}
    ${line('每一份善意，都会被好好使用', 700, 26)}
    ${line(dayText(new Date(gift.at)), 800, 24, '', '#8a7f7b')}
    ${write('青鹭鸟', 500, 806, 26, `${middle} font-weight="700"`, '#b5452f')}`,
  )
  return { picture }
}
