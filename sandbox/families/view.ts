import type {
  FamilyAccount,
  FamilyMembership,
  FamilyRequest,
  MyFamily,
} from '@/core/api/records/family'
import { FAMILY_MAX_MEMBERS, maskPhone } from '@/rules'

import { iso } from '../http'
import { termsForOthers } from '../payments/bill'
import type { PaymentRequest } from '../payments/records'
import { isOpenRequest } from '../payments/requests'
import type { Person, World } from '../world'
import { familyOf, invitationsTo, payerName, placeOf } from './families'
import type { Family, Relative } from './records'
import { spentFor } from './spending'
import { ageOf } from './teens'

const limitsOf = ({ groups, monthlyLimitCents, bookingLimitCents, overLimit }: Relative) => ({
  groups,
  monthly_limit_cents: monthlyLimitCents,
  booking_limit_cents: bookingLimitCents,
  over_limit: overLimit,
})

/** The person's own place in a family, and who else would like to pay for them. */
export function ownFamily(world: World, person: Person): MyFamily {
  const place = placeOf(world, person.id)
  const invites = invitationsTo(world, person).map(({ family, relative }) => ({
    id: relative.id,
    payer_name: payerName(world, family),
    monthly_limit_cents: relative.monthlyLimitCents,
  }))
  if (!place) return { member: null, invites }
  const { family, relative } = place
  const { monthlyLimitCents, status, kind } = relative
  const spentCents = spentFor(world, family, person.id)
  return {
    invites,
    member: {
      payer_name: payerName(world, family),
      status,
      kind,
      ...limitsOf(relative),
      spent_this_month_cents: spentCents,
      left_this_month_cents:
        monthlyLimitCents === null ? null : Math.max(0, monthlyLimitCents - spentCents),
      card_on_file: family.card !== null && !family.card.paused,
    },
  }
}

const viewRelative = (world: World, family: Family, relative: Relative): FamilyMembership => {
  const { id, name, phone, personId, status, kind, relationship, dateOfBirth } = relative
  return {
    id,
    name,
    phone_masked: maskPhone(phone),
    status,
    kind,
    relationship,
    age: dateOfBirth ? ageOf(dateOfBirth, world.now()) : null,
    spent_this_month_cents: personId ? spentFor(world, family, personId) : 0,
    ...limitsOf(relative),
  }
}

function viewRequest({ id, from, bill, ...request }: PaymentRequest): FamilyRequest {
  const { title, startsAt } = termsForOthers(bill)
  return {
    id,
    member: from,
    amount_cents: request.amountCents,
    listing: title,
    start: iso(startsAt),
    status: request.status,
    reason: request.reason as FamilyRequest['reason'],
    failure_code: request.failureCode ?? null,
    expires_at: iso(request.expiresAt),
  }
}

/** Those whom somebody pays for, and what waits for them. */
export function accountOf(world: World, payer: Person): FamilyAccount {
  const family = familyOf(world, payer)
  const { isRefused: _, ...card } = family.card ?? {}
  return {
    members: family.relatives.map((relative) => viewRelative(world, family, relative)),
    requests: [...world.requests.values()]
      .filter((request) => request.payerId === payer.id && isOpenRequest(request))
      .map(viewRequest),
    card: family.card && (card as FamilyAccount['card']),
    card_payments: true,
    max_members: FAMILY_MAX_MEMBERS,
    teen_accounts: true,
  }
}
