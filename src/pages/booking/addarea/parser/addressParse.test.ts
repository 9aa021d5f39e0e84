/*
 * Checks the address parser against the service's whole region tree, with texts as shops, apps and
 * people write them. Most cases look only at the first reading, the one that the form would offer.
 * The last tests cover the order of several readings and run through all districts of the tree.
 */
import { beforeEach, expect, test } from 'vitest'
import type { Province } from '@rules/address'
import { loadRegions } from '@/common/pickup/regionTree'
import { AddressParse, AREA, Utils } from './addressParse'
import { fillRegions } from './regions'

let regions: Province[]
beforeEach(async () => {
  regions = (await loadRegions())!
  // Tests that call `parse` directly or look into `AREA` need the regions filled beforehand; only
  // `getCitydata` fills them itself.
  fillRegions(regions)
})

const read = (text: string) => AddressParse.getCitydata(text, regions)[0]

const street = '文三路100号'
const westLake = ['浙江省', '杭州市', '西湖区', street]

// Each row holds a text and the expected province, city, district and street; name and mobile
// number are the same throughout. In the row with the order number, 2160813812345678901 contains
// 13812345678, which looks like a mobile number. It is passed over because digits surround it, the
// real number is taken together with its extension -6789, and the long number is then dropped.
test.each([
  // as shops and courier apps copy it
  ['收货人：张三，13800000001，所在地区：浙江省杭州市西湖区，详细地址：文三路100号', westLake],
  [
    '收货人: 张三\r\n手机号码: 86-13800000001\r\n所在地区: 浙江省 杭州市 西湖区\n详细地址: 文三路100号\n',
    westLake,
  ],
  ['姓名：张三\n手机号：+86 138 0000 0001\n地址：浙江省杭州市西湖区文三路100号', westLake],
  // as people write it
  ['张三 138-0000-0001 浙江杭州西湖区文三路100号', westLake],
  ['杭州市西湖区文三路100号 张三 +8613800000001', westLake],
  [
    '浙江省杭州市西湖区文三路100号 3幢 张三 8613800000001',
    [...westLake.slice(0, 3), `${street} 3幢`],
  ],
  ['13800000001张三 上海徐汇区漕溪北路398弄', ['上海市', '上海市', '徐汇区', '漕溪北路398弄']],
  ['重庆市云阳县人民路5号，张三，13800000001', ['重庆市', '县', '云阳县', '人民路5号']],
  ['张三 13800000001 吉林市船营区光华路1号', ['吉林省', '吉林市', '船营区', '光华路1号']],
  ['张三 13800000001 河北省承德县人民路5号', ['河北省', '承德市', '承德县', '人民路5号']],
  [
    '张三 13800000001 新疆和田地区和田县人民路5号',
    ['新疆维吾尔自治区', '和田地区', '和田县', '人民路5号'],
  ],
  // a street that is named like a region
  ['南京市鼓楼区山西路8号 张三 13800000001', ['江苏省', '南京市', '鼓楼区', '山西路8号']],
  [
    '浙江省杭州市西湖区文三路北京大厦东城座 张三 13800000001',
    [...westLake.slice(0, 3), '文三路北京大厦东城座'],
  ],
  // as people chat, with what apps copy along
  ['麻烦寄到杭州市西湖区文三路100号，收件人张三，电话13800000001，谢谢！', westLake],
  ['📍浙江省杭州市【西湖区】文三路100号 | 张三收\u202a138 0000 0001\u202c', westLake],
  [
    '张三 １３８０００００００１\n上海 上海市 徐汇区 漕河泾街道 文三路100号\n复制',
    ['上海市', '上海市', '徐汇区', `漕河泾街道 ${street}`],
  ],
  ['文三路100号 上海徐汇 手机13800000001 联系人 张三', ['上海市', '上海市', '徐汇区', street]],
  [
    '你好，我的地址是杭州市西湖区文三路100号（近学院路），我叫张三，电话是138 00000001',
    [...westLake.slice(0, 3), `${street}（近学院路）`],
  ],
  // without any blank, or with the marks of lists and orders
  ['浙江省杭州市西湖区文三路100号张三13800000001', westLake],
  ['1、张三 2、13800000001 3、杭州市西湖区文三路100号', westLake],
  ['订单编号：2160813812345678901\n张三 13800000001-6789/杭州西湖区文三路100号', westLake],
  ['文三路100号（张三收）(+86)13800000001 杭州西湖区', westLake],
  [
    '万科花园 3栋2单元501 杭州西湖区 张三 13800000001',
    [...westLake.slice(0, 3), '万科花园 3栋2单元501'],
  ],
  [
    '杭州市西湖区万科·城市花园3.2.501.张三.138.0000.0001',
    [...westLake.slice(0, 3), '万科城市花园3-2-501'],
  ],
  // districts that are written in another way than today's
  ['青岛市北区文三路100号 张三 13800000001', ['山东省', '青岛市', '市北区', street]],
  ['成都市双流县文三路100号 张三 13800000001', ['四川省', '成都市', '双流区', street]],
  ['浙江台州路桥区文三路100号 张三 13800000001', ['浙江省', '台州市', '路桥区', street]],
  // no district: none is made up
  ['杭州市文三路100号 张三 13800000001', ['浙江省', '杭州市', '', street]],
  ['黑龙江省哈尔滨中央大街1号 张三 13800000001', ['黑龙江省', '哈尔滨市', '', '中央大街1号']],
  ['上海市长宁路1027号 张三 13800000001', ['上海市', '上海市', '', '长宁路1027号']],
  [
    '上海市四川北路1350号虹口足球场 张三 13800000001',
    ['上海市', '上海市', '虹口区', '四川北路1350号虹口足球场'],
  ],
])('%j', (text, [province, city, area, details]) => {
  const expected = { name: '张三', mobile: '13800000001', province, city, area, details }
  expect(read(text)).toMatchObject(expected)
})

// 朝阳, 海南 and 高平 are names of regions too, and 朝阳 also stands in the street, so neither may be
// taken for the region of the address.
test.each([
  ['赵朝阳 13800000001 广州市天河区朝阳新村15号', '赵朝阳', '广州市天河区'],
  ['陈海南 13800000001 海南省儋州市和庆镇朝阳新村15号', '陈海南', '儋州市和庆镇'],
  ['高平 13800000001 天门市朝阳新村15号', '高平', '省直辖县天门市'],
])('a name that holds a region: %s', (text, name, region) => {
  const found = read(text)
  expect([found.name, found.city + found.area, found.details]).toEqual([
    name,
    region,
    '朝阳新村15号',
  ])
})

// 张建村 may be a name although it ends in 村, because it starts with a surname and has none of 家, 新
// or 花 before the ending; behind the region it must also come last. 李家村 has 家村 and stays in the
// street. 万和苑 would pass as a name, but 3幢 follows it.
test.each([
  // forms put blanks into short names
  ['王  芳 13800000001 杭州市西湖区文三路100号', '王芳', street],
  ['杭州市西湖区文三路100号 李 四 13800000001', '李四', street],
  ['王 杭州 西湖 文三路100号 13800000001', '王', street],
  // names that end as quarters do, and quarters that begin as names do
  ['杭州市西湖区文三路100号 张建村 13800000001', '张建村', street],
  ['张建村 13800000001 杭州市西湖区文三路100号 科技馆', '张建村', `${street} 科技馆`],
  ['杭州市西湖区文三路100号 万和苑 3幢 13800000001', '', `${street} 万和苑 3幢`],
  ['杭州市西湖区文三路100号 李家村 13800000001', '', `${street} 李家村`],
  ['杭州市西湖区 3号楼 黄河路 13800000001', '', '3号楼 黄河路'],
  // a street that is shorter than the name
  ['杭州市西湖区西溪 欧阳小明 13800000001', '欧阳小明', '西溪'],
])('the name and the street of %s', (text, name, details) => {
  expect(read(text)).toMatchObject({ name, area: '西湖区', details })
})

test('other numbers, and texts without a region', () => {
  // The order of taking numbers matters: mobile, telephone, postal code. Six digits would also fit
  // inside 12345678, so the postal code has to wait until the longer numbers are gone.
  const found = read('广东省深圳市南山区科技园 518057 张三 0755-12345678 13800000001')
  expect(found).toMatchObject({
    mobile: '13800000001',
    phone: '0755-12345678',
    zip_code: '518057',
    details: '科技园',
    code: '440305',
  })
  // Without a region the shortest plain piece becomes the name: 小李 has width 4, the other two
  // pieces 8 each.
  expect(read('明天下午 老地方见 小李')).toMatchObject({
    name: '小李',
    province: '',
    details: '明天下午 老地方见',
  })
  expect(AddressParse.parse('')).toEqual([])
  expect(AREA.area_list['440305']).toBe('南山区')
  // 张 counts twice and the three letters once each: 2 + 3 = 5.
  expect(Utils.strLen('张san')).toBe(5)
})

test('a district of several cities is guessed; with all strategies the best reading comes first', () => {
  const guesses = AddressParse.parse('鼓楼区中山路1号')
  expect(guesses.length).toBeGreaterThan(1)
  // A district alone doesn't settle the city, so these readings stay marked as guesses.
  expect(guesses.every(({ __parse }) => !__parse)).toBe(true)
  expect(guesses[0].code > guesses[1].code).toBe(true)

  // By the score in `rank`, a reading that starts with 1 gains 1 for the province, 2 for the city
  // with its district named as well, and 1 more for the district, which makes 5.
  const [best, ...others] = AddressParse.parse('江苏省南京市鼓楼区山西路1号', true)
  expect(best).toMatchObject({ city: '南京市', area: '鼓楼区', __type: 'parseByProvince' })
  expect(others.every(({ __parse }) => Number(__parse) <= Number(best.__parse))).toBe(true)
})

test('every district of the country is found again', () => {
  const failed = regions.flatMap((province) =>
    province.sub.flatMap((city) =>
      city.sub
        .map((district) => province.name + city.name + district.name)
        .filter((region) => {
          // The street follows without a blank, so the parser has to find the exact end of the
          // region's name.
          const [found] = AddressParse.parse(`张三 ${region}人民路1号`)
          return (
            found.province + found.city + found.area !== region || found.details !== '人民路1号'
          )
        }),
    ),
  )
  // Collecting the failures first makes a broken run list all regions concerned, not just the
  // first.
  expect(failed).toEqual([])
})
