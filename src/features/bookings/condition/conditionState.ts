import type { Booking, BookingStatus } from '@/core/api/records/booking'
import type { BookingCondition } from '@/core/api/records/condition'
import { isTheirs } from '@/entities/booking/status'
import { groupOf, requiresConditionRecord, type ConditionRecordType } from '@/rules'

type Group = BookingCondition['group']
type Records = Pick<BookingCondition, 'checkout' | 'return'>

/** A venue isn't checked out: its owner photographs it before the event and after. */
const WORDS: Record<Group, Record<ConditionRecordType, string>> = {
  car: { checkout: 'Checkout', return: 'Return' },
  venue: { checkout: 'Pre-event', return: 'Post-event' },
}

/** "Checkout" or "Pre-event". What else may be handed over one day is checked out, too. */
export const wordFor = (group: Group, type: ConditionRecordType) =>
  (WORDS[group] ?? WORDS.car)[type]

/** Whether a booking's photos are taken and signed. Nothing was handed over where nobody came. */
export const hasConditionRecords = ({ listing, timer }: Pick<Booking, 'listing' | 'timer'>) =>
  Boolean(listing && requiresConditionRecord(groupOf(listing.category))) &&
  timer?.status !== 'no_show'

/** "✅ Checkout   ⏳ Return   ⚠️ possible damage" */
export function statusLine({ group, checkout, return: returned }: BookingCondition): string {
  const mark = (signed?: boolean) => (signed ? '✅' : '⏳')
  return [
    `${mark(checkout?.signed)} ${wordFor(group, 'checkout')}`,
    `${mark(returned?.signed)} ${wordFor(group, 'return')}`,
    ...(returned?.ai?.damageSuspected ? ['⚠️ possible damage'] : []),
  ].join('   ')
}

/** While there is a dispute, photos are taken and signed as after any booking: they decide it. */
const isOver = (status: BookingStatus) => status === 'completed' || status === 'disputed'

/** Whether both sides are shown where the photos stand. */
export const showsRecords = (booking: Pick<Booking, 'listing' | 'timer' | 'status'>) =>
  hasConditionRecords(booking) && (isTheirs(booking) || isOver(booking.status))

/**
 * Which record is next, and whether its photos are there already. Once the thing is back, only how it
 * came back counts.
 */
export function nextStep(
  { checkout, return: returned }: Records,
  status: BookingStatus,
): { type: ConditionRecordType; taken: boolean } | null {
  if (!checkout?.signed && !isOver(status)) {
    return { type: 'checkout', taken: checkout !== null }
  }
  if (returned?.signed || status === 'confirmed') return null
  return { type: 'return', taken: returned !== null }
}

/** A check that still runs doesn’t hold the money back. */
export const mayRelease = (
  { return: returned }: Records,
  { status, fundsReleasedAt }: Pick<Booking, 'status' | 'fundsReleasedAt'>,
): boolean =>
  status === 'completed' &&
  !fundsReleasedAt &&
  returned?.signed === true &&
  !returned.ai?.damageSuspected
