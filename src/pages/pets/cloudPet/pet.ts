import { type Code, isCode, isOn, type UnreadList } from '@rules/codes'
import { askList, askPart, askService, type Options, type Reply } from '@/common/askService'
import { signed } from '@/common/who'

/** A pet that lives in the app, as the service tells of it. */
export interface PetRecord {
  exist_pet?: Code
  /** 1 a cat, 2 a dog */
  type?: Code
  name?: string
  level?: Code
  /** the way to the next level, in percent */
  schedule?: Code
  /** grams in store, and those of a meal */
  food?: Code
  weight?: Code
  /** 1: it is hungry, it is thirsty, there is something to clean away */
  feed_status?: Code
  drink_water_status?: Code
  shovel_shit_status?: Code
  last_feed?: string
  next_feed?: string
  last_drink_water?: string
  next_drink_water?: string
  begin_shovel_shit?: string
  end_shovel_shit?: string
  /** 1: the rules have changed */
  rule_tc?: Code
  rate?: Code
  drink_charm?: Code
  shit_charm?: Code
}

export interface CareAnswer {
  /** 1: it has a new level, and that brings a gift */
  up_flag?: Code
  level?: Code
  get_gift?: Code
  mall_title?: string
  mall_thumb?: string
}

export interface RankRow {
  sort: Code
  avatar: string
  level: Code
  passport: string
  intimacy: Code
}

export interface FoodTask {
  image: string
  title: string
  counter: Code
  period_num: Code
  describe: string
  type: string
  is_done: Code
  button: string
  method: string
  url: string
  appid: string
  params: string
}

export const askPet = () =>
  askPart<PetRecord>('promotionanimal/adoptanimalshow', signed('username'), {
    loading: '加载中...',
  })

export const askRanking = () =>
  askPart<{ line: Code; list?: UnreadList<RankRow> }>(
    'promotionanimal/intimacy_rank',
    signed('username'),
    { byData: true },
  )

export const askTasks = () =>
  askList<FoodTask>(
    'promotion/tasklist',
    { ...signed('username', 'app'), type: 'adopt' },
    { byData: true },
  )

/** Whatever the user does with their pet: its refusal is told by the page. */
export function act<Data>(
  action: string,
  values = {},
  options: Options = {},
): Promise<Reply<Data>> {
  const request = { ...signed('username'), ...values }
  return askService(`promotionanimal/${action}`, request, { refusal: 'toast', ...options })
}

/** What the clean button, or a tap on the droppings' place, does. */
export function cleaning(pet: PetRecord): 'clean' | 'wait' | 'nothing' | 'feedFirst' {
  if (isOn(pet.shovel_shit_status)) return 'clean'
  if (isOn(pet.feed_status)) return 'feedFirst'
  return pet.begin_shovel_shit && pet.end_shovel_shit ? 'wait' : 'nothing'
}

/** A text of the service's that speaks of cats or dogs, whatever the pet is. */
export function inWordsOf(pet: PetRecord, text: string): string {
  const isCat = isCode(pet.type, 1)
  const [from, to] = isCat ? ['狗', '猫'] : ['猫', '狗']
  return text.replace(`${from}粮`, `${to}粮`).replace(from + from, to + to)
}
