/*
 * Composes two pictures as SVG text: the poster of a user's achievements and the certificate,
 * which lies or stands depending on its type. Both work from the values handed in and don't check
 * whether something was earned, which is up to the caller. The poster also embeds finished
 * pictures, the avatar and the medals, by letting inset rewrite their position and size.
 */
import { drawAvatar } from '../core/avatars'
import { drawings, medalPicture } from './drawings'
import { place, svg, write } from '../core/svg'
import type { Medal } from './medalTable'
import type { User } from '../ledger/users'

/**
 * With this, the x given to write is the middle of the text, so names and figures of differing
 * length need no measuring.
 */
const centred = 'text-anchor="middle"'

/** A user's achievements, to be shown to friends. */
export function drawPoster(
  { username, passport }: User,
  { all_co2e, regdays, cj_percent }: Record<string, string | number>,
  medals: Medal[],
): string {
  // The columns have their middles at 145, 375 and 605, evenly about the middle of the 750 wide
  // poster.
  const figures = [
    [`${all_co2e}kg`, '累计减碳'],
    [`${regdays}天`, '加入青鹭鸟'],
    [cj_percent, '超过全国用户'],
  ].map(
    ([figure, name], index) =>
      write(String(figure), 145 + index * 230, 590, 46, `${centred} font-weight="700"`, '#ffe3a1') +
      write(String(name), 145 + index * 230, 636, 24, centred, '#c9c4e8'),
  )
  // Just the last six in table order fit, three to a row, while the poster's text counts all that
  // were handed in. The fifth, with index 4, lands at x 280 and y 880. Each medal must come from
  // the table, or drawings has no picture for it.
  const wall = medals
    .slice(-6)
    .map((medal, index) =>
      inset(
        drawings[medalPicture(medal, true)] as string,
        60 + (index % 3) * 220,
        690 + Math.floor(index / 3) * 190,
        190,
      ),
    )
  // SVG paints in the order written, so the backgrounds come first. The disc of radius 98 lies
  // under the avatar, which is clipped to 90, and leaves a golden rim of 8.
  return svg(
    750,
    1240,
    `<defs>
      <linearGradient id="sky" x2="0" y2="1"><stop stop-color="#2a2358"/><stop offset="1" stop-color="#0b0a1f"/></linearGradient>
      <radialGradient id="light"><stop stop-color="#ffd98a" stop-opacity=".5"/><stop offset="1" stop-color="#ffd98a" stop-opacity="0"/></radialGradient>
      <clipPath id="round"><circle cx="375" cy="270" r="90"/></clipPath>
    </defs>
    <rect width="750" height="1240" fill="url(#sky)"/>
    <circle cx="375" cy="270" r="330" fill="url(#light)"/>
    ${write('我的环保成就', 375, 110, 44, `${centred} font-weight="700"`, '#fff')}
    <circle cx="375" cy="270" r="98" fill="#ffd98a"/>
    <g clip-path="url(#round)">${inset(drawAvatar(username), 285, 180, 180)}</g>
    ${write(passport, 375, 430, 42, `${centred} font-weight="700"`, '#fff')}
    ${write(`已点亮${medals.length}枚勋章`, 375, 484, 28, centred, '#ffe3a1')}
    ${figures.join('')}${wall.join('')}
    ${write('旧衣服不要扔，青鹭鸟免费上门收', 375, 1130, 32, `${centred} font-weight="700"`, '#fff')}
    ${write('每一件旧衣，都有新的去处', 375, 1180, 24, centred, '#c9c4e8')}`,
  )
}

/** A certificate of thanks, or the one for a student's practice. */
export function drawCertificate(name: string, text: string, isPractice: boolean): string {
  // A practice certificate lies, 840 by 600; the other one stands, 600 by 840.
  const [width, height] = isPractice ? [840, 600] : [600, 840]
  const [colour, light] = isPractice ? ['#2a6db0', '#eaf3fc'] : ['#c0392b', '#fff6e6']
  const middle = width / 2
  const line = (words: string, y: number, size: number, style = '', ink = '#4a3a30') =>
    write(words, middle, y, size, `${centred} ${style}`, ink)
  // Moves the block from the sign to the thanks down on the taller sheet: the heading stands at
  // 222 when lying and at 312 when standing.
  const top = isPractice ? 0 : 90
  // The seal is measured from the right and lower edges to suit both formats: its centre is at
  // (690, 488) when lying and at (450, 728) when standing.
  return svg(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="${light}"/>
    <rect x="22" y="22" width="${width - 44}" height="${height - 44}" fill="none" stroke="#d9a441" stroke-width="8"/>
    <rect x="38" y="38" width="${width - 76}" height="${height - 76}" fill="none" stroke="#d9a441" stroke-width="2"/>
    ${place(isPractice ? 'graduation-cap' : 'glowing-star', middle - 40, top + 66, 80)}
    ${line(isPractice ? '社会实践证书' : '荣誉证书', top + 222, 60, 'font-weight="700" letter-spacing="8"', colour)}
    ${line(name, top + 310, 44, 'font-weight="700"')}
    ${line(text, top + 376, 32)}
    ${line('感谢您为环保出力，特发此证', top + 430, 26)}
    <circle cx="${width - 150}" cy="${height - 112}" r="50" fill="none" stroke="${colour}" stroke-width="4" opacity=".8"/>
    ${write('青鹭鸟', width - 150, height - 103, 26, `${centred} font-weight="700"`, colour)}
    ${write('环保公益证明', 80, height - 100, 24)}`,
  )
}

/** Puts one whole picture into another. */
function inset(picture: string, x: number, y: number, side: number): string {
  // Without the g flag just the first match is replaced, which has to be the size of the outer svg
  // element. It needs width directly before height, both in whole digits; a picture without such a
  // pair comes back unchanged and keeps its own size.
  const size = /width="(\d+)" height="(\d+)"/
  return picture.replace(size, `x="${x}" y="${y}" width="${side}" height="${side}"`)
}
