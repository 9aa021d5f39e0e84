/** What stands in a copied text to say what follows it; longer labels before those they contain. */
const ExcludeKeys = [
  '发件人',
  '收货信息',
  '收货地址',
  '收货人',
  '收件地址',
  '收件人',
  '收件',
  '收货',
  '联系人',
  '买家',
  '订单编号',
  '订单号',
  '联系电话',
  '联系方式',
  '姓名',
  '名字',
  '手机号码',
  '手机号',
  '邮政编码',
  '邮编',
  '电话',
  '所在地区',
  '省市区',
  '详细地址',
  '地址',
  '：',
  ':',
  '；',
  ';',
  '，',
  ',',
  '。',
  '、',
]

/** What people write around an address in a chat. 代收 and the name 丰收 are none of it. */
const chatter = new RegExp(
  [
    '[您你]好|谢谢[啦您你]?|麻烦|帮我|请?[寄送]到',
    '我?的?(?:地址|电话|手机号?|名字)[是叫]|我[叫是]|(?<![^\\s，,。])叫|[我家住]+在',
    '[（(](?:(?:收|先生|女士|小姐)[）)]|(?=[^（()）]*[^代（()）]收[）)]))',
    '([^代丰])收(?=[\\s，,。）)]|$)',
  ].join('|'),
  'g',
)

/** Emoji, frames, and the invisible marks around a number from the phone's contacts. */
const symbols = /(?!\+)[\p{S}\p{Cf}\ufe0f[\]【】！!.]/gu

/** The numbers of a list, and a mobile number that a shop has hidden. */
const noNumbers = /(?<!\S)\d[.、]|1\d\d\*+\d+/g

/** The text with blanks for whatever is no part of the address, and its mobile number in one piece. */
export function normalise(text: string): string {
  const plain = text
    .replace(/[０-９Ａ-Ｚａ-ｚ＋－]/g, (wide) => String.fromCharCode(wide.charCodeAt(0) - 0xfee0))
    .replace(/(?<=\d)[.–](?=\d(?!\d{10}))/g, '-')
    .replace(noNumbers, ' ')
    .replace(symbols, ' ')
    .replace(chatter, '$1 ')
  return ExcludeKeys.reduce((rest, key) => rest.replaceAll(key, ' '), plain)
    .replace(/\s+/g, ' ')
    .replace(/(\d{3})-(\d{4})-(\d{4})/g, '$1$2$3')
    .replace(/(\d{3}) (\d{4}) (\d{4})/g, '$1$2$3')
    .replace(/(?<!\d)(1[3-9]\d)[- ]?(\d{4})[- ]?(\d{4})(?!\d)/g, '$1$2$3')
}
