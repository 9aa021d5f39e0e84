import { shownName } from '@/common/shownName'
import { settings } from '@/platform/settings'

/** A name beside a post: one as long as a mobile number hides its middle. */
export function postName(passport?: string | null): string {
  const name = passport ?? ''
  return name.length === 11 ? `${name.slice(0, 3)}****${name.slice(7)}` : name
}

/** A name anywhere else in the community, which somebody without one has all the same. */
export const personName = (passport?: string | null) => shownName(passport) || 'zaro'

/** Whether a comment's author speaks for the operator; nobody else can take these names. */
export function speaksOfficially(author: { passport: string; username: string }): boolean {
  return (
    ['青鹭鸟官方', '青鹭鸟'].includes(author.passport) ||
    author.username === settings.officialAccount
  )
}
