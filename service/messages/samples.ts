/*
 * Supplies the messages that a box holds when it is first opened: a prepared history for the
 * sample account, a single greeting for an account without samples. Each sample gives its age in
 * hours instead of a date, and the box turns that into a time when it opens, so the history looks
 * equally fresh whenever the service starts. The entries needn't stand in order of age, because
 * the box sorts them before it numbers them. The texts are put together once, when the module
 * loads, including the names taken from person.
 */
import { person } from '../core/people'
import type { Message, SampleMessage } from './messages'

/**
 * The text goes in as HTML, unescaped, which is what lets the samples set weights and names in
 * bold.
 */
const orderText = (text: string) => `<p>${text}</p>`

/** What the sample account has been told of pickups and by the operator. */
export const samples: SampleMessage[] = [
  [
    1,
    false,
    {
      type: '2',
      title: '换季旧衣回收，鹭鸟币翻倍',
      subhead: '本周预约上门回收满5公斤，鹭鸟币翻倍到账，还能抽保温杯。',
      thumb: 'message/season.png',
      content: '<p>本周预约上门回收满5公斤，鹭鸟币翻倍到账。</p>',
      app_url: 'home3',
    },
  ],
  [
    3,
    false,
    {
      type: '3',
      content: orderText(
        '您的旧衣回收订单9240573618812367已称重，共 <b>16.7公斤</b>，红包可以在“我的权益”领取，感谢您为环保出力！',
      ),
    },
  ],
  [
    20,
    false,
    {
      type: '4',
      content: orderText(
        `<b>${person('chengnan').passport}</b> 赞了您的帖子《一下午清出三大包，衣柜终于能呼吸了》`,
      ),
    },
  ],
  [
    26,
    false,
    {
      type: '1',
      title: '节假日上门回收时间安排',
      subhead: '节日当天暂停上门，第二天恢复正常，预约不受影响。',
      thumb: 'message/holiday.png',
      content:
        '<p>亲爱的用户：</p><p>节日当天快递小哥休息一天，暂停上门取件；<b>第二天恢复正常</b>。放假期间您仍然可以在线预约，我们会按预约顺序尽快安排。</p><ul><li>已预约节日当天的订单会顺延到次日</li><li>顺延后会有短信通知，不需要重新下单</li><li>想改时间，可以在“记录”里修改订单</li></ul><p>祝您节日快乐，家里常新！</p>',
    },
  ],
  [
    25,
    true,
    {
      type: '3',
      content: orderText('快递小哥已接下您的旧衣回收订单8193360274849025，请把衣物装袋放好。'),
    },
  ],
  [
    52,
    true,
    { type: '2', title: '每天签到领现金红包', content: '', app_url: '../qiandao/qiandao_win' },
  ],
  [
    75,
    true,
    {
      type: '1',
      content:
        '<p>您已升级为 <b>黄金会员</b>，生日礼、专属兑换等权益已经到账，可在个人中心查看。</p>',
    },
  ],
  [
    98,
    true,
    {
      type: '4',
      content: orderText(
        `<b>${person('ajie').passport}</b> 回复了您：“请问小朋友的绘本也可以一起收吗？”`,
      ),
    },
  ],
  [
    120,
    true,
    {
      type: '2',
      title: '山里的孩子收到了新书包',
      subhead: '上个月大家捐出的旧衣，换成了126个新书包，已经送到孩子们手里。',
      thumb: 'message/school.png',
      content:
        '<p>上个月，鹭友们一共捐出旧衣 <b>8,400公斤</b>，换成126个新书包和一批文具，送到了山区的三所小学。</p><p>孩子们画了画，想谢谢每一位寄来旧衣的人。每一件衣服，都去了更需要它的地方。</p>',
    },
  ],
  [
    154,
    true,
    {
      type: '3',
      content: orderText(
        '您的商城订单3304610378“316不锈钢保温杯 450ml”已发货，申通快递 773003304610378。',
      ),
    },
  ],
  [
    240,
    true,
    {
      type: '1',
      title: '旧衣去哪儿了？回收流向公开',
      subhead: '每一公斤旧衣的去向都有记录：再利用、再生纤维或公益捐赠。',
      content:
        '<p>很多朋友问：我的旧衣最后去了哪里？</p><ul><li><b>约六成</b>经过分拣、消毒后再次利用</li><li><b>约三成</b>做成再生纤维、隔音棉和保温材料</li><li><b>其余</b>按项目送往公益机构</li></ul><p>我们不填埋任何一件还能用的衣服。</p>',
    },
  ],
  [
    300,
    true,
    {
      type: '4',
      content: orderText(`<b>${person('laozhou').passport}</b> 关注了您，去他的主页看看吧。`),
    },
  ],
  [
    420,
    true,
    {
      type: '2',
      title: '鹭鸟币商城上新：会员专享价',
      subhead: '黄金会员兑换享九折，帆布袋、雨伞和收纳盒都有。',
      thumb: 'message/mall.png',
      content: '',
      app_url: 'widget://html/mall/mall_win',
    },
  ],
]

/**
 * The box keeps what this returns, so now is the time at which the box was first opened and
 * doesn't move with later calls.
 */
export function welcome(now: number): Message[] {
  const title = '欢迎来到青鹭鸟'
  const subhead = '三步把旧衣交给我们：在线预约、装袋、等快递小哥上门。'
  const text =
    '<p>很高兴认识您！把旧衣交给我们，只要三步：</p><ol><li>点下方的“下单回收”，选好地址和时间</li><li>把干净的旧衣装进袋子，5公斤起</li><li>快递小哥免费上门取走，称重后发放奖励</li></ol><p>有任何问题，随时联系客服。</p>'
  const message = { title, subhead, thumb: 'message/welcome.png', content: text }
  // The type is written here and not in the object above, where TypeScript would widen it to
  // string and no longer accept it as a Message. As the greeting has a title, it gets a page of
  // its own and isn't reported as a system message.
  return [{ itemid: '1', type: '1', sentAt: now, isRead: false, ...message }]
}
