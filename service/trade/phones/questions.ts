import { Refusal } from '../../core/endpoint'
import type { PhoneModel } from './catalogue'

interface Question {
  name: string
  isMultiple?: boolean
  /** the options, each with the share of the price that it leaves, in percent */
  options: Record<string, number>
}

/** What the partner asks about every phone; those that need no answer come last. */
const questions: Question[] = [
  { name: '购买渠道', options: { 大陆国行: 100, 港澳台或其他国家: 93, 官换机或官翻机: 84 } },
  { name: '存储容量', options: { '512G及以上': 112, '256G': 100, '128G': 92, '64G及以下': 83 } },
  {
    name: '屏幕显示',
    options: { 显示正常: 100, '有亮点、色斑或老化': 72, '漏液、花屏或不显示': 35 },
  },
  {
    name: '屏幕外观',
    options: { 完好无划痕: 100, 有细微划痕: 95, 有明显划痕或磕碰: 86, 屏幕碎裂: 55 },
  },
  { name: '边框背板', options: { 完好无磕碰: 100, 有轻微磕碰或掉漆: 94, '碎裂、弯曲或缺失': 68 } },
  { name: '维修情况', options: { 无拆修: 100, 更换过电池或后盖: 90, 更换过屏幕或主板: 70 } },
  { name: '账号锁', options: { 已退出账号: 100, 无法退出账号: 20 } },
  {
    name: '功能问题（没有可不选）',
    isMultiple: true,
    options: {
      指纹或面容异常: 82,
      拍照异常: 85,
      通话或听筒异常: 88,
      '无线、蓝牙异常': 90,
      充电异常: 90,
      按键异常: 95,
    },
  },
  {
    name: '随机配件（没有可不选）',
    isMultiple: true,
    options: { 原装充电器: 101, 包装盒: 101, 购机发票: 102 },
  },
]

const options = questions.flatMap(({ name, isMultiple, options: texts }, place) =>
  Object.entries(texts).map(([value, share], index) => ({
    id: (place + 1) * 10 + index + 1,
    question: name,
    isMultiple,
    value,
    share,
  })),
)

/** The questions as the partner sends them. */
export const questionList = questions.map(({ name, isMultiple }) => ({
  attrName: name,
  attrType: isMultiple ? 2 : 1,
  valueList: options
    .filter(({ question }) => question === name)
    .map(({ id, value }) => ({ id, value })),
}))

/** What a phone in such a condition is worth, and the condition in words. */
export function assess(
  model: PhoneModel,
  optionText: string,
): { price: number; condition: string } {
  const ids = optionText.split(',').filter(Boolean).map(Number)
  const chosen = options.filter(({ id }) => ids.includes(id))
  const isAnswered = ({ name, isMultiple }: Question) =>
    isMultiple || chosen.filter(({ question }) => question === name).length === 1
  if (chosen.length !== ids.length || !questions.every(isAnswered)) {
    throw new Refusal('请先完成手机状况的选择')
  }
  const share = chosen.reduce((product, one) => (product * one.share) / 100, 1)
  const condition = chosen.map(({ question, value }) => `${plain(question)}:${plain(value)}`)
  return {
    price: Math.max(5, Math.round((model.price * share) / 5) * 5),
    condition: condition.join(','),
  }
}

/** The list of pairs has no room for commas, nor for a hint. */
function plain(text: string): string {
  return text.replace(/（.*）/, '').replaceAll(',', '、')
}
