/*
 * Draws invitation pictures as SVG. Both endpoints are open to anyone and differ only in words and
 * colours; `draw` finds the user named in the request and adds their passport name, QR code and,
 * where there is one, invitation code.
 */
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { drawCode } from '../core/qrCode'
import { place, svg, write } from '../core/svg'
import { users } from '../ledger/users'
import { referrerOf } from './friends'

const middle = 'text-anchor="middle"'

/** A card or poster of somebody who invites. It is made to be handed round, and shows nothing else of them. */
function draw(call: Call, [title, line, note]: string[], [from, to]: string[]): string {
  const user = users(call.store).find(({ username }) => username === call.text('username'))
  if (!user) throw new Refusal('没有找到这位邀请人')
  const code = referrerOf(call.store, user)?.code ?? ''
  // 320 is half the picture's width, and `middle` makes it the centre of the words instead of
  // their start.
  const center = (words: string, y: number, size: number, style = '', ink = '#fff') =>
    write(words, 320, y, size, `${middle} ${style}`, ink)
  // whoever is in no programme has no code
  const invitation = code
    ? center('邀请码', 760, 26, '', '#76696a') +
      center(code, 820, 60, 'font-weight="800" letter-spacing="6"', from) +
      center(note, 874, 24, '', '#76696a')
    : center('扫码下载，马上预约', 810, 32, '', '#76696a')
  // SVG paints in the order written, so the background and the white card must precede the words
  // that lie on them. Without a code, `code &&` yields an empty text and the QR code carries only
  // the download line.
  return svg(
    640,
    960,
    `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs>
    <rect width="640" height="960" fill="url(#sky)"/><circle cx="560" cy="90" r="170" fill="#fff" opacity=".15"/>
    ${center(title, 110, 52, 'font-weight="800"')}${center(line, 164, 30)}
    ${place('coat', 80, 200, 150)}${place('delivery-truck', 235, 196, 170)}${place('coin', 430, 212, 120)}
    <rect x="48" y="390" width="544" height="522" rx="36" fill="#fff"/>
    ${center(`${user.passport} 邀请您`, 450, 32, 'font-weight="700"', '#3a2f2c')}
    ${drawCode(`下载“青鹭鸟旧衣服回收”APP${code && `，填写邀请码：${code}`}`, 200, 476, 240)}
    ${invitation}`,
  )
}

/**
 * Both arrays go by position: title, line and note, then the upper and lower colour. The note
 * appears only beside a code, which is inked in the upper colour.
 */
export const posters: Endpoints = {
  'envcash/communityinviteposter': forAnyone((call) => ({
    picture: draw(
      call,
      ['加入我的回收团队', '旧衣免费上门收', '在【我的】—【填写邀请码】里输入'],
      ['#2b49d6', '#8aa2ff'],
    ),
  })),
  'envcash/poster': forAnyone((call) => ({
    picture: draw(
      call,
      ['旧衣服，别扔', '快递员免费上门，按公斤给奖励', '下载APP，填写邀请码，马上预约'],
      ['#e2452f', '#ffa36b'],
    ),
  })),
}
