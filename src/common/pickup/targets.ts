import type { UnreadList } from '@rules/codes'

/** What a project for stray animals needs. */
interface Aid {
  aid: string | number
  /** its name, such as 猫粮 */
  aidtext: string
  aidlogo: string
  /** the kilograms of clothes that are still missing */
  weight: number | string
  /** grams for a kilogram of clothes */
  aid_setting: number | string
}

export interface AnimalProject {
  itemid: string | number
  head: UnreadList<string>
  aid: UnreadList<Aid>
  /** a text for each of `aid` */
  aid_content: UnreadList<string>
}
