import type { Challenge } from '@/core/api/records/team'
import { splitShares } from '@/rules'

/** What the other team of a challenge pays of a pitch. Null when that is nothing. */
export function opponentShareFor(
  challenge: Challenge | undefined,
  teamId: string | undefined,
  rentalCents: number,
) {
  if (!challenge?.challenged || !teamId) return null
  const { challenger, challenged, costSplit } = challenge
  const isChallenger = challenger.id === teamId
  const half = splitShares(rentalCents, 2)[1] ?? 0
  const amount =
    costSplit === 'fifty_fifty'
      ? half
      : costSplit === (isChallenger ? 'challenged_pays' : 'challenger_pays')
        ? rentalCents
        : 0
  return amount > 0 ? { amount, team: isChallenger ? challenged : challenger, costSplit } : null
}
