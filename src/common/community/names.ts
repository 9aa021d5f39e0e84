import { settings } from '@/platform/settings'

/** A name beside a post: one as long as a mobile number hides its middle. */
export function postName(passport?: string | null): string {
  return passport?.length === 11 ? hideMiddle(passport) : (passport ?? '')
}

/** A name anywhere else: only a mobile number hides its middle. */
export function personName(passport?: string | null): string {
  return /^1\d{10}$/.test(passport ?? '') ? hideMiddle(passport!) : passport || 'zaro'
}

function hideMiddle(name: string): string {
  return `${name.slice(0, 3)}****${name.slice(7)}`
}

/** Whether a comment's author speaks for the operator; nobody else can take these names. */
export function speaksOfficially(author: { passport: string; username: string }): boolean {
  return (
    ['青鹭鸟官方', '青鹭鸟'].includes(author.passport) ||
    author.username === settings.officialAccount
  )
}
