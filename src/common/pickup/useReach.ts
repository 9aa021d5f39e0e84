/*
 * Asks the service whether couriers reach a form's address. `needsReach` runs as one of the form's
 * checks and leaves its result in `isTooFar` for the page to show.
 */
import { ref } from 'vue'
import { isCode } from '@rules/codes'
import { askService } from '@/common/askService'
import { post } from '@/common/request'
import type { Check } from './formChecks'

interface Answer {
  responseParam?: { deptInfoList?: { isInside?: string | number } }
}

/** A form's question whether couriers come to its address; `<out-of-reach>` says when they don't. */
export function useReach() {
  const isTooFar = ref(false)

  // `false` stops the form without a message, a text stops it with one, and `undefined` lets it go
  // on.
  const needsReach: Check = async ({ address }) => {
    if (!address) return false
    const { province, city, district: county, address: street } = address
    const place = { province, city, county, address: street }
    const options = { send: post, loading: '加载中' }
    const { ok, data } = await askService<Answer>('deptaddress/networkquery', place, options)
    if (!ok) return false
    const isInside = data?.responseParam?.deptInfoList?.isInside
    if (isInside === undefined) return '暂时查不到快递员能否上门，请稍后再试'
    // Code 0 alone counts as within reach.
    isTooFar.value = !isCode(isInside, 0)
    return isTooFar.value ? false : undefined
  }

  return { isTooFar, needsReach }
}
