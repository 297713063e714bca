/*
 * Builds the sentences of the joining form from plain values: the cover by a pass, the button's
 * title and the note about waiting. The functions keep no state, and the caller decides beforehand
 * whether the pass is used.
 */
import type { OwnPack } from '@/core/api/records/activity'
import { countOf, inHours } from '@/core/format/figures'
import { WAITLIST_OFFER_MS, formatKes } from '@/rules'

import { nameOfCover } from '../passes/covering'

export function coverText(own: OwnPack, isUsed: boolean): string {
  // The pass is there but doesn't pay for this choice, as with 2 spots.
  if (!isUsed)
    return `🎟️ Your ${nameOfCover(own)} covers 1 spot. Pick 1 to join free, or pay for a group.`
  if (!own.classesTotal) return '🎟️ Covered by your monthly pass — free.'
  // The count is the one before this join: 8 classes with 7 used reads "1 left", and a missing
  // classesUsed counts as 0.
  return `🎫 Uses 1 class from your pack (${own.classesTotal - (own.classesUsed ?? 0)} left) — free.`
}

type Order = {
  isEvent: boolean
  isWaitlist: boolean
  spots: number
  totalCents: number
  /** Used for this date. */
  pass: OwnPack | null
  company?: string
}

/** What the joining button says. */
export function joinTitle({
  isEvent,
  isWaitlist,
  spots,
  totalCents,
  pass,
  company,
}: Order): string {
  // The order of these checks matters. useJoin's totalCents is still above 0 when a pass covers
  // the place, so pass must be tested before the price.
  if (isWaitlist) return 'Join the waitlist'
  if (pass) return `Join with my ${nameOfCover(pass)}`
  if (totalCents > 0 && company) return `Charge ${company} ${formatKes(totalCents)}`
  if (totalCents > 0) return `Hold ${countOf(spots, isEvent ? 'ticket' : 'spot')} & pay`
  return isEvent ? `Get ${countOf(spots, 'free ticket')}` : 'Join for free'
}

/** What waiting means for somebody who has to pay, or has this pass for it. */
export function waitlistText(costs: boolean, pass: OwnPack | null): string {
  const then = costs ? `have ${inHours(WAITLIST_OFFER_MS)} to pay` : 'joined automatically'
  const keepsClass = pass?.classesTotal ? ' Until then, waiting keeps 1 class of your pack.' : ''
  return `If a spot opens you’ll be notified and ${then}.${keepsClass}`
}
