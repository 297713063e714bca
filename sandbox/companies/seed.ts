import { COMPANY_FEE_DISCOUNT_BPS, DAY_MS, kes } from '@/rules'

import { idOf } from '../ids'
import { personId, type Role } from '../people/seed'
import type { World } from '../world'
import { colleaguesIn, PLANS } from './colleagues'
import type { Company, CompanyMember } from './records'

export const companyId = (key: 'freight' | 'studio' | 'charter' | 'pictures') =>
  idOf(`company:${key}`)

const member = (
  company: string,
  role: Role,
  rights: Pick<CompanyMember, 'role'> & Partial<CompanyMember>,
): CompanyMember => ({
  id: idOf(`member:${company}:${role}`),
  personId: personId(role),
  department: null,
  bookingLimitCents: null,
  monthlyLimitCents: null,
  planId: null,
  joinedAt: null,
  pausedAt: null,
  ...rights,
})

const topUp = (company: string, now: number, amountCents: number) => ({
  id: idOf(`topup:${company}`),
  type: 'topup',
  channel: 'mpesa' as const,
  at: new Date(now - 9 * DAY_MS).toISOString(),
  notes: null,
  amountCents,
})

/** Who says on their profile that they work there. */
const JOBS: readonly [handle: string, company: 'freight' | 'studio', title: string][] = [
  ['sam_kiptoo', 'freight', 'Head of operations'],
  ['faith_a', 'freight', 'Office manager'],
  ['steve_gitonga', 'freight', 'Fleet accountant'],
  ['neema_kay', 'studio', 'Sign designer'],
  ['njambi_w', 'studio', 'Copywriter'],
]

export function seedJobs({ people, companies }: Pick<World, 'people' | 'companies'>) {
  for (const { record } of people.values()) {
    const [, key, title] = JOBS.find(([handle]) => handle === record.handle) ?? []
    const company = key && companies.get(companyId(key))
    if (!company) continue
    record.job_title = title
    record.work = { company: { id: company.id, name: company.name } }
  }
}

/** One that has just been opened, and has nothing yet. */
export const newCompany = (
  company: Pick<Company, 'id' | 'name' | 'ref' | 'since'> & Partial<Company>,
): Company => ({
  handle: null,
  status: 'pending',
  reviewNote: null,
  billingEmail: null,
  walletCents: 0,
  transactions: [],
  creditLimitCents: 0,
  invoices: [],
  feeBackBps: COMPANY_FEE_DISCOUNT_BPS,
  bookingLimitCents: null,
  monthlyLimitCents: null,
  approvalOverCents: null,
  costCentres: [],
  allowedKinds: [],
  plans: [],
  wellnessFees: [],
  dependantsMax: 0,
  formerHandles: [],
  card: {
    mode: 'off',
    topupBelowCents: null,
    topupAmountCents: null,
    card: null,
    lastFailedAt: null,
  },
  ...company,
  // Without a day of their own, they have been there from the first one.
  members: (company.members ?? []).map((one) => ({
    ...one,
    joinedAt: one.joinedAt ?? Date.parse(company.since),
  })),
})

const MOVE = idOf('plan:studio:move')

/** What is in Mwamba Freight’s wallet whenever accounts has filled it up. */
export const FREIGHT_FLOAT_CENTS = kes(60_000)

/**
 * One that keeps its people short, one that lets them ask and keeps them fit, one that books on
 * invoice, and one that ZUVO is still to check.
 */
export const seedCompanies = (now: number): Company[] => [
  newCompany({
    id: companyId('freight'),
    name: 'Mwamba Freight',
    ref: 'CO-4D1E07',
    handle: 'mwamba_freight',
    status: 'active',
    since: new Date(now - 400 * DAY_MS).toISOString(),
    bio: 'Lorries and drivers between Mombasa and Kampala.',
    billingEmail: 'accounts@example.com',
    walletCents: FREIGHT_FLOAT_CENTS,
    bookingLimitCents: kes(1000),
    monthlyLimitCents: kes(10_000),
    plans: [
      {
        id: PLANS.office,
        name: 'Upper Hill',
        allowances: { fitness: kes(2500), sport: kes(1800), classes: kes(2000) },
      },
      {
        id: PLANS.road,
        name: 'On the road',
        allowances: { fitness: kes(3000), recovery: kes(2500) },
      },
    ],
    plansSince: now - 50 * DAY_MS,
    dependantsMax: 2,
    members: [
      member('freight', 'booker', { role: 'booker', department: 'Front desk' }),
      member('freight', 'approver', {
        role: 'admin',
        department: 'Operations',
        bookingLimitCents: kes(50_000),
      }),
      ...colleaguesIn(now),
    ],
  }),
  newCompany({
    id: companyId('studio'),
    name: 'Jacaranda Studio',
    ref: 'CO-B80C35',
    handle: 'jacaranda_studio',
    status: 'active',
    since: new Date(now - 150 * DAY_MS).toISOString(),
    bio: 'We draw, print and build signs in Westlands.',
    website: 'https://www.jacaranda-studio.example/',
    billingEmail: 'accounts@example.com',
    walletCents: kes(25_000),
    transactions: [topUp('studio', now, kes(25_000))],
    approvalOverCents: kes(1500),
    costCentres: ['Sales', 'Design'],
    allowedKinds: ['workspace', 'parking', 'sports', 'car'],
    plansSince: now - 20 * DAY_MS,
    plans: [{ id: MOVE, name: 'Move', allowances: { sport: kes(2000), fitness: kes(3000) } }],
    members: [
      member('studio', 'booker', { role: 'booker', planId: MOVE }),
      member('studio', 'approver', { role: 'finance' }),
    ],
  }),
  newCompany({
    id: companyId('charter'),
    name: 'Omondi Air',
    ref: 'CO-61F2A9',
    status: 'active',
    since: new Date(now - 90 * DAY_MS).toISOString(),
    billingEmail: 'accounts@example.com',
    creditLimitCents: kes(40_000),
    feeBackBps: 0,
    members: [member('charter', 'pilot', { role: 'admin' })],
  }),
  newCompany({
    id: companyId('pictures'),
    name: 'Musyoka Pictures',
    ref: 'CO-9C27D4',
    since: new Date(now - DAY_MS).toISOString(),
    kraPin: 'P051234567X',
    address: 'Kindaruma Road, Nairobi',
    billingEmail: 'musyoka@example.com',
    members: [member('pictures', 'photographer', { role: 'admin' })],
  }),
]
