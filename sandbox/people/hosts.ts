import {
  bandForScore,
  DAY_MS,
  groupOf,
  LEGAL_VERSION,
  loyaltyTierFor,
  type ListingCategory,
  type ListingGroup,
} from '@/rules'

import { idOf } from '../ids'
import type { Person } from '../world'
import { newAccount } from './account'
import { personId, personWith, type Role } from './seed'

type Owner = {
  name: string
  score: number
  /** Bookings they have hosted. */
  completions: number
  /** Of what they own a share in the city, beside the places that are theirs by name. */
  rents: readonly (ListingGroup | ListingCategory)[]
  /** Of those who can sign in. */
  role?: Role
}

function member(role: Role, owner: Pick<Owner, 'completions' | 'rents'>): Owner {
  const { record } = personWith(role)
  return { role, name: record.full_name, score: record.zuvo_score, ...owner }
}

export const HOSTS = {
  brian: member('owner', { completions: 1240, rents: [] }),
  atieno: member('stayHost', { completions: 264, rents: ['stays'] }),
  chebet: member('carHost', { completions: 457, rents: ['car'] }),
  meera: member('venueHost', { completions: 980, rents: ['venue'] }),
  omondi: member('pilot', { completions: 143, rents: ['aircraft'] }),
  musyoka: member('photographer', { completions: 64, rents: ['services_photography'] }),
  njoki: {
    name: 'Njoki Kariuki',
    score: 903,
    completions: 612,
    rents: ['sports', 'workspace', 'venue'],
  },
  hassan: {
    name: 'Hassan Abdi',
    score: 744,
    completions: 388,
    rents: ['sports', 'parking', 'car'],
  },
  wambui: {
    name: 'Caroline Wambui',
    score: 512,
    completions: 2,
    rents: ['services', 'stays', 'workspace'],
  },
} satisfies Record<string, Owner>
export type Host = keyof typeof HOSTS

/** Who else books, all day and every day: nobody who can sign in. */
export const REGULARS = {
  mercy: 'Mercy Wairimu',
  dorcas: 'Dorcas Chepkoech',
  amina: 'Amina Yusuf',
  felix: 'Felix Ochieng',
  sharon: 'Sharon Mueni',
  ian: 'Ian Gitau',
} as const
export type Regular = keyof typeof REGULARS

export const hostId = (host: Host) => {
  const { role }: Owner = HOSTS[host]
  return role ? personId(role) : idOf(`person:${host}`)
}

export const regularId = (regular: Regular) => idOf(`person:${regular}`)

/** Bookings that somebody has hosted before the sandbox began. */
export const completionsOfHost = (id: string): number =>
  (Object.keys(HOSTS) as Host[])
    .filter((host) => hostId(host) === id)
    .reduce((sum, host) => sum + HOSTS[host].completions, 0)

const ownsSome = ({ rents }: Owner, category: ListingCategory) =>
  rents.includes(category) || rents.includes(groupOf(category))

/** Those to whom a place of this kind may belong. */
export const hostsOf = (category: ListingCategory): Host[] =>
  (Object.keys(HOSTS) as Host[]).filter((host) => ownsSome(HOSTS[host], category))

/** The bookings that each of those has behind them who can’t sign in. */
const COMPLETED = 6

/** They have accounts, but no password to sign in with. */
export function seedHostsAndRegulars(now: number): Person[] {
  const hosts: [string, Owner][] = Object.entries(HOSTS)
  const everyone = [
    ...hosts
      .filter(([, { role }]) => !role)
      .map(([key, { name, score }]) => ({ key, name, score, owner: true })),
    ...Object.entries(REGULARS).map(([key, name]) => ({ key, name, score: 640, owner: false })),
  ]
  return everyone.map(({ key, name, score, owner }, index) =>
    newAccount({
      id: idOf(`person:${key}`),
      phone: `+2547010009${String(index).padStart(2, '0')}`,
      record: {
        full_name: name,
        handle: `${key}_ke`,
        phone_verified: true,
        email_verified: false,
        is_owner: owner,
        kyc_status: 'verified',
        licence_status: 'verified',
        interests: [],
        wallet_balance_cents: 0,
        loyalty_tier: loyaltyTierFor(COMPLETED),
        score_band: bandForScore(score),
        zuvo_score: score,
        completed_bookings: COMPLETED,
        member_since: new Date(now - (200 + 40 * index) * DAY_MS).toISOString(),
        legal_version: LEGAL_VERSION,
        terms_version: LEGAL_VERSION,
      },
    }),
  )
}
