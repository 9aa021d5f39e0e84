import type { Code, UnreadList } from '@rules/codes'
import type { LuxuryPrice } from '@rules/luxury'
import { askPart } from '@/common/askService'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { who } from '@/common/who'

/** An order for a luxury thing, as the service tells it. */
export interface LuxuryOrder {
  id: Code
  out_trade_no: string
  status: Code
  status_txt: string
  /** what happens now */
  order_desc: string
  recovery_type: string
  category_name: string
  brand_name: string
  /** in yuan: the first quote from the photos, and what the appraisal of the thing gave */
  first_price_min: Code
  first_price_max: Code
  true_price: Code
  /** 1: the thing was appraised */
  identify_result: Code
  settlement_name: string
  settlement_account: string
  take_express_no: string
  back_express_no: string
  take_time: string
  truename?: string
  mobile?: string
  province?: string
  city?: string
  district?: string
  address?: string
  pic_url?: UnreadList<string>
  remark: string
  created_at: string
}

/** The user's order with this number, asked for anew at each show. */
export const useLuxuryOrder = (id: string) =>
  useOwnAnswer(() =>
    askPart<LuxuryOrder>(
      'luxury/order_detail',
      { ...who('username'), id, merchant_id: 1 },
      { loading: '加载中', byData: true },
    ),
  )

/** Whether an order was cancelled, which its words alone tell. */
export const isCancelled = ({ status_txt }: LuxuryOrder): boolean => status_txt === '已取消'

export const luxuryPriceNames: Record<LuxuryPrice, string> = {
  first: '首次报价',
  true: '鉴定报价',
  sold: '回收价',
}
