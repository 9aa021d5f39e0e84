import { account } from './account'
import { achievements } from './achievements'
import type { Area } from './area'
import { books } from './books'
import { booking } from './booking'
import { campaigns } from './campaigns'
import { charity } from './charity'
import { community } from './community'
import { foundation } from './core'
import { eco } from './eco'
import { help } from './help'
import { home } from './home'
import { ledger } from './ledger'
import { mall } from './mall'
import { membership } from './membership'
import { messages } from './messages'
import { pets } from './pets'
import { records } from './records'
import { referral } from './referral'
import { rewards } from './rewards'
import { trade } from './trade'
import { wallet } from './wallet'

/** Everything that the service can do. */
export const areas: Area[] = [
  foundation,
  ledger,
  account,
  booking,
  books,
  campaigns,
  charity,
  wallet,
  referral,
  community,
  pets,
  eco,
  records,
  trade,
  home,
  help,
  messages,
  achievements,
  mall,
  rewards,
  membership,
]
