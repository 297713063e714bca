import type { BookingForTeam, MyTeam, MyTeams } from '@/core/api/records/team'
import { readAmount } from '@/core/format/money'
import {
  canManageSquad,
  type PickupPostType,
  type PickupWhen,
  type SkillLevel,
  type TeamSport,
} from '@/rules'

export type PickupForm = {
  kind: PickupPostType
  /** Null until one is chosen. */
  teamId: string | null
  bookingId: string | null
  /** Of a player; a team has its own. */
  sport: TeamSport
  positions: string[]
  players: number
  when: PickupWhen
  level: SkillLevel | null
  area: string
  /** As it is typed, in shillings. */
  fee: string
  message: string
}

export const newPickupForm = (kind: PickupPostType): PickupForm => ({
  kind,
  teamId: null,
  bookingId: null,
  sport: 'football',
  positions: [],
  players: 1,
  when: 'this_weekend',
  level: null,
  area: '',
  fee: '',
  message: '',
})

/** What was typed, for the other kind of post. Another sport may have other positions. */
export const asKind = (form: PickupForm, kind: PickupPostType): PickupForm =>
  form.kind === kind ? form : { ...form, kind, positions: [] }

export const managedTeams = (mine: MyTeams | undefined) =>
  mine?.teams.filter(({ myRole }) => canManageSquad(myRole)) ?? []

/** Whoever speaks for one team only needn’t choose it. */
export function teamIn({ kind, teamId }: PickupForm, managed: MyTeam[]): MyTeam | undefined {
  if (kind !== 'team_seeking_players') return undefined
  return managed.find(({ id }) => id === teamId) ?? (managed.length === 1 ? managed[0] : undefined)
}

export const sportIn = ({ kind, sport }: PickupForm, team: MyTeam | undefined): TeamSport =>
  kind === 'team_seeking_players' ? (team?.sport ?? 'football') : sport

export const gamesAhead = (bookings: BookingForTeam[], now: number) =>
  bookings.filter(
    ({ status, startDatetime }) =>
      (status === 'confirmed' || status === 'pending_payment') && Date.parse(startDatetime) > now,
  )

/** What is sent; null while something is missing. */
export function readPickup(form: PickupForm, team: MyTeam | undefined, game?: BookingForTeam) {
  const fee = readAmount(form.fee)
  const isTeam = form.kind === 'team_seeking_players'
  if (isTeam && (!team || fee === undefined)) return null
  return {
    type: form.kind,
    sport: sportIn(form, team),
    positions: form.positions,
    when_needed: form.when,
    skill_level: form.level ?? undefined,
    area: form.area.trim() || undefined,
    message: form.message.trim() || undefined,
    ...(isTeam && {
      team_id: team?.id,
      players_needed: form.players,
      booking_id: game?.id,
      fee_per_player_cents: fee || undefined,
    }),
  }
}

export type NewPickupBody = NonNullable<ReturnType<typeof readPickup>>
