import type { FreeAgentCard } from '@/core/api/records/pickup'
import { POSITIONS } from '@/entities/team/sports'
import { PLAYER_MAX_AREAS, type TeamSport } from '@/rules'

/** As it is typed. */
export type CardForm = Pick<
  FreeAgentCard,
  'discoverable' | 'sports' | 'positions' | 'skillLevel'
> & { areas: string; availability: string; bio: string }

export const cardForm = (card: FreeAgentCard | null): CardForm => ({
  discoverable: card?.discoverable ?? true,
  sports: card?.sports ?? ['football'],
  positions: card?.positions ?? [],
  skillLevel: card?.skillLevel ?? null,
  areas: card?.areas.join(', ') ?? '',
  availability: card?.availability ?? '',
  bio: card?.bio ?? '',
})

/** Each once, also where two sports share it. */
export const positionsOf = (sports: readonly TeamSport[]) => [
  ...new Set(sports.flatMap((sport) => POSITIONS[sport] ?? [])),
]

export function cardBody({ sports, positions, areas, ...form }: CardForm) {
  const offered = positionsOf(sports)
  return {
    discoverable: form.discoverable,
    sports,
    positions: positions.filter((position) => offered.includes(position)),
    areas: areas
      .split(',')
      .map((area) => area.trim())
      .filter(Boolean)
      .slice(0, PLAYER_MAX_AREAS),
    skill_level: form.skillLevel ?? undefined,
    availability: form.availability.trim() || undefined,
    bio: form.bio.trim() || undefined,
  }
}
