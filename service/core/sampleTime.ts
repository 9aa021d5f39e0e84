import type { Call } from './endpoint'
import { content } from './store'

type Moment = Pick<Call, 'store' | 'now'>

const first = content('firstDay', (now) => ({ at: now }))

/** When the data began: what sample content announces comes so many days after that. */
export const dataBegan = ({ store }: Moment) => first(store).at

/** From when a sample project counts its days: one that is over keeps them, a running one stays as fresh as it was. */
export const countedFrom = (call: Moment, { isOver }: { isOver?: boolean }) =>
  isOver ? dataBegan(call) : call.now
