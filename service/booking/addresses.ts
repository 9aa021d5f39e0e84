/*
 * Keeps the address books of all users in one stored list and answers the app's calls on it.
 * Lookups go through `addressesOf` and `needAddress`, which narrow the list to the user who asks;
 * they hand out the stored objects themselves, so writing to one changes the data. Contact and
 * region are checked before anything is written.
 */
import { type Address, isMobile } from '../../rules/address'
import { deletionDone } from '../../rules/answers'
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { isRegion } from '../core/regions'
import { content, type Store } from '../core/store'
import { barredContact } from '../ledger/barredOrders'
import { needUser } from '../ledger/users'

/**
 * Samples for a first start; each owner has one address with status 1, the default.
 */
const addresses = content<Address[]>('addresses', () => [
  {
    itemid: '60218834',
    username: 'luniao',
    truename: '陈小鹭',
    mobile: '13800000001',
    province: '上海市',
    city: '上海市',
    district: '徐汇区',
    address: '漕溪北路398弄12号1602室',
    status: 1,
  },
  {
    itemid: '60347150',
    username: 'luniao',
    truename: '陈建国',
    mobile: '13900000028',
    province: '四川省',
    city: '成都市',
    district: '武侯区',
    address: '玉林西路147号院3栋2单元501',
    status: 0,
    high_use: 1,
  },
  {
    itemid: '60592206',
    username: 'luniao',
    truename: '卓玛',
    mobile: '13700000036',
    province: '西藏自治区',
    city: '拉萨市',
    district: '城关区',
    address: '八廓街北路15号',
    status: 0,
  },
  { itemid: '60718842', ...barredContact, status: 1 },
])

export const addressBook: Endpoints = {
  'user/listaddress'(call) {
    const list = addressesOf(call.store, needUser(call).username)
    // An empty book is answered with null instead of an empty list.
    return { data: list.length ? list : null }
  },

  'user/defaultaddress'(call) {
    makeDefault(call.store, needAddress(call))
    return { message: '设置成功' }
  },

  'user/addaddress'(call) {
    const { store, text } = call
    const { username } = needUser(call)
    // Counted before the new address goes in; the first one of a user becomes the default.
    const isFirst = !addressesOf(store, username).length
    // Numbers from 1e8 on have nine digits, so a new id can't meet an eight-digit one of the
    // samples. A refusal by one of the readers leaves the list untouched.
    const added: Address = {
      itemid: String(store.chance.between(1e8, 1e9)),
      username,
      ...readContact(text('truename'), text('telephone'), text('address')),
      ...readRegion(text('province'), text('city'), text('district')),
      status: Number(isFirst),
    }
    addresses(store).unshift(added)
    return { message: '添加成功' }
  },

  'user/editaddress'(call) {
    const { store, text } = call
    const address = needAddress(call)
    // Both readers run before `assign` writes, so a refused edit changes nothing. The status falls
    // to 0 and returns to 1 only when the request asks for it.
    Object.assign(address, {
      ...readContact(text('name'), text('mobile'), text('address')),
      ...readRegion(text('province'), text('city'), text('area')),
      status: 0,
    })
    if (text('status') === '1') makeDefault(store, address)
    return { message: '修改成功' }
  },

  'user/deladdress'(call) {
    const list = addresses(call.store)
    // `indexOf` works because `needAddress` gives the stored object, not a copy. It refuses an
    // unknown id before `splice` runs, which with -1 would remove the last entry of the list.
    list.splice(list.indexOf(needAddress(call)), 1)
    return { message: deletionDone }
  },
}

export function addressesOf(store: Store, username: string): Address[] {
  return addresses(store).filter((address) => address.username === username)
}

/** The address that a request names by its `itemid`; it belongs to whoever asks. */
function needAddress(call: Call): Address {
  const { username } = needUser(call)
  const itemid = call.need('itemid')
  // Searched among the user's own addresses, so somebody else's id gets the same refusal as one
  // that doesn't exist.
  const address = addressesOf(call.store, username).find((one) => one.itemid === itemid)
  if (!address) throw new Refusal('地址不存在，可能已经删除')
  return address
}

function makeDefault(store: Store, address: Address): void {
  // Sets the whole book in one pass: 1 for the given object, 0 for the user's others. It compares
  // objects, so `address` has to come from the store.
  for (const other of addressesOf(store, address.username)) other.status = Number(other === address)
}

function readContact(truename: string, mobile: string, address: string) {
  // Trimmed for the check alone; blanks around a name or address are stored as typed.
  if (!truename.trim() || !address.trim()) throw new Refusal('请填写完整信息')
  if (!isMobile(mobile)) throw new Refusal('手机号码有误，请填写正确的手机号码')
  return { truename, mobile, address }
}

/**
 * The three are checked together, so a district has to fit its city and province.
 */
function readRegion(province: string, city: string, district: string) {
  if (!isRegion(province, city, district)) throw new Refusal('请选择所在地区')
  return { province, city, district }
}
