/*
 * Serves the places where people bring things themselves: the categories with their brands, a list
 * that can be filtered and sorted by distance, and the page of one station. Stations point into
 * the table of categories by index, and the same index names their pictures, which are described
 * here as drawings under the paths that the answers use. A station has no stored number: its place
 * in the array serves as one, given out by the list and read back by the page.
 */
import gcoord from 'gcoord'
import { distanceOf } from '../../rules/town'
import type { Drawings } from '../core/drawing'
import { type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'

/** Where people bring things themselves, by what is taken there. */
const categories = [
  { type: '旧衣回收点', brands: ['鹭鸟驿站', '暖衣计划'] },
  { type: '图书漂流角', brands: ['鹭鸟书社', '街角书屋'] },
  { type: '爱心商店', brands: ['再生小铺', '暖衣计划'] },
  { type: '手机回收点', brands: ['换机屋'] },
]

interface Station {
  /**
   * The kind [2, 1] means the third category and the second brand within it, so reordering either
   * list would move stations to another category or brand.
   */
  name: string
  /** the place of its category, and of its brand there */
  kind: [category: number, brand: number]
  address: string
  /** in degrees, as maps of China draw it */
  position: [longitude: number, latitude: number]
  /**
   * Without one, a station is shown as '进行中'. It is only a label: a station that has ended is
   * still listed.
   */
  condition?: string
  promotion?: string
}

/**
 * New stations belong at the end, because the number of a station is its place here plus one, and
 * inserting one earlier would shift the numbers after it.
 */
const stations: Station[] = [
  {
    name: '鹭鸟驿站 · 徐汇滨江店',
    kind: [0, 0],
    address: '上海市徐汇区龙腾大道2555号1层',
    position: [121.4592, 31.1789],
    promotion:
      '<p>带来满2公斤的干净旧衣，现场称重，<b>鹭鸟币当场到账</b>。</p><p>周六日上午有志愿者教大家把旧牛仔裤改成收纳袋，不用报名，带上剪刀就行。</p>',
  },
  {
    name: '鹭鸟书社 · 天平路漂流角',
    kind: [1, 0],
    address: '上海市徐汇区天平路320弄口',
    position: [121.4381, 31.1998],
    promotion: '<p>放下一本，带走一本。绘本、小说、工具书都欢迎，请别放教材和考卷。</p>',
  },
  {
    name: '再生小铺 · 漕溪北路店',
    kind: [2, 0],
    address: '上海市徐汇区漕溪北路88号地下一层',
    position: [121.4362, 31.1912],
    promotion: '<p>店里卖的是翻新过的二手好物，收入的一半用来给山区学校买冬衣。</p>',
  },
  {
    name: '换机屋 · 徐家汇店',
    kind: [3, 0],
    address: '上海市徐汇区肇嘉浜路1111号3层',
    position: [121.4398, 31.1953],
    promotion: '<p>旧手机现场检测，当面清除资料，十分钟拿到报价。</p>',
  },
  {
    name: '暖衣计划 · 康健社区站',
    kind: [0, 1],
    address: '上海市徐汇区桂林西街101弄居委会旁',
    position: [121.4163, 31.1664],
    condition: '已结束',
    promotion: '<p>这一季的冬衣已经送往青海，明年十月再见。</p>',
  },
  {
    name: '街角书屋 · 武康路店',
    kind: [1, 1],
    address: '上海市徐汇区武康路376号',
    position: [121.4372, 31.2083],
    promotion: '<p>捐三本书，换一杯热饮。</p>',
  },
  {
    name: '鹭鸟驿站 · 龙华店',
    kind: [0, 0],
    address: '上海市徐汇区龙华路2778号',
    position: [121.4525, 31.1757],
    promotion: '<p>床单、被套、窗帘也收，请先洗净晾干。</p>',
  },
  {
    name: '暖衣计划 · 田林路商店',
    kind: [2, 1],
    address: '上海市徐汇区田林路140号',
    position: [121.4186, 31.1741],
    promotion: '<p>十元一件，孩子长得快，衣服接着穿。</p>',
  },
  {
    name: '鹭鸟驿站 · 长宁来福士店',
    kind: [0, 0],
    address: '上海市长宁区长宁路1191号地下二层',
    position: [121.4242, 31.2186],
    promotion: '<p>每天10点到21点，有人值守。</p>',
  },
  {
    name: '换机屋 · 静安寺店',
    kind: [3, 0],
    address: '上海市静安区愚园路68号',
    position: [121.4451, 31.2245],
    condition: '装修中',
  },
  {
    name: '鹭鸟书社 · 四川北路漂流角',
    kind: [1, 0],
    address: '上海市虹口区四川北路1689号',
    position: [121.4836, 31.2579],
    promotion: '<p>每月最后一个周日换新书单。</p>',
  },
  {
    name: '再生小铺 · 五角场店',
    kind: [2, 0],
    address: '上海市杨浦区邯郸路600号',
    position: [121.5139, 31.2996],
    promotion: '<p>学生证九折，毕业季帮您把宿舍里的好东西留给学弟学妹。</p>',
  },
]

/**
 * Logos and tints are matched to the categories by index, so a new category needs an entry in
 * both.
 */
const logos = ['t-shirt', 'books', 'shopping-bags', 'mobile-phone']
const tints = ['#ffe1da', '#e4f1dc', '#fff0cf', '#e0ecfb']

/**
 * Each category yields four pictures: for the first, stations/0.png as its logo and
 * stations/0-1.png to stations/0-3.png as banners. The station page asks for just these three, so
 * both have to change together.
 */
export const stationDrawings: Drawings = Object.fromEntries(
  categories.flatMap(({ type }, index) => [
    [`stations/${index}.png`, { kind: 'tile', subject: logos[index], colour: tints[index] }],
    ...[
      { subject: 'convenience-store', more: '门口有醒目的红色招牌' },
      { subject: logos[index], more: '放进箱子前请先打包' },
      { subject: 'smiling-face-with-smiling-eyes', more: '志愿者在等您' },
    ].map(({ subject, more }, photo) => [
      `stations/${index}-${photo + 1}.png`,
      { kind: 'banner', subject, words: type, more, colour: tints[index], size: [750, 420] },
    ]),
  ]),
)

export const stationPages: Endpoints = {
  'offline/categorylist': forAnyone(({ settings }) => ({
    data: categories.map(({ type, brands }, index) => ({
      type,
      brand: brands.map((name) => ({
        name,
        logo: `${settings.pictureBase}/stations/${index}.png`,
      })),
    })),
  })),

  /** The nearest stations first, once the phone's position is known. */
  'offline/list': forAnyone((call) => {
    const [type, brand] = [call.text('type'), call.text('brand')]
    // The latitude comes first here, unlike in a station's position. An empty text gives latitude
    // 0 and no longitude, which counts as an unknown position.
    const [latitude, longitude] = call.text('origins').split(',').map(Number)
    const found = stations
      .map((station, index) => ({ ...station, itemid: String(index + 1) }))
      .filter(({ kind: [category, own] }) => {
        const { type: itsType, brands } = categories[category]
        // Brands are compared by name, so '暖衣计划' without a type finds stations in two categories,
        // while an empty filter lets everything through.
        return (!type || type === itsType) && (!brand || brand === brands[own])
      })
      .map((station) => {
        const [itsLongitude, itsLatitude] = station.position
        const place = { longitude: itsLongitude, latitude: itsLatitude }
        // With no position every distance is 0, and the sort, being stable, leaves the stations in
        // the order of the array.
        const away = latitude && longitude ? distanceOf(place, { latitude, longitude }) : 0
        return { ...station, away }
      })
      .toSorted((one, other) => one.away - other.away)
    // Distances are in kilometres: 0.45 is shown as 450m and 2.34 as 2.3km, while 0 stays the
    // number 0 instead of becoming a text.
    const data = pageOf(found, call, 8).map(({ itemid, kind, name, address, condition, away }) => ({
      itemid,
      logo: `${call.settings.pictureBase}/stations/${kind[0]}.png`,
      name,
      address,
      offline_condition: condition ?? '进行中',
      distance: away && (away < 1 ? `${Math.round(away * 1000)}m` : `${away.toFixed(1)}km`),
    }))
    return { data }
  }),

  'offline/show': forAnyone(({ text, settings }) => {
    // An empty number leads to place -1 and a text that is no number to NaN; both find nothing and
    // are refused like a number past the end.
    const station = stations[Number(text('offlineid')) - 1]
    if (!station) throw new Refusal('没有找到这个驿站')
    const { name, kind, address, position, condition, promotion = '' } = station
    const picture = `${settings.pictureBase}/stations/${kind[0]}`
    // Positions are kept in GCJ02, but this answer gives them in BD09, still longitude first. The
    // list does no such conversion and measures from the stored values.
    const [jingdu, weidu] = gcoord.transform(position, gcoord.GCJ02, gcoord.BD09)
    const data = {
      name,
      logo: `${picture}.png`,
      offline_condition: condition ?? '进行中',
      address,
      promotion,
      thumbs: {
        thumb1: `${picture}-1.png`,
        thumb2: `${picture}-2.png`,
        thumb3: `${picture}-3.png`,
      },
      jingdu: jingdu.toFixed(6),
      weidu: weidu.toFixed(6),
    }
    return { data }
  }),
}
