import { DAY_MS } from '@/rules'

import { idOf } from '../ids'
import { regularId } from '../people/hosts'
import { neighbourId } from '../people/neighbours'
import { personId } from '../people/seed'
import type { World } from '../world'
import type { StoredMember, StoredTeam } from './records'

export const teamId = (key: string) => idOf(`team:${key}`)
export const RAMBLERS = teamId('ramblers')

type Seed = Pick<StoredTeam, 'name' | 'sport' | 'format' | 'homeArea'> & {
  visibility?: StoredTeam['visibility']
  members: StoredMember[]
}

/**
 * The team of those who can sign in, and of some who never installed the app; a hiking club; a team
 * that has taken up their challenge; and others that have a word to say on the wall.
 */
export function seedTeams({ now }: World): StoredTeam[] {
  const team = (key: string, { members, ...seed }: Seed): StoredTeam => ({
    id: teamId(key),
    handle: seed.name.toLowerCase().replaceAll(' ', '_'),
    visibility: 'public',
    ...seed,
    members: members.map((member) => ({
      ...member,
      id: idOf(`team:${key}:${member.personId ?? member.name}`),
    })),
    requests: new Map(),
    turnedDown: new Map(),
    removed: new Set(),
    polls: [],
    handleChangedAt: null,
    formerHandles: [],
  })
  const known = (id: string, more?: Partial<StoredMember>): StoredMember => ({
    ...{ id: '', personId: id, name: '' },
    ...{ role: 'player', status: 'active', jerseyNumber: null, position: null },
    ...more,
  })
  /** Somebody who never installed the app. */
  const other = (name: string, phone: string, more?: Partial<StoredMember>): StoredMember => ({
    ...known('', more),
    ...{ personId: null, name, phone },
  })
  const invited = { status: 'invited', invitedAt: now() - 2 * DAY_MS } as const
  /** The first of a club’s people is its captain. */
  const club = (personIds: readonly string[]) =>
    personIds.map((id, nth) =>
      known(id, { jerseyNumber: nth + 1, role: nth === 0 ? 'captain' : 'player' }),
    )

  return [
    team('rovers', {
      name: 'Mpaka Rovers',
      sport: 'football',
      format: '5-a-side',
      homeArea: 'Westlands',
      visibility: 'semi_open',
      members: [
        known(personId('captain'), { jerseyNumber: 10, role: 'captain', position: 'Midfielder' }),
        known(personId('striker'), { jerseyNumber: 9, position: 'Striker' }),
        known(personId('keeper'), { jerseyNumber: 1, position: 'Goalkeeper' }),
        known(personId('renter'), { jerseyNumber: 7, position: 'Winger' }),
        other('Baraka Odhiambo', '+254700000101', { jerseyNumber: 4, position: 'Defender' }),
        other('Timothy Wekesa', '+254700000102', { jerseyNumber: 5, position: 'Defender' }),
        known(personId('newcomer'), { ...invited, invitedBy: personId('captain') }),
        other('Salim Bakari', '+254700000103', { ...invited, invitedBy: personId('captain') }),
      ],
    }),
    team('ramblers', {
      name: 'Ngong Ramblers',
      sport: 'other',
      format: 'other',
      homeArea: 'Ngong',
      members: [
        known(personId('activityHost'), { role: 'captain' }),
        other('Wairimu Gathoni', '+254700000104'),
        other('Otieno Ouma', '+254700000105'),
      ],
    }),
    team('eagles', {
      name: 'Parklands Eagles',
      sport: 'football',
      format: '5-a-side',
      homeArea: 'Parklands',
      members: club((['collins', 'felix', 'ian'] as const).map(regularId)),
    }),
    team('united', {
      name: 'Eastleigh United',
      sport: 'football',
      format: '7-a-side',
      homeArea: 'Eastleigh',
      members: club(['bram_wafula', 'denno_m', 'kelvin_kib'].map(neighbourId)),
    }),
    team('ladies', {
      name: 'Lavington Ladies',
      sport: 'netball',
      format: '7-a-side',
      homeArea: 'Lavington',
      members: club(['njambi_w', 'tasha_ayuma', 'becky_chao'].map(neighbourId)),
    }),
    team('striders', {
      name: 'Kasarani Striders',
      sport: 'other',
      format: 'other',
      homeArea: 'Kasarani',
      members: club(['shiko_mwangi', 'kiprop_e', 'eve_nyams'].map(neighbourId)),
    }),
  ]
}
