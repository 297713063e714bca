import {
  COMPANY_MAX_COST_CENTRES,
  COMPANY_SPEND_KINDS,
  COST_CENTRE_NAME_MAX,
  normalizeEmail,
} from '@/rules'

import { activitiesOf } from '../activities/store'
import type { Body } from '../http'
import type { Entry } from '../payments/ledger'
import { isOpenRequest } from '../payments/requests'
import { refuse } from '../refusal'
import type { World } from '../world'
import { owedOnAccount } from './credit'
import type { Company } from './records'
import { spendingBy } from './statement'

/** Null is no limit. */
export const limitIn = (cents: unknown) =>
  cents === null || (Number.isInteger(cents) && Number(cents) >= 0 && Number(cents) % 100 === 0)
    ? (cents as number | null)
    : refuse(400, 'INVALID_LIMIT')

export function changeSettings(company: Company, body: Body) {
  const centres = body.cost_centres
  const areCentres =
    Array.isArray(centres) &&
    centres.length <= COMPANY_MAX_COST_CENTRES &&
    centres.every((name) => typeof name === 'string' && name && name.length <= COST_CENTRE_NAME_MAX)
  const kinds = body.allowed_kinds
  const areKinds =
    Array.isArray(kinds) && kinds.every((kind) => COMPANY_SPEND_KINDS.includes(kind as never))
  const email = body.billing_email
  Object.assign(company, {
    bookingLimitCents: limitIn(body.default_booking_limit_cents),
    monthlyLimitCents: limitIn(body.default_monthly_limit_cents),
    approvalOverCents: limitIn(body.approval_over_cents),
    costCentres: areCentres ? [...new Set(centres)] : refuse(400, 'INVALID_COST_CENTRES'),
    allowedKinds: areKinds ? kinds : refuse(400, 'INVALID_KINDS'),
    billingEmail:
      email === null ? null : (normalizeEmail(String(email)) ?? refuse(400, 'EMAIL_INVALID')),
  })
}

/** What the company paid for may still bring money back, which would then be nobody’s. */
const IS_UNDERWAY = /^(pending|confirmed|active|disputed)/

function isUnderway(world: World, { id, type, status }: NonNullable<Entry['item']>): boolean {
  if (type === 'ticket') {
    // It stays confirmed for good. Nothing comes back any more once its host has the money.
    const { tickets, dates } = activitiesOf(world)
    const date = dates.get(tickets.get(id)?.dateId ?? '')
    return IS_UNDERWAY.test(status()) && date?.releasedAt === null
  }
  const booking = world.bookings.get(id)
  const isSettled = !booking || booking.fundsReleasedAt !== null || booking.status !== 'completed'
  return IS_UNDERWAY.test(status()) || !isSettled
}

/** Why it can't be closed now. */
export function whyOpen(world: World, company: Company): string | undefined {
  if (company.status === 'closed') return 'COMPANY_ALREADY_CLOSED'
  if (company.walletCents > 0) return 'COMPANY_WALLET_NOT_EMPTY'
  const owesFees = company.wellnessFees.some(({ paid }) => !paid)
  if (owesFees || owedOnAccount(company) > 0) return 'COMPANY_HAS_DEBT'
  const isAsked = [...world.requests.values()].some(
    (request) => request.companyId === company.id && isOpenRequest(request),
  )
  if (isAsked) return 'COMPANY_HAS_APPROVALS'
  const items = spendingBy(world, company).flatMap(({ item }) => item ?? [])
  const hasBookings = items.some((item) => isUnderway(world, item))
  return hasBookings ? 'COMPANY_HAS_UPCOMING_BOOKINGS' : undefined
}

/** Closes it for everybody. What was issued for tax stays with ZUVO. */
export function closeCompany(world: World, company: Company) {
  const reason = whyOpen(world, company)
  if (reason) refuse(409, reason)
  company.status = 'closed'
  for (const { record } of world.people.values()) {
    if (record.work?.company.id === company.id) record.work = null
  }
}
