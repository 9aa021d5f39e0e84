import { picture } from '@/platform/settings'

/** One of the operator's pictures for the achievements. */
export const art = (name: string) => picture(`image/ali/achievements/new/${name}.png`)
