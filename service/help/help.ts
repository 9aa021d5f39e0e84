import { type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { helpCategories } from './articles'
import { readWebPage } from '../core/webPages'

/** The customer-service centre. */
export const helpPages: Endpoints = {
  'brand/list': forAnyone(({ text }) => {
    const found = helpCategories.find(
      ({ catid, catname }) => catid === text('catid') || catname === text('catname'),
    )
    return { is_success: true, data: found?.articles ?? [] }
  }),

  /** One article, or a document that is a web page; the operator counts a view of it. */
  'brand/show': forAnyone(({ need }) => {
    const itemid = need('itemid')
    const articles = helpCategories.flatMap((one) => one.articles)
    const article = articles.find((one) => one.itemid === itemid)
    if (!article && !readWebPage(`/doc/show-${itemid}`).isFound) {
      throw new Refusal('这篇内容已经不在了')
    }
    return { data: article ?? { itemid } }
  }),

  /** The operator has texts checked; here a few words of usual advertisements don't pass. */
  'weapp/msgseccheck': forAnyone(({ text }) => {
    return {
      data: isRisky(text('content')) ? { errcode: 87014, errmsg: 'risky content' } : { errcode: 0 },
    }
  }),
}

export function isRisky(text: string): boolean {
  return /赌博|代开发票|办证|裸聊|高利贷/.test(text)
}
