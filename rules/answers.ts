/**
 * What the service answers, and the app acts upon instead of only showing it. The app knows these
 * answers by nothing but their words or codes, so each has to stay as it is.
 */

/** what the user wanted to be deleted has gone */
export const deletionDone = '删除成功'
