/*
 * Maps picture paths to the drawings for signing in: plain icons, tickets, buttons and the layers
 * of the box and its red packet. Small helpers make the shapes that occur more than once, and the
 * map calls them while the module loads, so they and the constants they use must stand above it.
 */
import { type Drawings, icon } from '../core/drawing'
import { place, svg, write } from '../core/svg'

/**
 * Folder of most keys below. A change here moves the keys built from it, but not the two that are
 * written out in full because they lie outside it.
 */
const path = 'image/ali/qiandao'
const middle = 'text-anchor="middle"'
/**
 * The corner radius of 46 is half the height of 92, which makes the ends round. Words are centred
 * on 210, half the width, and don't shrink, so a long text would run over the edge.
 */
const button = (words: string, colour: string) =>
  svg(
    420,
    92,
    `<rect width="420" height="92" rx="46" fill="${colour}"/>${write(words, 210, 58, 34, `${middle} font-weight="600"`, '#fff')}`,
  )

/** A ticket whose words the page writes itself. */
const ticket = (subject: string, colour: string) =>
  svg(
    168,
    168,
    `<rect width="168" height="168" fill="${colour}"/><circle cx="0" cy="84" r="12" fill="#fff"/><circle cx="168" cy="84" r="12" fill="#fff"/>${place(subject, 52, 88, 64)}`,
  )

/** A large red packet, closed or with a card in it that takes an amount. */
const packet = (isOpen: boolean) =>
  svg(
    560,
    600,
    `${isOpen ? '<rect x="80" y="60" width="400" height="320" rx="24" fill="#fff4dc"/>' : ''}
    <path d="M40 ${isOpen ? 330 : 60}h480v480a40 40 0 0 1-40 40H80a40 40 0 0 1-40-40Z" fill="#e5412f"/>
    <path d="M40 ${isOpen ? 330 : 60}q240 ${isOpen ? 130 : 330} 480 0v-${isOpen ? 0 : 20}H40Z" fill="#f25b43"/>
    ${isOpen ? write('恭喜您获得', 280, 130, 36, middle, '#a5441c') : write('恭喜您拆到红包', 280, 400, 46, `${middle} font-weight="700"`, '#ffe6b0')}
    ${isOpen ? '' : `<circle cx="280" cy="226" r="66" fill="#ffd98a"/>${place('coin', 232, 178, 96)}`}
    ${write(isOpen ? '红包已到账' : '连续签到7天的奖励', 280, isOpen ? 500 : 456, 32, middle, '#ffd9b0')}`,
  )

/**
 * Three of these drawings name their gradient g. That works while each is a document of its own;
 * set inline in one page, url(#g) would find the first for all of them. The white circles of a
 * ticket lie on its edges, so only their inner halves show, as notches on a white page; its
 * subject starts at 88 to leave the upper half to the page's words. In the closed packet the
 * flap's curve reaches down to 225, where the round seal sits; in the open one the body starts at
 * 330 and covers the lower 50 of the card.
 */
export const signInDrawings: Drawings = {
  [`${path}/prizeBox/newqiandao_ng.png`]: svg(
    750,
    300,
    `<defs><linearGradient id="g" x2="1"><stop stop-color="#ff8a6b"/><stop offset="1" stop-color="#ffb45e"/></linearGradient></defs>
    <rect width="750" height="300" fill="url(#g)"/><circle cx="640" cy="60" r="170" fill="#fff" opacity=".16"/><circle cx="60" cy="300" r="120" fill="#fff" opacity=".12"/>
    ${write('天天签到 好礼不断', 40, 116, 54, 'font-weight="800"', '#fff')}${write('连签7天拆盲盒，最高8.88元现金', 40, 170, 30, '', '#fff3dd')}
    ${place('wrapped-gift', 552, 50, 150)}${place('coin', 508, 150, 64)}`,
  ),
  [`${path}/prizeBox/qdfl_bgImg.png`]: svg(
    702,
    240,
    '<defs><linearGradient id="g" x2="0" y2="1"><stop stop-color="#ffe8dc"/><stop offset="1" stop-color="#fff"/></linearGradient></defs><rect width="702" height="240" fill="url(#g)"/>',
  ),
  [`${path}/fl_icon.png`]: icon('seedling'),
  [`${path}/lnb.png`]: icon('coin'),
  [`${path}/prizeBox/redbag.png`]: icon('red-envelope'),
  [`${path}/prizeBox/lnb.png`]: icon('coin'),
  [`${path}/prizeBox/new_tiicket.png`]: icon('ticket'),
  [`${path}/qd1.png`]: icon('t-shirt'),
  [`${path}/qd3.png`]: icon('speech-balloon'),
  [`${path}/qd4.png`]: icon('star'),
  [`${path}/qd5.png`]: icon('handshake'),
  'image/ali/room/wsxx.png': icon('identification-card'),
  [`${path}/prizeBox/coupon_zk.png`]: ticket('shopping-bags', '#ffe3dc'),
  [`${path}/prizeBox/coupon_gjz.png`]: ticket('four-leaf-clover', '#e2f4df'),
  [`${path}/prizeBox/coupon_bir.png`]: ticket('birthday-cake', '#fff0cf'),
  [`${path}/prizeBox/yyfp_img.png`]: icon('joker'),
  [`${path}/prizeBox/dt_img.png`]: icon('light-bulb'),
  'image/ali/qd-ad.png': icon('wrapped-gift'),
  [`${path}/mhmask.png`]: svg(
    560,
    600,
    `<defs><linearGradient id="g" x2="0" y2="1"><stop stop-color="#f0573f"/><stop offset="1" stop-color="#ff9a5a"/></linearGradient></defs>
    <rect width="560" height="600" rx="40" fill="url(#g)"/><circle cx="280" cy="320" r="200" fill="#fff" opacity=".18"/>
    ${write('签到盲盒', 280, 104, 56, `${middle} font-weight="800"`, '#fff')}${place('wrapped-gift', 130, 160, 300)}${place('sparkles', 412, 140, 80)}
    ${write('红包、鹭鸟币、优惠券，拆开就知道', 280, 540, 30, middle, '#fff')}`,
  ),
  [`${path}/cmhbtn.png`]: button('立即拆开', '#ff6375'),
  [`${path}/notshowred.png`]: packet(false),
  [`${path}/get.png`]: button('立即领取', '#f0962e'),
  [`${path}/showred.png`]: packet(true),
  [`${path}/notget.png`]: button('已领取', '#b9a9a2'),
  [`${path}/double_mask.png`]: svg(
    560,
    600,
    `<rect x="30" y="40" width="500" height="520" rx="40" fill="#fff4dc"/><rect x="50" y="60" width="460" height="480" rx="30" fill="none" stroke="#f2c46b" stroke-width="4"/>
    ${write('鹭鸟币翻倍卡', 280, 150, 50, `${middle} font-weight="800"`, '#a5441c')}${place('coin', 180, 300, 140)}${place('coin', 260, 330, 140)}
    ${write('预约回收时使用，鹭鸟币翻倍', 280, 512, 30, middle, '#8a5a14')}`,
  ),
  [`${path}/double_btn.png`]: button('去预约使用', '#ff6375'),
}
