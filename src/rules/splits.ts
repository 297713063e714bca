/** A booking that a team pays together. */
import { assertCents, CENTS_PER_KES } from './money'
import { HOUR_MS, MINUTE_MS } from './time'

/** How long after the booking's end shares are still collected. */
export const SPLIT_COLLECTION_AFTER_END_MS = 72 * HOUR_MS
export const SPLIT_REMINDER_COOLDOWN_MS = 10 * MINUTE_MS
export const SPLIT_MAX_REMINDERS = 5
/** Teammates, the organiser not counted. */
export const SPLIT_MAX_MEMBERS = 22

/** What teams pay of a booking between them: its deposit comes back, and sponsors give their part. */
export const teamsPartCents = ({
  totalCharged,
  depositAmount,
  sponsorPaidCents = 0,
}: {
  totalCharged: number
  depositAmount: number
  sponsorPaidCents?: number
}): number => Math.max(0, totalCharged - depositAmount - sponsorPaidCents)

/**
 * Equal shares in whole shillings, the organiser's first, which takes the remainder too:
 * KES 1,000 among three is 334, 333 and 333.
 */
export function splitShares(totalCents: number, people: number): number[] {
  assertCents(totalCents, 'totalCents')
  if (!Number.isInteger(people) || people < 1) {
    throw new Error('people must be a positive integer')
  }
  const share = Math.floor(totalCents / (people * CENTS_PER_KES)) * CENTS_PER_KES
  const others = new Array<number>(people - 1).fill(share)
  return [totalCents - share * others.length, ...others]
}
