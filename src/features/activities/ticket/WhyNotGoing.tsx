import { Text } from 'react-native'

import type { AdventureTicket } from '@/core/api/records/ticket'
import { inHours } from '@/core/format/figures'
import { Card } from '@/core/ui/Card'
import { type } from '@/core/ui/theme'
import { spotNoun } from '@/entities/activity/looks'
import { refundedNames } from '@/entities/payment/refundTo'
import { WAITLIST_OFFER_MS, formatKes } from '@/rules'

type WhyNotGoingProps = {
  ticket: AdventureTicket
  /** The date is still to come. */
  isAhead: boolean
}

/** What has become of a place that somebody waits for, or hasn't paid in time. */
export function WhyNotGoing({ ticket, isAhead }: WhyNotGoingProps) {
  const { status, adventure, totalCents, refundCents, refundedTo } = ticket
  const spot = spotNoun(adventure.kind)
  if (status === 'waitlisted') {
    if (!isAhead) return <Why text={`No ${spot} opened for you on this date.`} />
    const then =
      totalCents > 0
        ? ` — you’ll have ${inHours(WAITLIST_OFFER_MS)} to pay`
        : ' and you’re in automatically'
    return <Why text={`You’re on the waitlist. If a ${spot} opens we’ll notify you${then}.`} />
  }
  if (status !== 'expired') return null
  const words = [
    `This ${spot} wasn’t paid in time, so it went back.`,
    refundCents && `The ${formatKes(refundCents)} you paid went to ${refundedNames(refundedTo)}.`,
    isAhead && 'You can join again while there is room.',
  ]
  return <Why text={words.filter(Boolean).join(' ')} />
}

const Why = ({ text }: { text: string }) => (
  <Card>
    <Text style={type.body}>{text}</Text>
  </Card>
)
