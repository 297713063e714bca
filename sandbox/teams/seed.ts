import type { Team, TeamMember } from '@/core/api/records/team'
import { DAY_MS } from '@/rules'
import type { TeamSport, TeamVisibility } from '@/rules'

import { idOf } from '../ids'
import { regularId } from '../people/hosts'
import { neighbourId } from '../people/neighbours'
import { personId, type Role } from '../people/seed'
import type { World } from '../world'

type StoredMember = Omit<TeamMember, 'isUser' | 'handle'> & {
  personId: string | null
  /** By which somebody without an account was invited. */
  phone?: string
}
export type StoredTeam = Pick<Team, 'id' | 'name'> & {
  handle: string
  sport: TeamSport
  format: string
  visibility: TeamVisibility
  members: StoredMember[]
  /** The people who have asked to join. */
  requests: Set<string>
}

export const RAMBLERS = idOf('team:ramblers')

/**
 * The team of those who can sign in, and of some who never installed the app; a hiking club; a team
 * that has taken up their challenge; and others that have a word to say on the wall.
 */
export function seedTeams({ now, people }: World): StoredTeam[] {
  const member = (name: string, jerseyNumber: number | null, more?: Partial<StoredMember>) => ({
    id: idOf(`team:rovers:${name}`),
    name,
    jerseyNumber,
    role: 'player' as const,
    status: 'active' as const,
    personId: null,
    ...more,
  })
  const known = (role: Role, jerseyNumber: number | null, more?: Partial<StoredMember>) => {
    const id = personId(role)
    const name = people.get(id)?.record.full_name ?? ''
    return member(name, jerseyNumber, { personId: id, ...more })
  }
  const rovers: StoredTeam = {
    id: idOf('team:rovers'),
    name: 'Mpaka Rovers',
    handle: 'mpaka_rovers',
    sport: 'football',
    format: '5-a-side',
    visibility: 'semi_open',
    requests: new Set(),
    members: [
      known('captain', 10, { role: 'captain' }),
      known('striker', 9),
      known('keeper', 1),
      known('renter', 7),
      member('Baraka Odhiambo', 4, { phone: '+254700000101' }),
      member('Timothy Wekesa', 5, {
        phone: '+254700000102',
        injuredUntil: new Date(now() + 9 * DAY_MS).toISOString(),
      }),
      known('newcomer', null, { status: 'invited' }),
      member('Salim Bakari', null, { phone: '+254700000103', status: 'invited' }),
    ],
  }
  const ramblers: StoredTeam = {
    id: RAMBLERS,
    name: 'Ngong Ramblers',
    handle: 'ngong_ramblers',
    sport: 'other',
    format: 'other',
    visibility: 'public',
    requests: new Set(),
    members: [
      known('activityHost', null, { role: 'captain' }),
      member('Wairimu Gathoni', null, { phone: '+254700000104' }),
      member('Otieno Ouma', null, { phone: '+254700000105' }),
    ],
  }
  /** One that anybody may join; the first of its people is its captain. */
  const club = (
    team: Pick<StoredTeam, 'id' | 'name' | 'handle' | 'sport' | 'format'>,
    personIds: readonly string[],
  ): StoredTeam => ({
    ...team,
    visibility: 'public',
    requests: new Set(),
    members: personIds.map((id, nth) => ({
      ...member(people.get(id)?.record.full_name ?? '', nth + 1, { personId: id }),
      role: nth === 0 ? 'captain' : 'player',
    })),
  })
  const eagles = club(
    {
      id: idOf('team:eagles'),
      name: 'Parklands Eagles',
      handle: 'parklands_eagles',
      sport: 'football',
      format: '5-a-side',
    },
    (['collins', 'felix', 'ian'] as const).map(regularId),
  )
  const united = club(
    {
      id: idOf('team:united'),
      name: 'Eastleigh United',
      handle: 'eastleigh_united',
      sport: 'football',
      format: '7-a-side',
    },
    ['bram_wafula', 'denno_m', 'kelvin_kib'].map(neighbourId),
  )
  const ladies = club(
    {
      id: idOf('team:ladies'),
      name: 'Lavington Ladies',
      handle: 'lavington_ladies',
      sport: 'netball',
      format: '7-a-side',
    },
    ['njambi_w', 'tasha_ayuma', 'becky_chao'].map(neighbourId),
  )
  const striders = club(
    {
      id: idOf('team:striders'),
      name: 'Kasarani Striders',
      handle: 'kasarani_striders',
      sport: 'other',
      format: 'other',
    },
    ['shiko_mwangi', 'kiprop_e', 'eve_nyams'].map(neighbourId),
  )
  return [rovers, ramblers, eagles, united, ladies, striders]
}
