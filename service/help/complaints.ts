/*
 * Keeps what users write to customer service and answers it with a fixed text for its type once
 * enough time has passed. New records go to the front of a shared list, from which the other
 * endpoints pick those of the asking user. No status is stored: it is worked out from the time of
 * writing at each request. Apart from the list of types, the endpoints run behind a signature
 * check.
 */
import { pageOf } from '../core/paging'
import { minuteText } from '../../rules/dates'
import { questionProof } from '../../rules/signature'
import { type Call, type Endpoint, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { content } from '../core/store'
import { needUser } from '../ledger/users'

/** A question, a complaint or a suggestion to the customer service. */
interface Complaint {
  itemid: string
  username: string
  /**
   * A key of the types table. Reading a record looks it up there without a check, so a type must
   * stay in the table as long as records use it.
   */
  typeid: string
  /**
   * Kept as typed, line breaks included; detailed turns it into HTML when it is sent.
   */
  text: string
  pictures: string[]
  /** in milliseconds since 1970 */
  writtenAt: number
  /** the reported post */
  post?: string
}

/** What can be written about, with the answer that a person gets after a while. */
const types: Record<string, { typename: string; reply: string }> = {
  490: {
    typename: '上门取件',
    reply:
      '<p>您好，让您久等了，非常抱歉。我们已经联系网点核实情况，快递员会尽快与您电话约定新的上门时间。</p><p>以后遇到类似情况，也可以在订单里点“催促上门”。</p>',
  },
  491: {
    typename: '重量与奖励',
    reply:
      '<p>您好，我们调取了分拣中心的称重记录，重量以最后一次复称为准。奖励会在称重完成后自动发放，<b>一般不超过7天</b>。</p><p>如果到时仍未到账，请再留言给我们。</p>',
  },
  492: {
    typename: '商品与兑换',
    reply:
      '<p>您好，您反馈的商品问题已经转给仓库核实。确认后会为您补发或退回鹭鸟币，请留意进度消息。</p>',
  },
  493: {
    typename: '账户与登录',
    reply: '<p>您好，账户状态已经为您检查过。请退出后重新登录，如果仍有问题，请拨打客服电话。</p>',
  },
  494: {
    typename: '意见与建议',
    reply: '<p>谢谢您的建议！我们已经转给产品同事认真讨论，好点子会尽快出现在新版本里。</p>',
  },
  495: {
    typename: '举报社区内容',
    reply: '<p>感谢您的监督。我们已经核查了这条内容，并按社区规范做了处理。</p>',
  },
}

const pageSize = 10

/** The newest one comes first. */
const letters = content<Complaint[]>('complaints', () => [
  {
    itemid: '72950184',
    username: 'luniao',
    typeid: '494',
    text: '希望能增加晚上7点以后的上门时间，白天上班家里没有人。',
    pictures: [],
    writtenAt: Date.parse('2026-11-08T20:14'),
  },
  {
    itemid: '61830427',
    username: 'luniao',
    typeid: '491',
    text: '我在家称是13公斤，订单上显示12.5公斤，麻烦帮忙核对一下。',
    pictures: [],
    writtenAt: Date.parse('2026-09-21T09:32'),
  },
])

export const complaints: Endpoints = {
  'ask/type': forAnyone(() => ({
    data: Object.entries(types).map(([typeid, { typename }]) => ({ typeid, typename })),
  })),

  'ask/list': withProof('list', (call) => {
    const { username } = needUser(call)
    const mine = letters(call.store).filter((one) => one.username === username)
    return {
      data: pageOf(mine, call, pageSize).map((one) => ({
        itemid: one.itemid,
        typename: types[one.typeid].typename,
        status: statusOf(one, call),
        content: one.text,
        addtime: minuteText(one.writtenAt),
      })),
    }
  }),

  'ask/add': withProof('add', (call) => {
    const { username } = needUser(call)
    const { text, need, now, store } = call
    const typeid = need('typeid')
    // Object.hasOwn also turns away inherited names such as toString, which a plain look-up in the
    // table would find.
    if (!Object.hasOwn(types, typeid)) throw new Refusal('请选择类型！')
    // Added at the front because list pages through the records in stored order, the newest first.
    // Empty parts of img are dropped, so 'a,,b' gives two pictures.
    letters(store).unshift({
      itemid: String(call.store.chance.between(1e7, 1e8)),
      username,
      typeid,
      text: need('content'),
      pictures: text('img').split(',').filter(Boolean),
      writtenAt: now,
      post: text('qid') || undefined,
    })
    return { message: '提交成功，我们会尽快给您答复' }
  }),

  'ask/detailed': withProof('detailed', (call) => {
    const { username } = needUser(call)
    const itemid = call.need('itemid')
    // Both must match, so another user's id gets the same refusal as one that doesn't exist.
    const found = letters(call.store).find(
      (one) => one.itemid === itemid && one.username === username,
    )
    if (!found) throw new Refusal('没有找到这条记录')
    const status = statusOf(found, call)
    const { typename, reply } = types[found.typeid]
    const isAnswered = status === '已处理'
    return {
      data: {
        typename,
        content: writeHtml(found.text),
        img: found.pictures,
        status,
        reply: isAnswered ? reply : '',
        edittime: isAnswered ? minuteText(found.writtenAt + answeredAfter(call)) : '',
        editor: isAnswered ? '客服小鹭' : '',
      },
    }
  }),
}

/** A request of these carries a proof of its own. */
function withProof(action: string, answer: Endpoint['answer']): Endpoint {
  return {
    hasOwnProof: true,
    answer(call) {
      // The action's name is part of the proof, so a proof for list doesn't open detailed. The
      // check comes before the wrapped answer, which therefore neither reads nor changes records
      // when the sign is wrong.
      const proof = questionProof(call.settings.salt, call.need('timestamp'), action)
      if (call.need('sign') !== proof) throw new Refusal('签名有误，请求没有被接受')
      return answer(call)
    },
  }
}

/** An answer takes as long as three steps of an order; somebody looks at it after the first. */
function answeredAfter({ settings }: Call): number {
  // In milliseconds, to be added to writtenAt: a step of 60 seconds gives 3 * 1000 * 60 = 180000,
  // or three minutes.
  return 3 * 1000 * Number(settings.orderStepSeconds)
}

function statusOf({ writtenAt }: Complaint, call: Call): string {
  // The part of the wait that has passed. With a wait of 180000 ms, 60000 ms give exactly 1/3,
  // which already counts as 受理中, and 180000 ms give 1, which is 已处理. A changed step length also
  // shifts the status of records written earlier.
  const share = (call.now - writtenAt) / answeredAfter(call)
  if (share < 1 / 3) return '待受理'
  return share < 1 ? '受理中' : '已处理'
}

/** What a user has typed, as HTML that shows just that. */
export function writeHtml(text: string): string {
  // One pass replaces the four characters, so the & of a new entity isn't escaped again: < becomes
  // &#60; and stays so.
  const escaped = text.replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`)
  // Has to follow the escaping, or the brackets of <br> would be escaped too and show as text.
  return escaped.replaceAll('\n', '<br>')
}
