import { useQuery } from '@tanstack/react-query'

import type { Booking } from '@/core/api/records/booking'
import { useAuth } from '@/core/session/AuthProvider'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { conditionQuery } from '@/entities/booking/queries'

import { hasConditionRecords } from '../condition/conditionState'
import { moneyText, noShowText } from './completionText'
import { Overtime } from './Overtime'

type CompletionCardProps = {
  booking: Booking
  /** Anyone but its renter. */
  isOwner: boolean
  now: number
}

/** A session that is over: where its money goes, and what is still owed for being late. */
export function CompletionCard({ booking, isOwner, now }: CompletionCardProps) {
  const { me } = useAuth()
  const noShow = booking.timer?.status === 'no_show'
  const owes = (booking.overtimeOwed ?? 0) > 0 && !isOwner

  const hasRecords = hasConditionRecords(booking)
  const { data: records } = useQuery({ ...conditionQuery(booking.id), enabled: hasRecords })
  const reader = !isOwner ? 'renter' : me?.id === booking.ownerId ? 'owner' : 'manager'
  const money = moneyText(booking, reader, {
    now,
    lacksPhotos: hasRecords && !records?.return,
  })

  return (
    <Notice
      tone={noShow || owes ? 'red' : 'green'}
      title={noShow ? 'Marked as a no-show' : '✓ Session complete'}
    >
      {noShow ? <Prose style={type.body}>{noShowText(booking, isOwner, now)}</Prose> : null}
      <Prose style={type.body}>{money}</Prose>
      <Overtime booking={booking} isOwner={isOwner} />
    </Notice>
  )
}
