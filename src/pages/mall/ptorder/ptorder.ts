/*
 * Loads the group offer that the page's query names and turns it into an order for the shared
 * checkout. The checkout gets `load` as a look-up and calls on `prepare` for the order line, the
 * signed values and the payment. Data flows both ways, as `prepare` also reads the delivery and
 * the content text from the checkout.
 */
import type { Code } from '@rules/codes'
import { askPart } from '@/common/askService'
import { type Activity, groupValues } from '@/common/mall/groupBuy'
import { useCheckout } from '@/common/mall/useCheckout'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'

interface Details extends Activity {
  /** the seller */
  username: string
  /** the postage in yuan */
  fee_start_1?: Code
  catid?: Code
}

/** Buys one piece at the price of a group: of the one named `cid`, or of a new one. */
export function usePtorder() {
  const { itemid, cid = '', s1 = '', yuyueid = '', type = '' } = usePage().query

  const { answer: main, load } = useOwnAnswer(async () => {
    const values = { actid: itemid, ...groupValues() }
    const found = await askPart<Details>('promotioncollage/show', values, { refusal: {} })
    // An offer without a `mall_id` counts as none, so `prepare` can rely on the id of the goods.
    return found?.mall_id ? found : undefined
  })

  const checkout = useCheckout({
    lookUps: [load],
    // Refers to `checkout` before that constant is set, which works as long as it is called after
    // `useCheckout` has returned.
    prepare() {
      if (!main.value) return undefined
      const { id, mall_id, title, thumb, collage_price, username, fee_start_1 } = main.value
      const line = {
        itemid: mall_id,
        title,
        thumb,
        integral: collage_price,
        number: 1,
        price: 0,
        amount: '0.00',
        seller: username,
        fee: fee_start_1,
        ...checkout.delivery(),
        s1: `${s1}(${checkout.content.value})`,
        promotion_id: id,
        promotion_type: 'promotion_collage',
        collage_id: cid,
      }
      const values = {
        ...signed(),
        brandorderid: yuyueid,
        mainstr: `${mall_id}${collage_price}1`,
        version: 3,
        welfaretype: type,
      }
      // The payment takes the price as a number, so "9.90" becomes 9.9, while the order line keeps
      // it as it was received.
      const payment = { paytype: 2, rmb: Number(collage_price), title, itemid: mall_id, cid }
      return { lines: [line], values, payment, success: { ptgo: 'ptgo' } }
    },
  })

  return { main, s1, ...checkout }
}
