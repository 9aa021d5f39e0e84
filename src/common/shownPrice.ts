import type { Code } from '@rules/codes'

/** A price as it stands beside its "￥" or "元": dashes where the service didn't name one. */
export const shownPrice = (price?: Code) => (price === undefined || price === '' ? '--' : price)
