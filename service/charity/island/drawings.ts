/*
 * Builds the pictures of the team pages as a table from path to drawing. Logos, project tiles and
 * offer banners are made from the same lists that the endpoints read, so a new team, project or
 * offer gets its drawing without a change here. The paths must stay equal to those that
 * cooperation.ts and teamPages.ts put after pictureBase.
 */
import { teams } from '../../campaigns/teams'
import { banners, type Drawings, icon, tile } from '../../core/drawing'
import { drawCode } from '../../core/qrCode'
import { svg, write } from '../../core/svg'
import { offers, teamProjects } from './content'

const banner = banners(360)
const art = 'image/ali/star/new'
/**
 * Makes x the centre of a text, not its start: hence 80 in the logo, 160 wide, and 240 in the code
 * picture, 480 wide.
 */
const middle = 'text-anchor="middle"'

/** The first letters of a team's name, in its colour. */
const logo = (name: string, colour: string) =>
  svg(
    160,
    160,
    `<rect width="160" height="160" rx="36" fill="${colour}"/>${write(name.slice(0, 2), 80, 102, 58, `${middle} font-weight="700"`, '#fff')}`,
  )

/**
 * The "44" added to a colour is its alpha in hex, about 27% opaque, so the colours in content.ts
 * have to be written with six digits.
 */
export const islandDrawings: Drawings = {
  ...Object.fromEntries(
    teams.map(({ itemid, name, brand_color }) => [
      `teams/logo${itemid}.png`,
      logo(name, brand_color),
    ]),
  ),
  ...Object.fromEntries(
    teamProjects.map(({ project_id, subject, colour }) => [
      `teams/project${project_id}.png`,
      tile(subject, `${colour}44`, [750, 360]),
    ]),
  ),
  ...Object.fromEntries(
    offers.map(([itemid, title, , subject, colour]) => [
      `teams/offer${itemid}.png`,
      banner(title, '和我们一起做', subject, `${colour}44`),
    ]),
  ),
  [`${art}/codeImg_app.png`]: svg(
    480,
    600,
    `<rect width="480" height="600" rx="32" fill="#fff"/>${drawCode('青鹭鸟官方咨询 400-000-0000', 60, 60, 360)}
    ${write('添加官方咨询', 240, 486, 36, `${middle} font-weight="700"`, '#2b2625')}${write('保存图片，用微信扫一扫', 240, 538, 26, middle, '#76696a')}`,
  ),
  [`${art}/crown_frist.png`]: icon('1st-place-medal'),
  [`${art}/crown_second.png`]: icon('2nd-place-medal'),
  [`${art}/crown_third.png`]: icon('3rd-place-medal'),
  'image/app/star/t1.png': icon('1st-place-medal'),
  'image/app/star/t2.png': icon('2nd-place-medal'),
  'image/app/star/t3.png': icon('3rd-place-medal'),
  'ad/partner.png': banners(400)('把暖气送进教室', '看看我们自费做的事', 'heater', '#d9e8fb'),
}
