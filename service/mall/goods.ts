/**
 * Everything that users can get, in one table: for coins, for yuan that coins or a coupon take
 * something off, or for old clothes. Numbers 811 to 813 and 1181 are kept for top-ups.
 */
const table = {
  801: {
    catid: '11',
    title: '再生棉帆布袋 日常通勤大容量',
    picture: 'mall/bag.png',
    coins: 300,
    level: 1,
  },
  802: {
    catid: '12',
    title: '竹纤维洗碗布 5条装',
    picture: 'mall/cloth.png',
    coins: 180,
    level: 1,
  },
  803: { catid: '11', title: '晴雨两用折叠伞', picture: 'mall/umbrella.png', coins: 980, level: 3 },
  804: {
    catid: '12',
    title: '316不锈钢保温杯 450ml',
    picture: 'mall/cup.png',
    coins: 1580,
    level: 4,
    hasPostage: true,
  },
  821: {
    catid: '13',
    title: '羊毛混纺围巾 男女同款',
    picture: 'mall/scarf.png',
    coins: 2680,
    level: 5,
  },
  822: {
    catid: '14',
    title: '便携蓝牙音箱 防水',
    picture: 'mall/speaker.png',
    coins: 4980,
    level: 6,
  },
  805: {
    catid: '13',
    title: '加绒保暖手套 三双装',
    picture: 'mall/gloves.png',
    yuan: 19.8,
  },
  806: {
    catid: '12',
    title: '不锈钢厨房刀具 三件套',
    picture: 'mall/knife.png',
    yuan: 31.9,
    coins: 200,
  },
  807: {
    catid: '15',
    title: '儿童防晒帽 可折叠大帽檐',
    picture: 'mall/hat.png',
    yuan: 25.5,
    coins: 100,
    options: [
      { name: '颜色', values: ['天蓝色', '米白色', '粉色'] },
      { name: '头围', values: ['48-52cm', '52-56cm'] },
    ],
    extra: [0, 0, 2],
    soldOut: ['1-1-0'],
  },
  831: { catid: '11', title: '硅藻泥吸水杯垫 四片装', picture: 'mall/coaster.png', coins: 160 },
  832: { catid: '11', title: '柠檬草洗衣皂 三块装', picture: 'mall/soap.png', coins: 260 },
  833: { catid: '12', title: '天然竹筷 十双礼盒', picture: 'mall/chopsticks.png', coins: 320 },
  834: {
    catid: '13',
    title: '纯棉中筒袜 五双装',
    picture: 'mall/socks.png',
    coins: 450,
    options: [{ name: '颜色', values: ['经典黑白', '莫兰迪色', '圣诞红绿'] }],
    extra: [0, 0, 50],
  },
  835: { catid: '15', title: '毛绒小熊 玩偶抱枕', picture: 'mall/teddy.png', coins: 680 },
  836: { catid: '16', title: '二十四色油画棒套装', picture: 'mall/crayons.png', coins: 560 },
  837: { catid: '11', title: '桌面绿植 水培小盆栽', picture: 'mall/plant.png', coins: 760 },
  838: { catid: '17', title: '防滑瑜伽砖 两块装', picture: 'mall/ball.png', coins: 890 },
  839: { catid: '12', title: '玻璃双耳杯 两只装', picture: 'mall/glass.png', coins: 520 },
  840: { catid: '14', title: 'LED护眼小台灯 三档调光', picture: 'mall/lamp.png', coins: 1280 },
  841: { catid: '17', title: '轻便双肩包 防泼水', picture: 'mall/backpack.png', coins: 1880 },
  842: { catid: '14', title: '无线静音鼠标', picture: 'mall/mouse.png', coins: 1360 },
  843: { catid: '14', title: '头戴式蓝牙耳机', picture: 'mall/headphones.png', coins: 3980 },
  844: { catid: '17', title: '折叠露营椅 承重120公斤', picture: 'mall/chair.png', coins: 2380 },
  851: {
    catid: '11',
    title: '加厚垃圾袋 抽绳款五卷',
    picture: 'mall/bin.png',
    yuan: 15.9,
    coins: 100,
  },
  852: {
    catid: '12',
    title: '麦饭石不粘平底锅 26厘米',
    picture: 'mall/pan.png',
    yuan: 69,
    coins: 900,
  },
  853: {
    catid: '13',
    title: '加绒牛仔裤 高腰显瘦',
    picture: 'mall/jeans.png',
    yuan: 89,
    options: [
      { name: '颜色', values: ['深蓝', '浅蓝'] },
      { name: '尺码', values: ['S', 'M', 'L', 'XL'] },
      { name: '裤长', values: ['九分', '长裤'] },
    ],
    soldOut: ['1-3-0', '1-3-1'],
    hasPostage: true,
  },
  854: { catid: '16', title: '儿童科普绘本 六册', picture: 'mall/books.png', yuan: 45, coins: 500 },
  855: {
    catid: '15',
    title: '宽口径婴儿奶瓶 240ml',
    picture: 'mall/bottle.png',
    yuan: 39.9,
  },
  856: {
    catid: '17',
    title: '羽毛球拍双拍 送三只球',
    picture: 'mall/badminton.png',
    yuan: 59,
    coins: 600,
  },
  857: {
    catid: '11',
    title: '抗菌牙刷 成人软毛八支',
    picture: 'mall/toothbrush.png',
    yuan: 12.8,
    coins: 100,
    hasPostage: true,
  },
  858: {
    catid: '501',
    title: '话费快充 30元 全国三网',
    picture: 'mall/phone.png',
    yuan: 30,
    coins: 150,
  },
  861: { catid: '481', title: '鹭鸟帆布袋 再生棉限定款', picture: 'mall/own-bag.png', coins: 520 },
  862: {
    catid: '481',
    title: '鹭鸟徽章 一套五枚',
    picture: 'mall/own-badge.png',
    coins: 180,
    limit: 3,
  },
  863: { catid: '481', title: '鹭鸟公仔 旧衣填充棉', picture: 'mall/own-bird.png', coins: 1080 },
  864: {
    catid: '481',
    title: '鹭鸟日历 2027年',
    picture: 'mall/own-calendar.png',
    yuan: 29.9,
    coins: 300,
  },
  7101: { title: '加厚环保购物袋 两只装', picture: 'renewals/7101.png', yuan: 19.9, isGift: true },
  7102: { title: '纯棉毛巾 吸水不掉毛', picture: 'renewals/7102.png', yuan: 25, isGift: true },
  7103: { title: '衣物收纳箱 66升可折叠', picture: 'renewals/7103.png', yuan: 39, isGift: true },
  7104: { title: '竹纤维抽纸 六包', picture: 'renewals/7104.png', yuan: 16.8, isGift: true },
  7105: { title: '便携折叠雨伞 晴雨两用', picture: 'renewals/7105.png', yuan: 35, isGift: true },
  7106: { title: '304不锈钢饭盒 双层保温', picture: 'renewals/7106.png', yuan: 49, isGift: true },
  7107: { title: '硅胶厨房手套 一双', picture: 'renewals/7107.png', yuan: 12.9, isGift: true },
  7108: { title: '挂式除味香片 四片装', picture: 'renewals/7108.png', yuan: 9.9, isGift: true },
  7109: { title: '儿童绘本 三册随机', picture: 'renewals/7109.png', yuan: 29.8, isGift: true },
  7110: { title: '防滑浴室地垫 加厚', picture: 'renewals/7110.png', yuan: 22, isGift: true },
  7201: { title: '旅行洗漱收纳包', picture: 'members/7201.png', yuan: 39, isGift: true },
  7202: { title: '便携折叠雨伞 黑胶防晒', picture: 'members/7202.png', yuan: 59, isGift: true },
  7203: { title: '316不锈钢保温壶 1.5升', picture: 'members/7203.png', yuan: 129, isGift: true },
  7204: { title: '加厚拉杆箱 20寸登机', picture: 'members/7204.png', yuan: 299, isGift: true },
  7301: { title: '316不锈钢保温杯', picture: 'lottery/thermos.png', yuan: 159, isGift: true },
  7302: { title: '扫地机器人', picture: 'lottery/robot.png', yuan: 1299, isGift: true },
  7303: { title: '头戴式降噪耳机', picture: 'lottery/headphone.png', yuan: 599, isGift: true },
  7304: { title: '再生棉四件套', picture: 'lottery/blanket.png', yuan: 329, isGift: true },
  7305: { title: '护眼台灯', picture: 'lottery/lamp.png', yuan: 189, isGift: true },
  // sold out: who booked a pickup for it before that has to be told
  7111: {
    title: '保温水壶 600ml',
    picture: 'renewals/7111.png',
    yuan: 45,
    isGift: true,
    stock: 0,
  },
  7401: { title: '猫咪玩偶钥匙扣', picture: 'pets/gift4.png', yuan: 15, isGift: true },
  7402: { title: '宠物双层食盆', picture: 'pets/gift6.png', yuan: 29, isGift: true },
  7403: { title: '爱宠主题帆布包', picture: 'pets/gift8.png', yuan: 35, isGift: true },
} satisfies Record<number, Omit<Goods, 'itemid'>>

/**
 * One row of the table with its number. The prices decide how goods are sold: coins alone, as 801
 * for 300; yuan alone, as 805 for 19.8; or yuan with coins that lower it, as 806. `extra` runs
 * parallel to the values of the first option, so [0, 0, 2] of 807 has one entry for each of the
 * three colours and has to grow with them. The table is checked with `satisfies`, which refuses a
 * misspelt field but keeps the row numbers as literal types for `findGoods`.
 */
export interface Goods {
  /**
   * The row's key as text, "801", since requests bring numbers as text and the lookups compare
   * with ===.
   */
  itemid: string
  /** its category; gifts have none */
  catid?: string
  title: string
  /** below the picture base */
  picture: string
  /** the price in coins; with a price in yuan, the coins that take something off */
  coins?: number
  /**
   * Missing or 0, it makes `coins` the price itself. Gifts have one too, though their order lines
   * carry an amount of 0.00.
   */
  yuan?: number
  /** up to three options, whose values are told by their places: "1-0-0" */
  options?: { name: string; values: string[] }[]
  /** what each value of the first option adds to the price, in its own currency */
  extra?: number[]
  /**
   * The combinations that can't be had, with one place for each option, counted from 0, and 0 for
   * an option that doesn't exist. "1-1-0" of 807 is the second colour, 米白色, in the second size,
   * 52-56cm; "1-3-0" and "1-3-1" of 853 are 浅蓝 in XL, in both lengths. Reordering the values of an
   * option changes what these keys mean.
   */
  soldOut?: string[]
  /** how many one user can buy, and how many there are of each kind */
  limit?: number
  /**
   * A missing number is not the same as 0, which 7111 uses for sold out, so test for undefined and
   * not for a falsy value.
   */
  stock?: number
  /** the member level from which the personal centre offers it */
  level?: number
  /**
   * Adds the 6 yuan of `postageOf`; on a gift it has no effect, because that function decides
   * gifts first.
   */
  hasPostage?: boolean
  /** only old clothes, or luck, bring it */
  isGift?: boolean
}

/**
 * Whole-number keys come out in rising order whatever their place in the table: 805 stands before
 * 821 here, though it is written after it. Gifts are in the list as well, so code that offers
 * goods for sale has to leave them out by `isGift`. The copies are shallow: `options`, `extra` and
 * `soldOut` are the table's own arrays, and changing one in place would change it for every
 * reader.
 */
export const goods: Goods[] = Object.entries(table).map(([itemid, one]) => ({ itemid, ...one }))

/**
 * For numbers written in the code: the compiler refuses one that isn't in the table, so nothing is
 * checked here. A number from a request belongs in `needGoods`. Each call builds a new object, so
 * compare goods by `itemid`; findGoods(835) is never the same object as the entry in `goods`.
 */
export function findGoods(itemid: keyof typeof table): Goods {
  return { itemid: String(itemid), ...table[itemid] }
}

/** "1": bought in coins, "2": in yuan, "3": in yuan that coins take something off. */
export function payTypeOf({ yuan, coins }: Goods): '1' | '2' | '3' {
  // Yuan has to be asked first: 806 has 31.9 yuan and 200 coins, and a test for coins would sell
  // it for the coins alone.
  if (!yuan) return '1'
  // 806 gives '3', while 805, with 19.8 yuan and no coins, gives '2'. Gifts have yuan only, so
  // they give '2' as well.
  return coins ? '3' : '2'
}
