/*
 * Turns the opening of the booking page and each new booking into comma-separated lists of counter
 * names. Both go out twice: as a short report and as a longer list through pointReport. For a
 * booking, the reward, whether it was chosen and the channel's point decide the names.
 */
import type { RewardKind } from '@rules/orders'
import { pointReport, report } from '@/common/api'

export function reportOpening(): void {
  report('global_clothes_open')
  const names = [
    'global_clothes_open',
    'global_clothes_user_unique',
    'global_clothes_new_user_unique',
    'brand_browse',
    'brand_browse_new_user_unique',
    'brand_browse_unique',
    'a_show',
    'a_show_unique',
    'a_new_user',
    'global_user',
    'global_user_unique',
    'global_new_user_unique',
  ]
  pointReport(names.join(','))
}

/** Donations to animals and for books are counted with those for students. */
const countedAs: Partial<Record<RewardKind, RewardKind>> = {
  fixed_animal: 'fixed_crowd',
  fixed_sell: 'fixed_crowd',
}

/**
 * Looked up after countedAs, so a donation for animals gets the name of fixed_crowd. Kinds without
 * an entry add an empty place.
 */
const namesOfKind: Partial<Record<RewardKind, string>> = {
  fixed_credit: 'a_credit_order,a_credit_first_order',
  fixed_fufei: 'a_fufei_order,a_fufei_first_order',
  fixed_crowd: 'a_gongyi_order',
}

/** Counts a new order. A name that is missing leaves its place in the list empty. */
export function reportBooking(
  id: string,
  yyType: RewardKind,
  isChosen: boolean,
  { point_channel: point = '', gjzType }: { point_channel?: string; gjzType?: string },
): void {
  const kind = countedAs[yyType] ?? yyType
  // A point "mall_order" adds "mall_order,mall_finish". Only the first "order" in it is replaced,
  // and without a point both places stay empty.
  const order = [
    'global_clothes_order',
    isChosen ? 'fixed_order' : 'default_fixed_order',
    `${kind}_order`,
    point,
    point.replace('order', 'finish'),
  ].join(',')
  report(order, id)

  const names = [
    order,
    'global_clothes_new_user_order,global_clothes_new_user_order_cancel',
    'global_clothes_first_finish,global_clothes_finish',
    'brand_order,brand_new_user_order,brand_finish,brand_first_finish',
    'a_order,a_cancel,a_finish,a_first_order',
    namesOfKind[kind] ?? '',
  ]
  // These names are appended last, so the places of the others don't shift.
  if (gjzType === '1')
    names.push('hw_order,hw_new_user_first_order,hw_cancel,hw_first_order_cancel')
  pointReport(names.join(','), id)
}
