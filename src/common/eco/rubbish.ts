/** Where rubbish can belong: its tile's name, picture and line, and what the service calls it. */
export const rubbishKinds = [
  {
    name: '可回收物',
    line: 'RECYCLABLE',
    art: 'rececy',
    typename: '可回收物',
    about: '适合回收、能再利用的东西，如纸、塑料瓶、玻璃、金属和旧衣服。',
    how: '清空、擦干、压扁后投放；旧衣旧书也可以预约上门回收。',
  },
  {
    name: '不可回收物',
    line: 'OTHER WASTE',
    art: 'canrececy',
    typename: '干垃圾/其他垃圾',
    about: '不能回收也没有害处的东西，如用过的纸巾、大骨头、陶瓷和外卖盒。',
    how: '尽量沥干水分后投放，不确定的也放在这里。',
  },
  {
    name: '有害垃圾',
    line: 'HAZARDOUS',
    art: 'youhai',
    typename: '有害垃圾',
    about: '对人和环境有害的东西，如电池、灯管、过期药和油漆。',
    how: '轻放，避免破损；易碎的连同包装一起投放。',
  },
  {
    name: '厨余垃圾',
    line: 'PERISHABLE',
    art: 'chuyu',
    typename: '厨余垃圾',
    about: '容易腐烂的东西，如剩饭、菜叶、果皮和茶叶渣。',
    how: '沥干水分，去掉包装后投放。',
  },
]
