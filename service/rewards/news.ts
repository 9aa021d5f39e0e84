import type { Area } from '../area'

/** What the rewards tell of themselves elsewhere. */
export const news: Pick<Area, 'advertisements' | 'messages'> = {
  advertisements: {
    /** where a pickup tells what it has brought: the activities … */
    60: [
      { aid: '601', picture: 'ad/nextPickup.png', introduce: 'navt', url: '/pages/yuyue/yuyue' },
      { aid: '602', picture: 'ad/signIn.png', introduce: 'navt', url: '/pages/qiandao/qiandao' },
    ],
    /** … and the good causes for its hearts */
    93: [
      {
        aid: '931',
        picture: 'ad/hearts.png',
        introduce: 'navt',
        url: '/pages/crowdList/crowdList',
      },
    ],
  },
  messages: {
    luniao: [
      [
        5,
        true,
        {
          type: '2',
          title: '恭喜登上鹭鸟回收榜',
          subhead: '上榜礼在等您，填写收货信息就寄出。',
          thumb: 'message/boardGift.png',
          content: '<p>上周您登上了鹭鸟回收榜，快来登记领取上榜礼吧。</p>',
          app_url: '/pages/prizeForm/prizeForm',
        },
      ],
      [
        170,
        true,
        {
          type: '2',
          title: '往期上榜礼，看看都送了什么',
          subhead: '每周回收最多、贡献最多的鹭友都有礼物。',
          thumb: 'message/boardGift.png',
          content: '<p>每周回收最多、贡献最多的鹭友都有礼物。</p>',
          app_url: '/pages/prizeRecord/prizeRecord',
        },
      ],
      [
        44,
        true,
        {
          type: '2',
          title: '送您一张满30减8元券',
          subhead: '在“我的权益”里输入券码 QLN2026，马上到账。',
          content:
            '<p>年底了，谢谢您一直把旧衣交给我们。</p><p>券码：<b>QLN2026</b>。打开“我的权益”，在优惠券上方输入后点“兑换”，30天内有效。</p>',
          app_url: '/pages/drawlist/drawlist',
        },
      ],
    ],
  },
}
