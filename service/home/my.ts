import type { Call, Endpoints } from '../core/endpoint'
import { content } from '../core/store'
import { memberLevel } from '../account/userInfo'
import { needUser } from '../ledger/users'

/** What only the personal centre asks for. */
export const myPage: Endpoints = {
  'credit/exchangelist': (call) => ({ data: { fufei_amount: needUser(call).money } }),

  'membervip/vipmalllist'(call) {
    const level = memberLevel(needUser(call))
    return { data: memberGoods(call.store).map((one) => describe(one, level, call)) }
  },
}

interface MemberGood {
  itemid: string
  title: string
  /** below the picture base */
  thumb: string
  /** in coins */
  price: number
  /** the member level that it needs */
  vip: number
  isPostFree: boolean
}

const memberGoods = content<MemberGood[]>('memberGoods', () => [
  good('801', '再生棉帆布袋 日常通勤大容量', 'bag', 300, 1, true),
  good('802', '竹纤维洗碗布 5条装', 'cloth', 180, 1, true),
  good('803', '晴雨两用折叠伞', 'umbrella', 980, 3, true),
  good('804', '316不锈钢保温杯 450ml', 'cup', 1580, 4, false),
])

function good(
  itemid: string,
  title: string,
  picture: string,
  price: number,
  vip: number,
  isPostFree: boolean,
): MemberGood {
  return { itemid, title, thumb: `member/${picture}.png`, price, vip, isPostFree }
}

/** Members from level 3 on pay nine tenths. */
function describe({ isPostFree, ...one }: MemberGood, level: number, { settings }: Call) {
  return {
    ...one,
    thumb: `${settings.pictureBase}/${one.thumb}`,
    points_discount_price: level >= 3 ? Math.floor(one.price * 0.9) : '',
    status: Number(level >= one.vip),
    fee_status: isPostFree ? '0' : '1',
  }
}
