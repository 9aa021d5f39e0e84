import { shallowRef, watch } from 'vue'
import type { Values } from '@rules/signature'
import { pointReport, report } from '@/common/api'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { readObject } from '@/common/readAnswer'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import type { PickupForm } from './usePickupForm'

/** Counts the opening of a campaign's form, with names of its own in the middle. */
export function countOpening(...own: string[]): void {
  pointReport(
    [
      'global_clothes_open',
      'global_clothes_user_unique',
      'global_clothes_new_user_unique',
      ...own,
      'global_user',
      'global_user_unique',
      'global_new_user_unique',
    ].join(','),
  )
}

/** The name that the way to the form has for an order, and the one for its end; both may be empty. */
export function pointNames(point = ''): [order: string, finish: string] {
  return [point, point.replace('order', 'finish')]
}

/** Counts a booking, with the campaign's own names behind those that all have. */
export function countOrder(id: string, point: string | undefined, ...own: string[]): void {
  pointReport(
    [
      'global_clothes_order',
      ...pointNames(point),
      'global_clothes_new_user_order',
      'global_clothes_new_user_order_cancel',
      'global_clothes_first_finish',
      'global_clothes_finish',
      ...own,
    ].join(','),
    id,
  )
}

/** Tells the usage statistics of a booking. */
export function reportOrder(id: string, point: string | undefined, ...own: string[]): void {
  report(['global_clothes_order', ...pointNames(point), ...own].join(','), id)
}

/** By what an outside service knows the user. */
export function outsideId(): string {
  const { alipayid, wxopenid, memberid } = user.value ?? {}
  return alipayid || wxopenid || memberid || ''
}

/** What most forms say with each booking, as long as a form has nothing else to say there. */
export const usualValues = () => ({
  formid: '',
  project_id: '',
  is_select_gongyi: '0',
  outuid: outsideId(),
  credit_double_coupon: '',
})

/** How a channel's campaign dresses a form. */
export interface Skin {
  bgcolor: string
  navcolor: string
  thumb: string
  /** the campaign's own price in yuan for a kilogram */
  equity_xj_price?: number | string
}

/** What the service offers for a pickup: counts, projects, and maybe a skin. An empty list is none. */
export interface RewardOptions {
  app_brand_setting?: Skin | []
}

/**
 * Asks what a form's reward offers each time the page is shown; then the lightest band is chosen,
 * unless the user was quicker.
 */
export function useRewardOptions<Options extends RewardOptions>(values: () => Values) {
  const options = shallowRef<Options>()
  const skin = shallowRef<Skin>()

  loadOnShow(
    () => askPart<Options>('promotion/fixed_count', { ...signed(), ...values() }),
    (answer) => {
      options.value = answer
      skin.value = readObject(answer.app_brand_setting)
    },
  )

  function presetBand(form: PickupForm): void {
    watch(options, () => (form.scaleflag ||= 1))
  }

  return { options, skin, presetBand }
}
