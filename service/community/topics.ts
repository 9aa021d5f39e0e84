import type { Advertisement } from '../core/advertisements'

/** What people write about. */
export interface Topic {
  gid: string
  title: string
  content: string
  /** one of the drawn photos */
  photo: string
  /** 507: only the operator writes here; 506: won prizes; 500: everything else */
  catid: string
}

export const questionTopic = '290'
export const prizeTopic = '477'
export const checkInTopic = '325'

const ordinary = '500'

/** The official topic's number is a setting. */
export function topicsOf(officialTopic: string): Topic[] {
  return [
    topic(
      '304',
      '我的环保日常',
      'bagsAtDoor',
      '一次回收、一只布袋、一杯自带杯的咖啡，都值得记一笔。',
    ),
    topic(
      checkInTopic,
      '回收打卡',
      'scales',
      '今天寄出了几公斤？晒出你的回收袋，和大家一起攒重量。',
    ),
    topic(
      '312',
      '衣柜断舍离',
      'wardrobe',
      '留下穿得上的，送走用得着的。收纳方法、前后对比都来聊。',
    ),
    {
      ...topic(officialTopic, '青鹭鸟公告', 'whereTo', '官方动态：旧衣流向、公益进展、活动通知。'),
      catid: '507',
    },
    topic('318', '旧物改造', 'curtainTote', '窗帘变布袋，牛仔裤变花盆。手作教程和翻车现场都欢迎。'),
    {
      ...topic(prizeTopic, '我中奖啦', 'prize', '天天抽奖的幸运儿都在这里，晒奖品，沾好运。'),
      catid: '506',
    },
    topic('360', '流浪动物的家', 'shelter', '旧毛衣、旧毯子，是它们过冬的窝。晒晒你帮过的小家伙。'),
    topic(
      '331',
      '给孩子的旧衣',
      'kidsClothes',
      '孩子长得快，小衣服去哪儿了？聊聊转送、捐赠和回收。',
    ),
    topic('958', '低碳出行', 'bicycle', '走路、骑车、坐公交，每天少排一点点。'),
    topic('340', '旧书漂流', 'bookCorner', '读完的书，下一位读者在等。'),
    topic('345', '宿舍回收站', 'dormitory', '毕业季、换季季，宿舍楼下的回收故事。'),
    {
      ...topic('482', '晒证书勋章', 'medal', '点亮了新勋章、拿到了新证书？晒出来让大家夸夸。'),
      catid: '506',
    },
    topic('371', '极简生活', 'fewThings', '少买一件，多用一年。'),
  ]
}

/** Questions have lists of their own; only a home page leads to their topic. */
export const questions = topic(
  questionTopic,
  '答疑解惑',
  'bagsAtDoor',
  '回收、收纳、旧物去向，有不明白的就问邻居。',
)

function topic(gid: string, title: string, photo: string, content: string): Topic {
  return { gid, title, photo, content, catid: ordinary }
}

/** What lies over the newest posts, and the only ways to the older lists. */
export const communityAdvertisements: Record<string, Advertisement[]> = {
  87: [
    {
      aid: '871',
      picture: 'community/adQuestions.png',
      introduce: 'navt',
      url: '/pages/QandA/QandA',
    },
    {
      aid: '872',
      picture: 'community/adNews.png',
      introduce: 'navt',
      url: '/pages/newstopic/newstopic',
    },
  ],
  76: [
    {
      aid: '761',
      picture: 'community/adPickup.png',
      introduce: 'navt',
      url: '/pages/yuyue/yuyue',
    },
  ],
}
