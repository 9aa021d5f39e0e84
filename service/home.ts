/*
 * Answers the home tab's small requests: fixed settings and notices, the user's number of
 * benefits, and empty replies where nothing has to be kept.
 */
import { rewardSettings, weightSettings } from '../rules/rewardSettings'
import type { Endpoints } from './endpoint'
import { needUser } from './users'

export const home: Endpoints = {
  'credit/setting': () => ({
    data: { ...rewardSettings, weight_setting: weightSettings, renew_setting: '' },
  }),
  'gonggao/': () => ({
    iosentryswitch: '1',
    common: { pendingtip: '快递小哥会在预约的时间上门，请保持电话畅通哦~' },
  }),
  'brand/brandlist'(call) {
    // One number fills both fields, so the two can't disagree.
    const { benefits } = needUser(call)
    return { welfarecounts: benefits, welfaredata: { num: benefits, clickstatus: '0' } }
  },

  // counted by the operator; here it is enough to take them
  'recorddau/': () => ({}),
  'point/point': () => ({}),
  'ad/click': () => ({}),
  'pushback/unibind': () => ({}),
}
