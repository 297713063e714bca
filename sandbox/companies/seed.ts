import { COMPANY_FEE_DISCOUNT_BPS, DAY_MS, kes } from '@/rules'

import { idOf } from '../ids'
import { personId, type Role } from '../people/seed'
import type { World } from '../world'
import type { Company, CompanyMember } from './records'

export const companyId = (key: 'freight' | 'studio') => idOf(`company:${key}`)

const member = (
  company: string,
  role: Role,
  rights: Pick<CompanyMember, 'role'> & Partial<CompanyMember>,
): CompanyMember => ({
  id: idOf(`member:${company}:${role}`),
  personId: personId(role),
  ...{ department: null, bookingLimitCents: null, monthlyLimitCents: null },
  ...{ planId: null, joinedAt: null, pausedAt: null },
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
  ...{ handle: null, status: 'pending', reviewNote: null, billingEmail: null },
  ...{ walletCents: 0, transactions: [], creditLimitCents: 0, invoices: [] },
  feeBackBps: COMPANY_FEE_DISCOUNT_BPS,
  ...{ bookingLimitCents: null, monthlyLimitCents: null, approvalOverCents: null },
  ...{
    costCentres: [],
    allowedKinds: [],
    plans: [],
    wellnessFees: [],
    dependantsMax: 0,
    members: [],
  },
  formerHandles: [],
  card: {
    ...{ mode: 'off', topupBelowCents: null, topupAmountCents: null },
    ...{ card: null, lastFailedAt: null },
  },
  ...company,
})

const MOVE = idOf('plan:studio:move')

/** One that keeps its people short, and one that lets them ask and keeps them fit. */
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
    walletCents: kes(60_000),
    transactions: [topUp('freight', now, kes(60_000))],
    bookingLimitCents: kes(1000),
    monthlyLimitCents: kes(10_000),
    members: [
      member('freight', 'booker', { role: 'booker' }),
      member('freight', 'approver', { role: 'admin', bookingLimitCents: kes(50_000) }),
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
]
