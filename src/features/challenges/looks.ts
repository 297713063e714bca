import type { Challenge, ChallengeStatus, Slot } from '@/core/api/records/challenge'
import { formatTime, whenText } from '@/core/format/dates'
import { capitalised } from '@/core/format/names'
import { colors } from '@/core/ui/theme'
import { statusFor, wordsFor } from '@/core/wordsFor'
import { HOUR_MS, MINUTE_MS, type CostSplit, type LocationPreference } from '@/rules'

export const challengeStatus = statusFor<ChallengeStatus>({
  open: { label: 'OPEN CHALLENGE', color: colors.info },
  pending: { label: 'PENDING', color: colors.warning },
  accepted: { label: 'ON — BOOK A PITCH', color: colors.success },
  booked: { label: 'BOOKED', color: colors.success },
  completed: { label: 'PLAYED', color: colors.forest },
  declined: { label: 'DECLINED', color: colors.muted },
  expired: { label: 'EXPIRED', color: colors.muted },
  cancelled: { label: 'CANCELLED', color: colors.muted },
})

/** Who pays for the pitch. The server may know ways that this build doesn't. */
export const COST_SPLIT_LABEL: Readonly<Record<string, string>> = {
  fifty_fifty: '50/50 cost split',
  challenger_pays: 'Challenger pays',
  challenged_pays: 'Opponent pays',
} satisfies Record<CostSplit, string>

type Cost = Pick<Challenge, 'costSplit' | 'challenger' | 'myTeamId' | 'canExpressInterest'>

/** Whether all of the pitch is on the team that somebody sees it from, or would take it up with. */
function isOurCost(
  { costSplit, challenger, myTeamId, canExpressInterest }: Cost,
  teamId = myTeamId,
): boolean {
  if (costSplit === 'challenger_pays') return teamId === challenger.id
  return costSplit === 'challenged_pays' && (teamId ? teamId !== challenger.id : canExpressInterest)
}

export const costText = (challenge: Cost, teamId?: string) =>
  isOurCost(challenge, teamId)
    ? 'You pay'
    : (COST_SPLIT_LABEL[challenge.costSplit] ?? challenge.costSplit)

/** What a captain agrees to with a time. */
export const termsOf = (challenge: Cost, slot: Slot) =>
  slotLabel(slot) + (isOurCost(challenge) ? '. Your team pays for the pitch.' : '')

const locationLabel = wordsFor<LocationPreference, string>(
  {
    challenger_home: 'At challenger’s pitch',
    challenged_home: 'At opponent’s pitch',
    neutral: 'Neutral venue',
  },
  capitalised,
)

/** Where they would play, for the team that somebody sees it from. */
export function whereText(
  where: LocationPreference,
  challenge?: Pick<Challenge, 'challenger' | 'myTeamId'>,
): string {
  const { challenger, myTeamId } = challenge ?? {}
  const ours = myTeamId === challenger?.id ? 'challenger_home' : 'challenged_home'
  return myTeamId && where === ours ? 'At your pitch' : locationLabel(where)
}

/** "Sat, 9 Jan · 18:00 – 19:00" */
export const slotLabel = ({ start, end }: Slot) => `${whenText(start)} – ${formatTime(end)}`

/** A time can't be had any more once it has begun. */
export const isPast = ({ start }: Slot, now: number) => Date.parse(start) <= now

/** Until a challenge lapses: "1d 5h", "5h", "12m". Null once it has. */
export function timeLeft(expiresAt: string, now: number): string | null {
  const left = Date.parse(expiresAt) - now
  if (left <= 0) return null
  const hours = Math.floor(left / HOUR_MS)
  if (hours >= 24) return `${Math.floor(hours / 24)}d ${hours % 24}h`
  return hours >= 1 ? `${hours}h` : `${Math.ceil(left / MINUTE_MS)}m`
}
