import type { Slot } from '@/core/api/records/challenge'
import {
  DAY_MS,
  DIRECT_CHALLENGE_TTL_MS,
  eatDateAt,
  eatDateOf,
  HOUR_MS,
  OPEN_CHALLENGE_TTL_MS,
} from '@/rules'

import { iso } from '../http'
import { idOf } from '../ids'
import { matchesOfTeam } from '../matches/matches'
import type { StoredMatch } from '../matches/records'
import { teamId } from '../teams/seed'
import { teamWith } from '../teams/teams'
import type { World } from '../world'
import type { StoredChallenge } from './records'

type Seed = Partial<Omit<StoredChallenge, 'id' | 'slots' | 'interests'>> & {
  /** Teams by their keys. */
  from: string
  /** Left out: any team may answer. */
  to?: string
  hoursAgo: number
  /** Hours in Nairobi, each some days after it was sent. */
  at: readonly { days: number; hour: number }[]
  interests?: Record<string, string | null>
}

const SENT = 'sent the challenge'

const EVENING = { days: 3, hour: 18 }
const NIGHT = { days: 4, hour: 20 }

const ended = (status: 'declined' | 'cancelled', by: string, reason: string | null = null) => ({
  ending: { status, byTeamId: teamId(by), reason },
})

const OVER: readonly Seed[] = [
  { from: 'rovers', to: 'rangers', hoursAgo: 1000, at: [EVENING] },
  {
    from: 'rovers',
    to: 'eagles',
    hoursAgo: 800,
    at: [EVENING],
    ...ended('declined', 'eagles', 'Half of us are travelling that week.'),
  },
  {
    from: 'eagles',
    to: 'rovers',
    hoursAgo: 700,
    at: [NIGHT],
    ...ended('cancelled', 'eagles'),
  },
]

const OPEN: readonly Seed[] = [
  {
    from: 'united',
    hoursAgo: 30,
    at: [EVENING, NIGHT],
    preferredArea: 'Eastleigh',
    message: 'Seven a side, friendly, but we keep score.',
  },
  {
    from: 'express',
    hoursAgo: 20,
    at: [EVENING, NIGHT],
    preferredArea: 'Rongai',
    interests: { rovers: 'We can bring a referee.', evergreens: null },
  },
  {
    from: 'hoops',
    hoursAgo: 9,
    at: [EVENING],
    message: 'Anybody for a run on Wood Avenue?',
  },
  {
    from: 'eagles',
    to: 'lions',
    hoursAgo: 6,
    at: [EVENING],
    locationPreference: 'challenger_home',
  },
  {
    from: 'eagles',
    hoursAgo: 4,
    at: [NIGHT],
    preferredArea: 'Parklands',
    interests: { phase_five: 'Finally!' },
  },
  {
    from: 'casuals',
    to: 'rovers',
    hoursAgo: 3,
    at: [EVENING, NIGHT],
    message: 'You owe us a rematch!',
  },
]

/** Between the teams there are, in every state that a challenge can be in. */
export function seedChallenges(world: World): StoredChallenge[] {
  const now = world.now()
  const named = (key: string) => {
    const team = teamWith(world, teamId(key))
    if (!team) throw new Error(`no team is called ${key}`)
    return team
  }
  const challenge = ({
    from,
    to,
    hoursAgo,
    at,
    interests = {},
    ...seed
  }: Seed): StoredChallenge => {
    const sentAt = now - hoursAgo * HOUR_MS
    const slots = at.map(({ days, hour }): Slot => {
      const start = eatDateAt(eatDateOf(sentAt + days * DAY_MS), hour * 60)
      return { start: iso(start), end: iso(start + HOUR_MS) }
    })
    const [{ id, name, sport, format }, rival] = [named(from), to ? named(to) : null]
    const action = rival ? SENT : 'posted an open challenge'
    return {
      id: idOf(`challenge:${from}-${to ?? 'any'}${hoursAgo > 48 ? `:${hoursAgo}` : ''}`),
      type: rival ? 'direct' : 'open',
      sport,
      format,
      slots,
      challenger: { id, name },
      challenged: rival && { id: rival.id, name: rival.name },
      costSplit: 'fifty_fifty',
      locationPreference: 'neutral',
      preferredArea: null,
      message: null,
      proposedBy: id,
      counters: 0,
      matchId: null,
      lengthMs: HOUR_MS,
      answerBy: sentAt + (rival ? DIRECT_CHALLENGE_TTL_MS : OPEN_CHALLENGE_TTL_MS),
      interests: new Map(Object.entries(interests).map(([key, words]) => [teamId(key), words])),
      ending: null,
      isPitchTold: false,
      ...seed,
      history: [{ at: sentAt, byTeamId: id, action, slots }],
    }
  }
  /** They have agreed: how it stands follows from their match. */
  const agreed = (from: string, to: string, status: StoredMatch['status']) => {
    const match = matchesOfTeam(world, teamId(from)).find(
      ({ home, away, ...one }) =>
        one.kind === 'challenge' &&
        one.status === status &&
        [home.id, away?.id].includes(teamId(to)),
    )
    if (!match) throw new Error(`${from} and ${to} haven’t agreed to play`)
    const start = match.scheduledAt
    const slots = [{ start: iso(start), end: iso(start + HOUR_MS) }]
    const hoursAgo = Math.ceil((now - Math.min(now, start)) / HOUR_MS) + 40
    const at = now - (hoursAgo - 10) * HOUR_MS
    return {
      ...challenge({ from, to, hoursAgo, at: [] }),
      slots,
      matchId: match.id,
      isPitchTold: match.bookingId !== null,
      history: [
        { at: at - 10 * HOUR_MS, byTeamId: teamId(from), action: SENT, slots },
        { at, byTeamId: teamId(to), action: 'agreed', slots },
      ],
    }
  }
  return [
    ...OVER.map(challenge),
    agreed('united', 'rovers', 'confirmed'),
    agreed('rovers', 'united', 'scheduled'),
    agreed('rovers', 'eagles', 'scheduled'),
    ...OPEN.map(challenge),
  ]
}
