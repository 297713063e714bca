/*
 * Puts the result of wayIn into a bottom bar: the title goes on the button, and the destination
 * picks the screen to open. Nothing is rendered when wayIn gives null.
 */
import type { Adventure } from '@/core/api/records/activity'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { useNow } from '@/core/ui/useNow'

import { wayIn } from './adventure'
import { openContribute, openJoin, openTicket } from './open'

type WayInBarProps = { a: Adventure; onTicketTypes: () => void }

/** The one button that stays in sight. */
export function WayInBar({ a, onTicketTypes }: WayInBarProps) {
  const way = wayIn(a, useNow(60_000))
  if (!way) return null
  const go = () => {
    // Ticket types are the one case that opens no screen from here; the parent's callback handles
    // it.
    switch (way.to) {
      case 'ticket':
        return openTicket(way.ticketId)
      case 'ticket types':
        return onTicketTypes()
      case 'join':
        return openJoin(a.id, way.dateId)
      case 'contribute':
        return openContribute(a.id)
    }
  }
  return (
    <BottomBar>
      <Button title={way.title} onPress={go} />
    </BottomBar>
  )
}
