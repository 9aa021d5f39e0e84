import type { App } from 'vue'
import { compareVersions } from '@rules/version'
import { md5 } from '@rules/signature'
import { docBrowse, myShare, myTimeline, pointReport, report } from '@/common/api'
import * as converter from '@/common/converter'
import { payOrder } from '@/common/pay'
import { adGet, axPay, get, MD5, post } from '@/common/request'
import * as routes from '@/common/routes'

/** Gives each member to the page's field of the same name. */
function setData(this: object, values: object): void {
  Object.assign(this, values)
}

/**
 * What every page has as methods. The types don't know of them: a template that calls one without
 * importing it is taken for a slip.
 */
const services = {
  setData,
  md5,
  axGet: get,
  axPost: post,
  axPay,
  adGet,
  new_MD5: MD5,
  trans: routes.trans,
  navt: routes.navt,
  index: routes.index,
  mall: routes.mall,
  quanzi: routes.quanzi,
  jilu: routes.jilu,
  my: routes.my,
  kefu: routes.kefu,
  urlzx: routes.urlzx,
  urlclick: routes.urlclick,
  adclick: routes.adclick,
  payOrder,
  myShare,
  myTimeline,
  report,
  docBrowse,
  pointReport,
  deepClone: converter.deepClone,
  specialCheck: converter.specialCheck,
  valle: converter.valle,
  containsEmoji: converter.containsEmoji,
  dateParem: converter.dateParem,
  toJson: converter.toJson,
  compareVersion: compareVersions,
}

export function installServices(app: App): void {
  Object.assign(app.config.globalProperties, services)
}
