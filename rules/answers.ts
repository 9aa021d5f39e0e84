/**
 * What the service answers, and the app acts upon instead of only showing it. The app knows these
 * answers by nothing but their codes or words, so each has to stay as it is.
 */

// the codes of refusals

/** No courier can come for the clothes; a gift is offered in place of the pickup. */
export const giftOffered = 103
/** The account can neither order nor be paid. */
export const accountBarred = 105

// the messages of refusals

/** The login token isn't known any more; the app offers a new login. */
export const loginExpired = '账户登录过期，请前往【个人中心】-【系统设置】中进行登录授权或重新登录'
/** WeChat pays nothing out before the user has authorised the operator's mini program there. */
export const weixinNeeded = '由于系统更新，微信提现需先授权微信小程序'
/** A group that buys together is full, or its time is over. */
export const groupIsOver = '抱歉，该拼团已结束。'
/** The group buy of these goods isn't open. */
export const groupBuyNotOpen = '抱歉，该活动暂未开放'
/** No coupon comes for the number of a printed card: it is wrong, or was used before. */
export const cardRefused = '授权失败！'

// what was done

/** What the user wanted to be deleted has gone. */
export const deletionDone = '删除成功'

// how something stands

/** An order of the mall waits for its payment. */
export const unpaid = '未支付'
/** The gift of a pickup can be had, … */
export const giftReady = '立即领取'
/** … the clothes weighed too little for it, … */
export const tooLight = '重量未达标'
/** … or none is left. */
export const soldOut = '库存不足'
/** The gift of a member level is for higher members, … */
export const giftAbove = '去升级'
/** … can be had, … */
export const giftFree = '免费领取'
/** … or was taken. */
export const giftTaken = '已领取'
