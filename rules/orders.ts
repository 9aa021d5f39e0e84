/** The states of a pickup order, as the service numbers them. */
export const orderStatus = {
  booked: 0,
  accepted: 101,
  collecting: 102,
  /** only seen among the courier's steps */
  pickedUp: 1021,
  inTransit: 103,
  signed: 104,
  cancelled: 110,
  deleted: 200,
} as const

export type OrderStatus = (typeof orderStatus)[keyof typeof orderStatus]

export const statusTexts: Record<OrderStatus, string> = {
  0: '预约成功',
  101: '已受理',
  102: '接货中',
  1021: '已取件',
  103: '运输中',
  104: '已签收',
  110: '已取消',
  200: '已删除',
}

/** What an order earns or gives, chosen at booking and sent as `fixed_type`. */
export type RewardKind =
  | 'fixed_credit' // coins
  | 'fixed_fufei' // cash
  | 'fixed_crowd' // school fees for poor students
  | 'fixed_animal' // food for stray animals
  | 'fixed_sell' // books for children
  | 'fixed_axzl' // supplies for children
  | 'fixed_ali' // a donation through Alipay
  | 'fixed_renew' // something new for old clothes
  | 'fixed_star' // the certificate of an island team
  | 'practice_certificate' // a student's certificate
  | 'fixed_qzone' // a month of QQ membership, on older orders

/** The weight bands of a booking, with about how many pieces of clothing each one means. */
export const weightBands = [
  { text: '5-10KG', pieces: '约20件' },
  { text: '10-20KG', pieces: '约40件' },
  { text: '20-50KG', pieces: '约60件' },
  { text: '50KG以上', pieces: '约150件', hint: '需拍照审核' },
]

/** The notes that can be ticked; each stands in front of the free note with a "；" behind it. */
export const noteTags = ['带打包袋', '超重包裹', '放门口了', '尽早联系']

/** The note of an order: the tag ticked last in the list comes first, and the free note last. */
export function writeNote(tags: string[], note: string): string {
  return tags.reduce((text, tag) => `${tag}；${text}`, note)
}

/** What a stored note was written from. Tags count at its beginning alone, since the rest is free. */
export function readNote(text: string): { tags: string[]; note: string } {
  const tags: string[] = []
  let note = text
  const isNext = (tag: string) => !tags.includes(tag) && note.startsWith(`${tag}；`)
  for (let tag = noteTags.find(isNext); tag; tag = noteTags.find(isNext)) {
    tags.push(tag)
    note = note.slice(tag.length + 1)
  }
  return { tags, note }
}
