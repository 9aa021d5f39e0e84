/*
 * Joins the endpoints, settling, transfers and sample ledger entries of the wallet into one Area,
 * with its advertisement and explanation page.
 */
import type { Area } from '../area'
import { coinPages } from './coins'
import { acceptTransfer, payoutEntries, settlePayouts, wallets } from './payouts'
import { walletPages } from './walletPages'

/**
 * The least amount is read from wallets, so the text follows the limit that payOut enforces.
 */
const explanation = `<h1>奖励金说明</h1>
<h2>奖励金从哪里来</h2>
<p>选择现金奖励的旧衣、手机和家电回收，称重或鉴定后，奖励金自动到账。</p>
<h2>怎么提现</h2>
<p>满${wallets.fufei.least}元就可以提现到微信或支付宝。支付宝提现由人工审核，微信提现需要在微信里确认收款。</p>`

export const wallet: Area = {
  endpoints: { ...walletPages, ...coinPages },
  // At 100 coins a yuan, 1280 coins read 12.8元; no coins give an empty text.
  userInfo: ({ credit }) => ({ credit_to_cash: credit ? `${credit / 100}元` : '', alifav: 0 }),
  settle: settlePayouts,
  onTransfer: acceptTransfer,
  entries: payoutEntries,
  /** above the goods that coins buy */
  advertisements: { 97: [{ aid: '971', picture: 'ad/credit.png' }] },
  drawings: {
    'ad/credit.png': {
      kind: 'tile',
      subject: 'mobile-phone',
      words: '话费充值',
      colour: '#ffd9cf',
      size: [340, 300],
    },
  },
  webPages: { '/h5/fufeIillustrate': () => explanation },
}
