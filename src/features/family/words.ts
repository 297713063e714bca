import type { FamilyActivityItem, FamilyMembership, FamilyRequest } from '@/core/api/records/family'
import { joined } from '@/core/format/lines'
import { wordsFor } from '@/core/wordsFor'
import { formatKes, type FamilyGroup, type FamilyRelationship } from '@/rules'

/** What a payer can allow an adult, in the order in which it is offered. Teens get sport only. */
export const ADULT_GROUPS = [
  'sports',
  'parking',
  'workspace',
  'stays',
  'car',
  'services',
  'venue',
] as const satisfies readonly FamilyGroup[]

const GROUP_LABEL: Readonly<Partial<Record<FamilyGroup, string>>> = {
  sports: 'Sport & fitness',
  parking: 'Parking',
  workspace: 'Workspaces',
  stays: 'Stays',
  car: 'Cars',
  services: 'Services',
  venue: 'Venues',
}

/** Some may book more than is offered here. */
export const groupLabel = (group: FamilyGroup) => GROUP_LABEL[group] ?? group

export const RELATIONSHIP_LABEL: Readonly<Record<FamilyRelationship, string>> = {
  spouse: 'Spouse / partner',
  child: 'Child',
  other: 'Other',
}

/** Why a booking wasn’t charged straight away. */
export const reasonLabel = wordsFor<FamilyRequest['reason'], string>(
  {
    over_month: 'over their monthly limit',
    over_booking: 'over their limit per booking',
    no_card: 'no card saved',
    card_failed: 'your saved card was refused',
  },
  (words) => words,
)

export const nameOf = ({ name, phone_masked }: FamilyMembership) => name ?? phone_masked

/** "KES 1,000 of KES 3,000 this month · up to KES 1,000 a booking" */
export const limitsText = ({
  spent_this_month_cents: spent,
  monthly_limit_cents: month,
  booking_limit_cents: booking,
}: FamilyMembership) =>
  joined(
    month === null ? 'No monthly limit' : `${formatKes(spent)} of ${formatKes(month)} this month`,
    booking !== null && `up to ${formatKes(booking)} a booking`,
  )

/** What has come back of a payment, from the place and from teammates. */
export const backCents = ({
  refunded_cents,
  shares_back_cents,
}: Pick<FamilyActivityItem, 'refunded_cents' | 'shares_back_cents'>) =>
  refunded_cents + shares_back_cents
