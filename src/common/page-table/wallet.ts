/*
 * Describes the pages for coins, earnings and withdrawals.
 */
import type { PageTable } from './types'

/**
 * Three titles occur twice, such as 提现记录 for `EpCash` and `WithdrawalRecords`, so a title doesn't
 * identify a page.
 */
export const wallet = {
  bill: { title: '鹭鸟币明细' },
  lnbWithdrawal: { title: '鹭鸟币提现', header: 'own', transparent: 'auto', background: '#EB4956' },
  EpGold: { title: '收益明细' },
  EpCash: { title: '提现记录' },
  Epapplay: { title: '提现申请' },
  lnbCenter: { title: '鹭鸟币中心', background: '#FFDB63', channelTo: 'none' },
  myWallet: { title: '奖励金余额', background: '#4366FF', color: 'white' },
  WithdrawalRecords: { title: '提现记录' },
  incomeDetail: { title: '收益明细' },
  Withdrawal: { title: '提现申请' },
} satisfies PageTable
