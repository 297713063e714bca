import type { Challenge } from '@/core/api/records/challenge'
import { serverNow } from '@/core/api/serverClock'
import { isSure, tell } from '@/core/ui/dialog'
import { openBooking } from '@/entities/booking/openBooking'

import type { Moves } from '../useMove'

const PITCH_FIRST = {
  title: 'Cancel your pitch first',
  message: 'Then both teams get back what its terms give, and you can cancel the challenge here.',
}

/** Whoever has booked a pitch cancels that first. The others learn what becomes of their money. */
export async function callOff(challenge: Challenge, moves: Moves) {
  const { matchId, pitch, myTeamId, agreedStart, challenger, challenged } = challenge
  const isAhead = agreedStart !== null && Date.parse(agreedStart) > serverNow()
  if (pitch && pitch.teamId === myTeamId && isAhead) {
    const { bookingId } = pitch
    if (!bookingId) return tell(PITCH_FIRST.title, PITCH_FIRST.message)
    const yes = 'See your booking'
    if (await isSure({ ...PITCH_FIRST, yes, no: 'Keep', harmless: true })) {
      openBooking(bookingId)
    }
    return
  }
  const others = myTeamId === challenger.id ? challenged : challenger
  const message = [
    matchId && 'The scheduled match is cancelled too.',
    pitch &&
      `What your team has paid of the pitch comes back only if ${others?.name} cancel that as well.`,
  ]
  const isMeant = await isSure({
    title: 'Cancel this challenge?',
    message: message.filter(Boolean).join(' ') || undefined,
    yes: 'Cancel challenge',
    no: 'Keep',
  })
  if (isMeant) await moves.make({ name: 'cancel', isDone: ({ status }) => status === 'cancelled' })
}
