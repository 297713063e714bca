import type { Challenge } from '@/core/api/records/challenge'
import { opponentShareCents } from '@/rules'

/** What the other team of a challenge pays of a pitch. Null when that is nothing. */
export function opponentShareFor(
  challenge: Pick<Challenge, 'challenger' | 'challenged' | 'costSplit'> | undefined,
  teamId: string | undefined,
  rentalCents: number,
) {
  if (!challenge?.challenged || !teamId) return null
  const { challenger, challenged, costSplit } = challenge
  const isChallenger = challenger.id === teamId
  const amount = opponentShareCents(costSplit, { isChallenger, rentalCents })
  return amount > 0 ? { amount, team: isChallenger ? challenged : challenger, costSplit } : null
}
