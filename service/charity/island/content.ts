/** Projects that teams have carried out, or carry. */
export const teamProjects = [
  {
    project_id: '901',
    team: '601',
    act_title: '山区小学图书角',
    place: '云南 · 怒江',
    weight: '300',
    colour: '#2f9e6e',
    subject: 'books',
    steps: [
      ['选学校', '<p>三所小学，一共九个班，孩子们最想要的是讲动物的书。</p>'],
      ['运书', '<p>420本书消毒、编号，坐了三天的车。</p>'],
      ['开张', '<p>图书角开张那天，下课铃响了没有人出教室。</p>'],
    ],
  },
  {
    project_id: '902',
    team: '651',
    act_title: '高原冬衣包裹',
    place: '四川 · 甘孜',
    weight: '2000',
    colour: '#4f94c9',
    subject: 'coat',
    steps: [
      ['统计尺码', '<p>老师们量了186个孩子的身高。</p>'],
      ['分拣打包', '<p>每个包裹一件外套、一条裤子、一双袜子，都洗过、熨过。</p>'],
    ],
  },
  {
    project_id: '903',
    team: '661',
    act_title: '流浪动物过冬粮',
    place: '上海 · 闵行',
    weight: '300',
    colour: '#e0567a',
    subject: 'paw-prints',
    steps: [['送粮', '<p>120袋猫粮和狗粮送到三家救助站，够吃一个冬天。</p>']],
  },
] as const

/** What the operator offers to do together with a group. */
export const offers = [
  ['1', '流浪动物过冬粮', 36, 'animal-food', '#d9843b'],
  ['2', '山区小学图书角', 58, 'open-book', '#3a8f6e'],
  ['3', '高原冬衣包裹', 41, 'scarf', '#4f82c9'],
  ['4', '樟子松公益林', 17, 'evergreen-tree', '#4d8a4a'],
  ['5', '校园旧衣回收日', 72, 'school', '#b06a3a'],
  ['6', '商场门前的旧衣站', 12, 'department-store', '#8a5ac2'],
  ['7', '乡村球场添新球', 23, 'basketball', '#d1762e'],
  ['8', '敬老院的暖水袋', 19, 'hot-water-bottle', '#c4475f'],
  ['9', '企业环保一小时', 44, 'office-building', '#3f62d1'],
  ['10', '海滩捡拾日', 28, 'beach-with-umbrella', '#2f8f9e'],
  ['11', '旧牛仔改造课', 9, 'jeans', '#4a6fa5'],
] as const

/**
 * Title and text of each step, in the order in which they are shown. The page of an offer sends
 * these same three whichever offer is opened, so the wording has to suit all of them. The pairs
 * have the shape of the steps in teamProjects, and both go through entry in cooperation.ts. That
 * is why "as const" matters: without it a pair would widen to string[], which no longer fits the
 * two-item tuple that entry takes.
 */
export const offerSteps = [
  ['联系我们', '<p>填写团体名称和联系方式，三个工作日内有人给您回电。</p>'],
  ['定好日子', '<p>一起定下时间、地点和预计的重量，物料由我们准备。</p>'],
  ['回收和反馈', '<p>重量计入团体。项目完成后，您会收到图文反馈和电子证书。</p>'],
] as const
