/*
 * Looks up which bin a piece of rubbish goes in. A typed word is compared with the names in a
 * fixed table, first by how it ends and then by whether a name contains it. A match returns its
 * kind and advice, and the look-up is passed to rewardLookUp.
 */
import { type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { rewardLookUp } from './puzzlePages'

const kinds = {
  可回收物: {
    introduce: '<p>请清空、擦干、压扁后投放。旧衣旧书也可以预约上门回收。</p>',
    things:
      '报纸 纸箱 书 旧书 课本 塑料瓶 饮料瓶 易拉罐 玻璃瓶 旧衣服 衣服 牛仔裤 床单 背包 书包 鞋子 毛绒玩具 铁锅 手机 充电器 牛奶盒 泡沫箱',
  },
  有害垃圾: {
    introduce: '<p>请轻放，避免破损，投到红色的有害垃圾桶。</p>',
    things: '电池 充电电池 纽扣电池 灯管 荧光灯 过期药 药品 温度计 油漆 杀虫剂 指甲油 染发剂 X光片',
  },
  厨余垃圾: {
    introduce: '<p>请沥干水分，去掉包装后投放。</p>',
    things: '剩饭 菜叶 果皮 西瓜皮 香蕉皮 茶叶渣 鱼骨 鸡蛋壳 面包 咖啡渣 中药渣 鲜花 玉米棒 蛋糕',
  },
  '干垃圾/其他垃圾': {
    introduce: '<p>请尽量沥干水分后投放，不确定的也放在这里。</p>',
    things:
      '纸巾 餐巾纸 尿不湿 烟头 大骨头 贝壳 奶茶杯 外卖盒 保鲜膜 口罩 陶瓷碗 猫砂 头发 牙刷 榴莲壳',
  },
}

/**
 * These words also stand in the table above, so a tap on a suggestion finds an answer; keep that
 * true when changing either list.
 */
const hot = ['奶茶杯', '过期药', '旧衣服', '大骨头', '电池', '口罩', '榴莲壳', '旧书']

/** Tells where rubbish belongs. */
export const rubbish: Endpoints = {
  'formal/hotsearch': forAnyone(() => ({ data: hot.map((keyword) => ({ keyword })) })),

  'formal/show': forAnyone((call) => {
    const word = call.text('keyword').trim()
    if (!word) throw new Refusal('请输入您要查询的垃圾名字')
    const found = Object.entries(kinds).flatMap(([typename, { introduce, things }]) =>
      things.split(' ').map((thing) => ({ typename, introduce, thing })),
    )
    // a word ends in what the thing is: 手机电池 is a battery, 红豆面包 a bread
    const [named] = found
      .filter(({ thing }) => word.endsWith(thing))
      .toSorted((one, other) => other.thing.length - one.thing.length)
    // With no name at its end, the word may be part of a name, and table order decides: 骨 gives 鱼骨
    // (厨余垃圾) before it reaches 大骨头. An empty word would match the first name, hence the refusal
    // above.
    const match = named ?? found.find(({ thing }) => thing.includes(word))
    if (!match) throw new Refusal(`还没有收录“${word}”，换个说法试试吧`)
    const { typename, introduce } = match
    // Comes after both refusals, so a word that isn't found never gets here.
    rewardLookUp(call)
    return { data: { typename, introduce } }
  }),
}
