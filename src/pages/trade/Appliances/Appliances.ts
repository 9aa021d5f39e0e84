import { ref, shallowRef } from 'vue'
import { type Address, defaultAddress, writeAddress } from '@rules/address'
import { applianceDays, openPeriods, periodTimes } from '@rules/appliances'
import { type Pickup, weekday } from '@rules/pickup'
import { pointReport } from '@/common/api'
import { askList, askService } from '@/common/askService'
import { applianceValues, get, postWith } from '@/common/jdRequest'
import { loadOnShow } from '@/common/loadOnShow'
import { outsideId } from '@/common/pickup/campaign'
import { explainBar } from '@/common/pickup/useBookingRefusal'
import { open } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { ask, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { useAppliance } from './useAppliance'

/** Has one big appliance fetched at home, for cash at the door. */
export function useAppliances() {
  const { channelId } = usePage().query
  if (channelId) globalState.channelId = channelId
  const names = ['global_user', 'global_user_unique', 'global_new_user_unique']
  pointReport([...names, 'appliances_browse', 'appliances_browse_unique'].join(','))

  const appliance = useAppliance()
  const userAddres = shallowRef<Address>()
  /** the chosen day and half of it */
  const pickup = ref<Pickup>()

  loadOnShow(
    async () => {
      if (!user.value) return []
      const request = { ...who('username', 'auth'), ...applianceValues(), version: 2 }
      return askList<Address>('user/listaddress', request, { send: get, refusal: 'login' })
    },
    (addresses) => (userAddres.value = defaultAddress(addresses)),
  )

  const { isBusy, once } = useBusy()
  const subs = once(async () => {
    if (!user.value) return open('/pages/login/login')
    const { chosen, facts } = appliance
    const place = userAddres.value
    if (!chosen.value || !place) return tell('请填写完整信息')
    if (!pickup.value) return void ask('请选择日期')
    const { date, brandtime } = pickup.value
    const now = new Date()
    if (!applianceDays(now).includes(date) || !openPeriods(date, now).includes(brandtime)) {
      pickup.value = undefined
      return void ask('上门时间已经过去，请重新选择')
    }

    const { type, category, img, typechoose, price } = chosen.value
    const attr = facts.value.map(({ answer }) => answer.name).join(' ')
    const whole_cate_name = facts.value.map(({ name, answer }) => ({
      key: name,
      values: [answer.name],
    }))
    const thing = { type, second_cate_id: category, attr, whole_cate_name }
    const [start, end] = periodTimes(brandtime)
    const { truename, mobile, province, city, district, address } = place
    const order = {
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
    const reply = await askService<{ id: string | number }>('kvt/form', order, {
      send: postWith({ options: JSON.stringify([thing]) }),
      loading: '正在提交',
      refusal: false,
    })
    const { ok, code, message = '', data } = reply
    if (!ok && code === 105) return explainBar(message)
    if (!ok) return void (message && tell(message, { title: '温馨提示' }))
    await open('/pages/bookqr/bookqr', {
      id: String(data?.id ?? ''),
      type: 'appliances',
      dizhi: writeAddress(place),
      time: `${weekday(date)} ${brandtime}`,
      date,
      phone: `${truename} ${mobile}`,
      chooseData: JSON.stringify({ img, typechoose, answer: attr, price }),
    })
  })

  return { appliance, userAddres, pickup, isBusy, subs }
}
