import { referralCodeFrom } from '@/rules'

import type { Person } from '../world'

/** An account as it is made: empty, but for what is given. */
export const newAccount = (
  given: Pick<Person, 'id' | 'phone' | 'record'> & Partial<Person>,
): Person => ({
  email: null,
  password: null,
  google: null,
  wrongTries: 0,
  lockedUntil: 0,
  referralCode: referralCodeFrom(Buffer.from(given.id.replaceAll('-', ''), 'hex')),
  formerHandles: [],
  invitedBy: null,
  credit: [],
  ...given,
})
