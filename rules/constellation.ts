/** The last day of each sign, the code of its picture and what is on it. */
export const signs = [
  { end: '01-19', name: '摩羯座', code: 'mj', subject: 'capricorn' },
  { end: '02-18', name: '水瓶座', code: 'sp', subject: 'aquarius' },
  { end: '03-20', name: '双鱼座', code: 'sy', subject: 'pisces' },
  { end: '04-19', name: '白羊座', code: 'by', subject: 'aries' },
  { end: '05-20', name: '金牛座', code: 'jn', subject: 'taurus' },
  { end: '06-21', name: '双子座', code: 'szi', subject: 'gemini' },
  { end: '07-22', name: '巨蟹座', code: 'jx', subject: 'cancer' },
  { end: '08-22', name: '狮子座', code: 'sz', subject: 'leo' },
  { end: '09-22', name: '处女座', code: 'cn', subject: 'virgo' },
  { end: '10-23', name: '天秤座', code: 'tc', subject: 'libra' },
  { end: '11-22', name: '天蝎座', code: 'tx', subject: 'scorpio' },
  { end: '12-21', name: '射手座', code: 'ss', subject: 'sagittarius' },
]

/** The sign of a birthday such as "1990-05-20". */
export function constellation(birthday: string): string {
  const date = birthday.slice(5)
  // the year ends within the sign that it begins with
  return (signs.find(({ end }) => date <= end) ?? signs[0]).name
}

/** Names the picture of a sign; the empty text for what is none. */
export function signCode(name: string): string {
  return signs.find((sign) => sign.name === name)?.code ?? ''
}
