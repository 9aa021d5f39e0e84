import { Refusal } from '../../core/endpoint'

interface Question {
  name: string
  /** the options with what each leaves of the price, in percent */
  options: Record<string, number>
}

const state: Question = {
  name: '使用情况',
  options: { 能正常使用: 100, 能开机但有故障: 62, 不能开机: 40 },
}
const look: Question = {
  name: '外观',
  options: { 完好或轻微磨损: 100, '有凹陷、锈迹或缺件': 80 },
}

/** What is asked about each category, with the price in yuan of the best answers. */
const categories: Record<string, { price: number; questions: Question[] }> = {
  83: {
    price: 180,
    questions: [
      { name: '箱门款式', options: { 双开门或多开门: 140, 三门: 110, 双门: 100, 单门: 60 } },
      state,
      look,
    ],
  },
  81: {
    price: 120,
    questions: [
      { name: '屏幕尺寸', options: { '55英寸及以上': 150, '40-54英寸': 100, '39英寸及以下': 60 } },
      { name: '屏幕', options: { 完好: 100, 有亮线或暗斑: 50, 碎裂: 20 } },
      state,
    ],
  },
  82: {
    price: 110,
    questions: [{ name: '款式', options: { 滚筒: 130, 波轮全自动: 100, 双缸: 55 } }, state, look],
  },
  ...Object.fromEntries(
    Object.entries({ 95: 130, 79: 620, 45: 380, 44: 280, 43: 210 }).map(([id, price]) => [
      id,
      { price, questions: [{ name: '内机和外机', options: { 都在: 100, 只有一台: 55 } }, state] },
    ]),
  ),
}

/** Each option's number, which differs in every category. */
function optionsOf(category: string) {
  const { questions } = needCategory(category)
  return questions.flatMap(({ name, options }, place) =>
    Object.entries(options).map(([value, share], index) => ({
      id: Number(category) * 100 + (place + 1) * 10 + index + 1,
      question: name,
      value,
      share,
    })),
  )
}

function needCategory(category: string) {
  if (!Object.hasOwn(categories, category)) throw new Refusal('暂不回收这种家电')
  return categories[category]
}

/** The questions as the app asks them. */
export function questionsOf(category: string) {
  const options = optionsOf(category)
  return needCategory(category).questions.map(({ name }) => ({
    name,
    items: options
      .filter(({ question }) => question === name)
      .map(({ id, value }) => ({ id, name: value })),
  }))
}

type Option = ReturnType<typeof optionsOf>[number]

/** The chosen option of each question, which an answer names by its number or in words. */
export function readAnswers(category: string, answers: string[]): Option[] {
  const { questions } = needCategory(category)
  const options = optionsOf(category)
  const chosen = questions.flatMap(
    ({ name }, place) =>
      options.find(
        ({ id, question, value }) =>
          question === name && [String(id), value].includes(answers[place]),
      ) ?? [],
  )
  if (answers.length !== questions.length || chosen.length !== questions.length) {
    throw new Refusal('请先回答完所有问题')
  }
  return chosen
}

/** What an appliance is worth. */
export function priceOf(category: string, chosen: Option[]): number {
  const share = chosen.reduce((product, option) => (product * option.share) / 100, 1)
  return Math.max(5, Math.round((needCategory(category).price * share) / 5) * 5)
}
