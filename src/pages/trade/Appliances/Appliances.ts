/*
 * Books the pickup of one big appliance and passes the result to the page that follows. The sheet
 * supplies a settled choice, the default address supplies the place, and the user picks a day and
 * half-day. Submitting checks these in turn, builds the request together with the query for the
 * next page, and hands both to a wish that can send the order or look for one already booked. An
 * order that was found or made opens the QR page; a refusal is shown in a dialog.
 */
import { ref } from 'vue'
import { writeAddress } from '@rules/address'
import { applianceDays, openPeriods, periodTimes } from '@rules/appliances'
import { isStillOpen } from '@rules/dates'
import { type Pickup, weekday } from '@rules/pickup'
import type { Values } from '@rules/signature'
import { pointReport } from '@/common/api'
import { askService, showRefusal } from '@/common/askService'
import { applianceValues, postWith } from '@/common/jdRequest'
import { outsideId } from '@/common/pickup/campaign'
import { findBooked, pickupsAgain } from '@/common/pickup/findBooked'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { askBook } from '@/common/trade/useApplianceAddress'
import { useDefaultAddress } from '@/common/account/useDefaultAddress'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { useWish } from '@/common/useWish'
import { ask, tell } from '@/platform/dialogs'
import { onVisit } from '@/platform/page'
import type { Query } from '@/platform/pages'
import { useAppliance } from './useAppliance'

const confirm = '我知道了'

interface Order {
  values: Values
  /** what is known of the appliance, as a text */
  options: string
  /** what the page that follows shows */
  success: Query
}

/** Has one big appliance fetched at home, for cash at the door. */
export function useAppliances() {
  const names = ['global_user', 'global_user_unique', 'global_new_user_unique']
  pointReport([...names, 'appliances_browse', 'appliances_browse_unique'].join(','))

  const appliance = useAppliance()
  const { address: userAddres, untilKnown } = useDefaultAddress(() => askBook())
  /** the chosen day and half of it */
  const pickup = ref<Pickup>()
  // each visit chooses anew, so that nobody who comes back from an order sends it again unawares
  onVisit(() => (pickup.value = undefined))

  const { fulfil, follow } = useWish<Order>({
    // The refusal is kept quiet here because subs shows it itself at the end, under its own title.
    send: ({ values, options }) =>
      askService('kvt/form', values, {
        send: postWith({ options }),
        loading: '正在提交',
        refusal: false,
      }),
    look: ({ values }) => findBooked(values),
    ...pickupsAgain,
  })

  const { isBusy, once } = useBusy()
  /** Books the pickup of the appliance. */
  const subs = once(async () => {
    if (!user.value) return open('/pages/login/login')
    // The address may still be loading. Without this wait, a quick tap would be told that
    // information is missing.
    if (!(await untilKnown())) return undefined
    const { chosen, facts } = appliance
    const place = userAddres.value
    // Only a choice settled in the sheet counts; a draft that is still open or was left does not.
    if (!chosen.value || !place) return tell('请填写完整信息', { confirm })
    // The dialog isn't awaited, so subs finishes at once and doesn't stay busy while the message
    // is on screen.
    if (!pickup.value) return void ask('请选择日期')
    const { date, brandtime } = pickup.value
    // Both the day and the half-day are tested against the same moment: a date that is still
    // offered may have a period that is no longer open.
    const isOpen = (moment: Date) =>
      applianceDays(moment).includes(date) && openPeriods(date, moment).includes(brandtime)
    // The time was picked earlier and the page may have stood open since, so it is tested again
    // just before sending. A time that has passed is cleared, which forces a new choice.
    if (!isStillOpen(isOpen, new Date())) {
      pickup.value = undefined
      return void ask('上门时间已经过去，请重新选择')
    }

    const { type, category, img, typechoose, price } = chosen.value
    // The answers go out twice, as one text and as pairs with their questions. A fridge might give
    // "双门 能正常使用 完好或轻微磨损". The power of an air conditioner is in neither, since facts leaves it
    // out; it travels as the category and in the remarks.
    const attr = facts.value.map(({ answer }) => answer.name).join(' ')
    const whole_cate_name = facts.value.map(({ name, answer }) => ({
      key: name,
      values: [answer.name],
    }))
    const thing = { type, second_cate_id: category, attr, whole_cate_name }
    const [start, end] = periodTimes(brandtime)
    const { truename, mobile, province, city, district, address } = place
    // The half-day is sent as separate start and end times, while the next page gets its original
    // wording. The estimate goes into weight and the name of the appliance into remarks.
    const values = {
      ...applianceValues(),
      method: 'add',
      version: 3,
      type: 'appliances',
      username: user.value.username,
      channel: globalState.channelId,
      name: truename,
      mobile,
      province,
      city,
      district,
      address,
      date,
      brandtime: start,
      brandendtime: end,
      weight: price,
      remarks: typechoose,
      outuid: outsideId(),
    }
    // Everything the next page shows is fixed before sending; only the order's id is added later,
    // once the outcome has one.
    const success = {
      type: 'appliances',
      username: values.username,
      dizhi: writeAddress(place),
      time: `${weekday(date)} ${brandtime}`,
      date,
      phone: `${truename} ${mobile}`,
      chooseData: JSON.stringify({ img, typechoose, answer: attr, price }),
    }
    // The service takes a list of things, so the single appliance is wrapped in an array before it
    // becomes text.
    const outcome = await fulfil({ values, options: JSON.stringify([thing]), success })
    if (!outcome) return
    // Three outcomes are told apart: nothing at all ends quietly, an id leads on to the next page,
    // and what remains carries a refusal.
    if ('id' in outcome) {
      const next = () => open('/pages/bookqr/bookqr', { id: outcome.id, ...success })
      return follow(next, '预约成功，可在“记录”中查看')
    }
    await showRefusal(outcome.refusal, { title: '温馨提示' })
  })

  return { appliance, userAddres, pickup, isBusy, subs }
}
