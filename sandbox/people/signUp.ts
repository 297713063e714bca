import { bandForScore, handleBaseFromName, LEGAL_VERSION, NEW_RENTER_START_SCORE } from '@/rules'

import { newId } from '../ids'
import type { Person, World } from '../world'
import { newAccount } from './account'
import { holderOf } from './called'

function freeHandle(world: World, name: string) {
  const base = handleBaseFromName(name)
  for (let n = 2, handle = base; ; n++) {
    if (!holderOf(world, handle)) return handle
    handle = `${base}${n}`
  }
}

type SignUp = Pick<Person, 'phone' | 'email' | 'password' | 'google'> & {
  fullName: string
  phoneVerified: boolean
  emailVerified: boolean
}

export function addPerson(
  world: World,
  { fullName, phoneVerified, emailVerified, ...account }: SignUp,
) {
  const person = newAccount({
    ...account,
    id: newId(),
    record: {
      full_name: fullName,
      handle: fullName ? freeHandle(world, fullName) : null,
      phone_verified: phoneVerified,
      email_verified: emailVerified,
      kyc_status: 'none',
      licence_status: 'none',
      interests: [],
      wallet_balance_cents: 0,
      loyalty_tier: 'new',
      score_band: bandForScore(NEW_RENTER_START_SCORE),
      zuvo_score: NEW_RENTER_START_SCORE,
      completed_bookings: 0,
      member_since: new Date(world.now()).toISOString(),
      legal_version: LEGAL_VERSION,
      terms_version: LEGAL_VERSION,
    },
  })
  world.people.set(person.id, person)
  return person
}
