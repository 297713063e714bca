import { referralCodeFrom } from '@/rules'

import { idOf } from '../ids'
import type { Person } from '../world'

/** Everyone's password, on every start. */
export const PASSWORD = 'karibu2027'

const DAY_MS = 86_400_000

type Seed = {
  /** What tests and the start-up notice call them. */
  role: string
  about: string
  phone: string
  email: string | null
  /** Left out: the one that everybody has. */
  password?: null
  referralCode?: string
  record: Person['record']
}

const common = {
  phone_verified: true,
  email_verified: true,
  is_owner: false,
  is_admin: false,
  teen: false,
  company_money: false,
  kyc_status: 'verified',
  licence_status: 'none',
  wallet_balance_cents: 0,
  loyalty_tier: 'new',
  score_band: 'neutral',
  zuvo_score: 520,
  completed_bookings: 2,
  legal_version: '2026-01',
  terms_version: '2026-01',
} as const satisfies Partial<Person['record']>

export const PEOPLE = [
  {
    role: 'renter',
    about: 'checked ID and licence, half a pitch’s price in the wallet',
    phone: '+254712345678',
    email: 'asha@example.com',
    referralCode: 'K7M2QX',
    record: {
      ...common,
      full_name: 'Asha Wanjiru',
      handle: 'asha_w',
      area: 'Westlands',
      bio: 'Five-a-side on Tuesdays, hills on Sundays.',
      licence_status: 'verified',
      wallet_balance_cents: 125_000,
      loyalty_tier: 'bronze',
      score_band: 'reliable',
      zuvo_score: 742,
      completed_bookings: 11,
      interests: ['football', 'hiking'],
    },
  },
  {
    role: 'owner',
    about: 'runs pitches and courts in Westlands and Kilimani',
    phone: '+254722000111',
    email: 'otieno@example.com',
    record: {
      ...common,
      full_name: 'Brian Otieno',
      handle: 'otieno_pitches',
      area: 'Kilimani',
      is_owner: true,
      wallet_balance_cents: 4_830_000,
      score_band: 'trusted',
      zuvo_score: 861,
      completed_bookings: 4,
    },
  },
  {
    role: 'latecomer',
    about: 'owes overtime for a court',
    phone: '+254733000222',
    email: 'kevin@example.com',
    record: { ...common, full_name: 'Kevin Mutua', handle: 'kevo_m', area: 'South B' },
  },
  {
    role: 'teen',
    about: 'under 18; her family pays',
    phone: '+254745000333',
    email: 'zawadi@example.com',
    record: { ...common, full_name: 'Zawadi Njeri', handle: null, area: 'Lavington', teen: true },
  },
  {
    role: 'booker',
    about: 'books for a company, up to KES 1,000 at a time',
    phone: '+254756000444',
    email: 'faith@example.com',
    record: {
      ...common,
      full_name: 'Faith Achieng',
      handle: 'faith_a',
      area: 'Upper Hill',
      company_money: true,
      loyalty_tier: 'silver',
      completed_bookings: 24,
    },
  },
  {
    role: 'approver',
    about: 'runs that company’s account',
    phone: '+254767000555',
    email: 'samuel@example.com',
    record: {
      ...common,
      full_name: 'Samuel Kiptoo',
      handle: 'sam_kiptoo',
      area: 'Upper Hill',
      company_money: true,
    },
  },
  {
    role: 'staff',
    about: 'works for ZUVO',
    phone: '+254778000666',
    email: 'ops@example.com',
    record: { ...common, full_name: 'Wangari Kamau', handle: 'wangari_k', is_admin: true },
  },
  {
    role: 'returning',
    about: 'has neither password nor e-mail yet: type any password',
    phone: '+254789000777',
    email: null,
    password: null,
    record: {
      ...common,
      full_name: 'Grace Moraa',
      handle: 'grace_moraa',
      area: 'Ngong Road',
      email_verified: false,
    },
  },
] as const satisfies Seed[]

export type Role = (typeof PEOPLE)[number]['role']

export const personId = (role: Role) => idOf(`person:${role}`)

export const seedPeople = (now: number): Person[] =>
  PEOPLE.map(({ role, phone, email, record, ...seed }) => ({
    id: personId(role),
    phone,
    email,
    password: 'password' in seed ? seed.password : PASSWORD,
    google: null,
    wrongTries: 0,
    lockedUntil: 0,
    referralCode:
      'referralCode' in seed
        ? seed.referralCode
        : referralCodeFrom(Buffer.from(personId(role).replaceAll('-', ''), 'hex')),
    invitedBy: null,
    credit: [],
    record: {
      member_since: new Date(now - 400 * DAY_MS).toISOString(),
      ...record,
      interests: 'interests' in record ? [...record.interests] : [],
    },
  }))
