/*
 * Serves the operator's articles and the comments that readers leave under them. Articles are
 * constants, while comments live in the store, start from a few samples and grow as users post.
 * Reading is open to anyone; posting needs a user and adds either a new comment or a reply to an
 * existing one. Both ways of reading comments go through describe, which looks up the names and
 * formats the times, so the two answers keep the same shape.
 */
import { dayText, minuteText } from '../../rules/dates'
import { slotAnswer } from '../core/advertisements'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { type PersonName } from '../core/people'
import { content } from '../core/store'
import { needUser, personOf } from '../ledger/users'

interface Article {
  /**
   * also names the article's picture, and is what a comment's article refers to
   */
  itemid: string
  catid: string
  title: string
  introduce: string
  /** days ago, and how often it was read */
  age: number
  hits: number
  content: string
  subject: string
}

/**
 * The two values that catid takes here; the list endpoint compares them with the text that was
 * sent, so they are strings.
 */
const column = '138'
const related = '186'

/** What the operator tells of the help that it pays for itself. */
export const articles: Article[] = [
  {
    itemid: '2301',
    catid: column,
    title: '把暖气送进三间教室',
    introduce: '海拔3200米的教学点，今年冬天孩子们不用再戴着手套写字。',
    age: 6,
    hits: 3120,
    content:
      '<p>教学点只有三位老师、四十一个孩子。去年冬天，教室里最低到过零下六度。</p><p>我们自费为三间教室装了电暖气，换了窗户的密封条，又请县里的电工检查了线路。</p><p>校长说，今年的作业本上，字写得整齐多了。</p>',
    subject: 'heater',
  },
  {
    itemid: '2287',
    catid: column,
    title: '一台洗衣机和四十床被子',
    introduce: '寄宿的孩子每两周能洗一次被子了。',
    age: 31,
    hits: 2410,
    content:
      '<p>寄宿学校里最小的孩子七岁，被子洗一次要走半小时到河边。</p><p>我们送去了一台洗衣机和四十床替换的被子，生活老师排了一张洗被子的时间表。</p>',
    subject: 'bed',
  },
  {
    itemid: '2198',
    catid: related,
    title: '旧衣服去了哪里：跟着一个包裹走三天',
    introduce: '从上门取件到分拣中心。',
    age: 48,
    hits: 8866,
    content: '<p>第一天取件，第二天到分拣中心，第三天称重、分拣、消毒。</p>',
    subject: 't-shirt',
  },
  {
    itemid: '2176',
    catid: related,
    title: '整理衣柜的三个小办法',
    introduce: '换季前先把不穿的挑出来。',
    age: 75,
    hits: 6402,
    content: '<p>先全部拿出来，再按一年内穿没穿过分成两堆，最后只把第一堆挂回去。</p>',
    subject: 'coat',
  },
]

interface Comment {
  commentid: string
  article: string
  username: string
  /**
   * in milliseconds; describe turns it into text
   */
  at: number
  content: string
  /** an editor's has no user */
  replies: { username: string; at: number; content: string }[]
}

const hour = 3_600_000

/**
 * Hours count back from the time given to this function, for replies as well as comments: a
 * comment at 20 with a reply at 18 was answered two hours later. Posting changes the list in
 * place, so it depends on getting the stored array itself and not a copy.
 */
const comments = content<Comment[]>('articleComments', (now) => {
  const entry = (
    commentid: string,
    article: string,
    username: PersonName,
    hours: number,
    text: string,
    replies: [username: PersonName | '', hours: number, text: string][] = [],
  ): Comment => ({
    commentid,
    article,
    username,
    at: now - hours * hour,
    content: text,
    replies: replies.map(([by, ago, words]) => ({
      username: by,
      at: now - ago * hour,
      content: words,
    })),
  })
  return [
    entry('91001', '2301', 'ajie', 20, '我小时候的教室也是这样，看哭了。需要志愿者修窗户吗？', [
      ['', 18, '谢谢您！明年开春会招募一批志愿者，到时在社区里通知。'],
      ['yiyi', 12, '我也想报名，带孩子一起去。'],
    ]),
    entry('91002', '2301', 'laozhou', 44, '线路一定要查好，大功率电器别接在一个插座上。', [
      ['', 43, '已经请县里的电工逐间检查过，放心。'],
    ]),
    entry('91003', '2287', 'chengnan', 300, '被子我家也有新的，怎么寄？'),
  ]
})

export const articlePages: Endpoints = {
  'news/list': forAnyone((call) => {
    const { text, settings } = call
    // A request with an adid wants the advertisements of that slot, and its catid is not looked
    // at.
    if (text('adid')) return slotAnswer(call)
    const data = articles
      .filter(({ catid }) => catid === text('catid'))
      .map(({ itemid, title, introduce }) => ({
        itemid,
        title,
        introduce,
        thumb: `${settings.pictureBase}/articles/${itemid}.png`,
      }))
    return { data }
  }),

  'news/show': forAnyone(({ need, now }) => {
    const id = need('itemid')
    const article = articles.find(({ itemid }) => itemid === id)
    if (!article) throw new Refusal('文章不存在或已删除')
    const { title, age, hits, content: text } = article
    // Counted back from the moment of the call, so an article with age 6 is six days old whenever
    // it is read. Comments have fixed times instead.
    const editdate = dayText(new Date(now - age * 24 * hour))
    return { data: { title, editdate, hits, content: text } }
  }),

  'news/comment_list': forAnyone((call) => ({
    data: comments(call.store)
      .filter(({ article }) => article === call.need('id'))
      .map((one) => describe(one, call)),
  })),

  'news/commentinfo': forAnyone((call) => ({
    data: comments(call.store)
      .filter(({ commentid }) => commentid === call.need('commentid'))
      .map((one) => describe(one, call)),
  })),

  'news/comment'(call) {
    const { username } = needUser(call)
    // Trimmed first, so that a text of blanks counts as empty and blanks at the ends do not use up
    // the 500. The length is in UTF-16 units, which makes many emoji count as two.
    const text = call.text('content').trim()
    if (!text) throw new Refusal('请输入评论内容')
    if (text.length > 500) throw new Refusal('评论最多500字')
    const said = { username, at: call.now, content: text }
    const list = comments(call.store)
    const cid = call.text('cid')
    // With a cid this is a reply, and the article's id is not needed. Replies go to the end,
    // oldest first, while new comments go to the front of the list.
    if (cid) {
      const comment = list.find(({ commentid }) => commentid === cid)
      if (!comment) throw new Refusal('这条评论已经删除')
      comment.replies.push(said)
      return { message: '回复成功' }
    }
    const commentid = String(call.store.chance.between(1e6, 1e7))
    // need('id') runs before unshift does, so a request refused for a missing id leaves the list
    // as it was.
    list.unshift({ commentid, article: call.need('id'), ...said, replies: [] })
    return { message: '评论成功' }
  },
}

/**
 * A reply without a user comes from an editor: it gets groupid 1 instead of 6, and no person is
 * looked up for it.
 */
function describe({ commentid, username, at, content: text, replies }: Comment, { store }: Call) {
  return {
    commentid,
    username,
    passport: personOf(store, username).passport,
    addtime: minuteText(at),
    content: text,
    child_reply: replies.map((reply) => ({
      groupid: reply.username ? 6 : 1,
      passport: reply.username && personOf(store, reply.username).passport,
      addtime: minuteText(reply.at),
      content: reply.content,
    })),
  }
}
