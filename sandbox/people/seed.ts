import { bandForScore, DAY_MS, LEGAL_VERSION, loyaltyTierFor } from '@/rules'

import { idOf } from '../ids'
import type { Person } from '../world'
import { newAccount } from './account'

/** Everyone's password, on every start. */
export const PASSWORD = 'karibu2027'

type Seed = {
  /** What tests call them. */
  role: string
  /** What they are good for, as the start-up notice and the sandbox's page tell it. */
  about: string
  phone: string
  email: string | null
  /** Left out: the one that everybody has. */
  password?: null
  referralCode?: string
  joinedDaysAgo?: number
  record: Omit<Person['record'], 'score_band' | 'loyalty_tier'> & {
    full_name: string
    zuvo_score: number
    completed_bookings: number
  }
}

const common = {
  phone_verified: true,
  email_verified: true,
  is_owner: false,
  is_admin: false,
  teen: false,
  kyc_status: 'verified',
  licence_status: 'none',
  wallet_balance_cents: 0,
  zuvo_score: 520,
  completed_bookings: 2,
  legal_version: LEGAL_VERSION,
  terms_version: LEGAL_VERSION,
} as const satisfies Partial<Person['record']>

const RENTERS = [
  {
    role: 'renter',
    about: 'ID and licence checked, half a pitch’s price in the wallet; a match today',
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
      zuvo_score: 742,
      completed_bookings: 7,
      interests: ['football', 'hiking'],
    },
  },
  {
    role: 'latecomer',
    about: 'owes overtime for a court; hasn’t accepted the new terms',
    phone: '+254733000222',
    email: 'kevin@example.com',
    record: {
      ...common,
      full_name: 'Kevin Mutua',
      handle: 'kevo_m',
      bio: 'Free after six.',
      terms_version: '2025-03-01',
      area: 'South B',
    },
  },
  {
    role: 'newcomer',
    about: 'first booking still to come, nothing checked yet; invited to a team',
    phone: '+254710000004',
    email: 'daniel@example.com',
    joinedDaysAgo: 0,
    record: {
      ...common,
      full_name: 'Daniel Kimani',
      handle: 'dan_kimani',
      email_verified: false,
      kyc_status: 'none',
      completed_bookings: 0,
    },
  },
  {
    role: 'teen',
    about: 'under 18; her family pays for sports and classes',
    phone: '+254745000333',
    email: 'zawadi@example.com',
    record: {
      ...common,
      full_name: 'Zawadi Njeri',
      handle: null,
      area: 'Lavington',
      teen: true,
      completed_bookings: 9,
    },
  },
  {
    role: 'parent',
    about: 'pays for Zawadi, who asks for a court, and for Ruth; hires a car tomorrow',
    phone: '+254745000334',
    email: 'wanjiku@example.com',
    record: {
      ...common,
      full_name: 'Wanjiku Njeri',
      handle: 'wanjiku_n',
      bio: 'Mother, yellow belt, late for the pool.',
      area: 'Lavington',
      licence_status: 'verified',
    },
  },
  {
    role: 'returning',
    about: 'no password and no e-mail yet: type any password',
    phone: '+254789000777',
    email: null,
    password: null,
    record: {
      ...common,
      full_name: 'Grace Moraa',
      handle: 'grace_moraa',
      bio: 'New on Ngong Road. Talks to plants.',
      area: 'Ngong Road',
      email_verified: false,
    },
  },
] as const satisfies Seed[]

const SQUAD = [
  {
    role: 'captain',
    about: 'its captain, who books and pays; a match today',
    phone: '+254710000001',
    email: 'victor@example.com',
    record: {
      ...common,
      full_name: 'Victor Barasa',
      handle: 'vic_barasa',
      bio: 'Captain, Mpaka Rovers. Has your jacket in his car.',
      area: 'Westlands',
      wallet_balance_cents: 300_000,
      zuvo_score: 705,
      completed_bookings: 8,
      interests: ['football'],
    },
  },
  {
    role: 'striker',
    about: 'plays in it',
    phone: '+254710000002',
    email: 'juma@example.com',
    record: {
      ...common,
      full_name: 'Juma Hamisi',
      handle: 'juma_nine',
      bio: 'Nine. Five minutes away.',
      area: 'Parklands',
    },
  },
  {
    role: 'keeper',
    about: 'keeps its goal, and has two chairs at a dinner that is full',
    phone: '+254710000003',
    email: 'linet@example.com',
    record: {
      ...common,
      full_name: 'Linet Nekesa',
      handle: 'linet_n',
      bio: 'Nothing goes past. 🧤',
      area: 'Kilimani',
    },
  },
] as const satisfies Seed[]

const RIVALS = [
  {
    role: 'rival',
    about: 'its captain; plays against Mpaka Rovers today',
    phone: '+254710000005',
    email: 'collins@example.com',
    record: {
      ...common,
      full_name: 'Collins Kipkemboi',
      handle: 'collins_ke',
      area: 'Parklands',
      zuvo_score: 640,
      completed_bookings: 6,
    },
  },
] as const satisfies Seed[]

const host = { ...common, is_owner: true } as const

const HOSTS = [
  {
    role: 'owner',
    about: 'pitches and courts in Westlands and Kilimani',
    phone: '+254722000111',
    email: 'otieno@example.com',
    record: {
      ...host,
      full_name: 'Brian Otieno',
      handle: 'otieno_pitches',
      bio: 'Grass, lights and nets in Westlands and Kilimani.',
      area: 'Kilimani',
      wallet_balance_cents: 4_830_000,
      zuvo_score: 861,
    },
  },
  {
    role: 'stayHost',
    about: 'flats, rooms and cottages',
    phone: '+254720000001',
    email: 'lilian@example.com',
    record: {
      ...host,
      full_name: 'Lilian Atieno',
      handle: 'atieno_ke',
      bio: 'Curtains too bright, kettles always full.',
      zuvo_score: 795,
    },
  },
  {
    role: 'carHost',
    about: 'cars, among them the silver saloon in Westlands',
    phone: '+254720000002',
    email: 'esther@example.com',
    record: {
      ...host,
      full_name: 'Esther Chebet',
      handle: 'chebet_ke',
      bio: 'Six cars, seven spare wheels.',
      zuvo_score: 820,
    },
  },
  {
    role: 'venueHost',
    about: 'halls, gardens and rooftops; a wedding waits for a quote',
    phone: '+254720000003',
    email: 'meera@example.com',
    record: {
      ...host,
      full_name: 'Meera Shah',
      handle: 'meera_ke',
      bio: 'Weddings, gardens, and chairs in ponds.',
      zuvo_score: 915,
    },
  },
  {
    role: 'pilot',
    about: 'planes and helicopters; a flight waits for a quote. His company owes an invoice',
    phone: '+254720000004',
    email: 'dennis@example.com',
    record: {
      ...host,
      full_name: 'Dennis Omondi',
      handle: 'omondi_ke',
      bio: 'I fly round the giraffes.',
      zuvo_score: 688,
    },
  },
  {
    role: 'photographer',
    about: 'takes photos, also at people’s homes; number not confirmed, company being checked',
    phone: '+254720000005',
    email: 'musyoka@example.com',
    record: {
      ...host,
      full_name: 'Peter Musyoka',
      handle: 'musyoka_ke',
      bio: 'One photo in which nobody blinks.',
      phone_verified: false,
      wallet_balance_cents: 1_845_000,
      zuvo_score: 560,
    },
  },
  {
    role: 'activityHost',
    about: 'hikes, classes and events, one of them with one place left',
    phone: '+254720000006',
    email: 'naomi@example.com',
    record: {
      ...common,
      full_name: 'Naomi Jepkosgei',
      handle: 'naomi_hikes',
      bio: 'Seven hills, one flask of tea.',
      zuvo_score: 731,
    },
  },
  {
    role: 'manager',
    about: 'for Brian to take on as a manager',
    phone: '+254720000007',
    email: 'maina@example.com',
    record: { ...common, full_name: 'Joseph Maina', handle: 'joe_maina', area: 'Westlands' },
  },
  {
    role: 'attendant',
    about: 'for Brian to put at a gate; Wanjiku pays for her sport and parking',
    phone: '+254720000008',
    email: 'ruth@example.com',
    record: { ...common, full_name: 'Ruth Akinyi', handle: 'ruth_akinyi', area: 'Westlands' },
  },
  {
    role: 'venueManager',
    about: 'runs Meera’s places for her, and brings companies to ZUVO',
    phone: '+254720000009',
    email: 'mary@example.com',
    record: {
      ...common,
      full_name: 'Mary Wambugu',
      handle: 'mary_wambugu',
      bio: 'I seat the right people next to each other.',
      area: 'Parklands',
    },
  },
  {
    role: 'gatekeeper',
    about: 'lets people into a car park on Muthithi Road; vice-captain of a squad of 30',
    phone: '+254720000010',
    email: 'moses@example.com',
    record: { ...common, full_name: 'Moses Kilonzo', handle: 'moses_kilonzo', area: 'Parklands' },
  },
] as const satisfies Seed[]

const OFFICES = [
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
      completed_bookings: 12,
    },
  },
  {
    role: 'approver',
    about: 'runs Mwamba Freight with its forty people; two wait for his approval',
    phone: '+254767000555',
    email: 'samuel@example.com',
    record: {
      ...common,
      full_name: 'Samuel Kiptoo',
      handle: 'sam_kiptoo',
      area: 'Upper Hill',
    },
  },
  {
    role: 'staff',
    about: 'works for ZUVO, and decides disputes',
    phone: '+254778000666',
    email: 'ops@example.com',
    record: { ...common, full_name: 'Wangari Kamau', handle: 'wangari_k', is_admin: true },
  },
] as const satisfies Seed[]

/** Who can sign in, by what they come for. */
export const CIRCLES = [
  { name: 'Renters', people: RENTERS },
  { name: 'Mpaka Rovers, Asha’s football team', people: SQUAD },
  { name: 'Parklands Eagles, another one', people: RIVALS },
  { name: 'Hosts, and who helps them', people: HOSTS },
  { name: 'Offices', people: OFFICES },
] as const

export const PEOPLE = [...RENTERS, ...SQUAD, ...RIVALS, ...HOSTS, ...OFFICES]

export type Role = (typeof PEOPLE)[number]['role']

export function personWith(role: Role): (typeof PEOPLE)[number] {
  const person = PEOPLE.find((someone) => someone.role === role)
  if (!person) throw new Error(`nobody is ${role}`)
  return person
}

export const personId = (role: Role) => idOf(`person:${role}`)

const signInIds = new Set(PEOPLE.map(({ role }) => personId(role)))
export const canSignIn = (id: string) => signInIds.has(id)

export const seedPeople = (now: number): Person[] =>
  PEOPLE.map(({ role, about: _, joinedDaysAgo = 400, record, ...account }: Seed) =>
    newAccount({
      id: personId(role as Role),
      password: PASSWORD,
      ...account,
      record: {
        member_since: new Date(now - joinedDaysAgo * DAY_MS).toISOString(),
        score_band: bandForScore(record.zuvo_score),
        loyalty_tier: loyaltyTierFor(record.completed_bookings),
        ...record,
        interests: [...(record.interests ?? [])],
      },
    }),
  )
