/**
 * The people whom a first start brings beside the sample accounts. Reviews, messages, group buys,
 * donors and posts all speak of them; their pictures follow from their user names. `gender` is 1 for
 * men and 2 for women.
 */
const samplePeople = {
  xiaoman: {
    passport: '小满',
    about: '两只猫的家长，每到换季就大扫除',
    birthday: '1996-04-12',
    gender: 2,
  },
  laozhou: {
    passport: '小区热心人老周',
    about: '退休电工，帮全楼的老邻居约上门回收',
    birthday: '1959-10-03',
    gender: 1,
  },
  yiyi: {
    passport: '一一妈妈',
    about: '孩子长得快，小衣服都去了更需要的地方',
    birthday: '1988-07-25',
    gender: 2,
  },
  chenchen: {
    passport: '晨晨晨跑',
    about: '每天五公里，跑鞋穿旧了就寄出去',
    birthday: '1993-01-18',
    gender: 1,
  },
  chengnan: {
    passport: '城南阿姨',
    about: '爱收拾，爱跳舞，衣柜永远留三成空',
    birthday: '1962-05-09',
    gender: 2,
  },
  ajie: {
    passport: '爱读书的阿杰',
    about: '小学语文老师，给山里的孩子攒绘本',
    birthday: '1985-11-30',
    gender: 1,
  },
  qinghe: {
    passport: '青禾',
    about: '旧牛仔裤改造爱好者，最近在做布包',
    birthday: '1991-03-15',
    gender: 2,
  },
  dashu: {
    passport: '大树同学',
    about: '大学环保社团，宿舍楼回收站的站长',
    birthday: '2005-08-02',
    gender: 1,
  },
  nuannuan: {
    passport: '暖暖的毛衣',
    about: '外婆织的毛衣舍不得扔，拆了再织一件',
    birthday: '1994-12-06',
    gender: 2,
  },
  haifeng: {
    passport: '海风吹过',
    about: '在青岛捡海滩垃圾的第三年',
    birthday: '1990-06-20',
    gender: 1,
  },
  meizi: {
    passport: '梅子黄时',
    about: '极简生活第二年，只留穿得上的衣服',
    birthday: '1987-02-27',
    gender: 2,
  },
  azhe: {
    passport: '阿哲修东西',
    about: '能修的不换，能换的不扔',
    birthday: '1983-09-11',
    gender: 1,
  },
}

export type PersonName = keyof typeof samplePeople

export const people = Object.keys(samplePeople) as PersonName[]

export function person(username: PersonName) {
  return { username, avatar: avatarOf(username), ...samplePeople[username] }
}

/** When one of them joined, in milliseconds since 1970. */
export function joinedAt(username: PersonName): number {
  return Date.parse('2024-03-02') + people.indexOf(username) * 41 * 86_400_000
}

/** The address of anybody's picture. */
export function avatarOf(username: string): string {
  return `/api/avatar/show.php?username=${encodeURIComponent(username)}`
}
