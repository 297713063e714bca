import type {
  CompanySpendEntry,
  CompanyPerson,
  SpendByKind,
  SpendMonth,
} from '@/core/api/records/companyFigures'
import { DAY_MS, eatDateOf } from '@/rules'

import { iso } from '../http'
import { costOf, countIn, itemsIn, spentAt, type Entry } from '../payments/ledger'
import type { PaymentRequest } from '../payments/records'
import type { World } from '../world'
import { ON_A_PLAN, spendKind } from './budget'
import type { Company } from './records'
import { monthStartOf, nameOf, sumsBy } from './statement'

/*
 * What was spent for a company's people, counted for whoever looks at it: all of them, or one. The
 * entries are those of `spendingBy`.
 */

const MONTHS = 6
const LATELY_MS = 90 * DAY_MS

export const monthNow = (world: World) => eatDateOf(world.now()).slice(0, 7)

/** Up to the current month, after refunds. */
export const monthsOf = (world: World, entries: readonly Entry[]): SpendMonth[] =>
  Array.from({ length: MONTHS }, (_, index) => {
    const later = index - MONTHS + 1
    const from = monthStartOf(monthNow(world), later)
    const until = monthStartOf(monthNow(world), later + 1)
    const spentCents = entries
      .filter((entry) => spentAt(entry) >= from && spentAt(entry) < until)
      .reduce((sum, entry) => sum + costOf(entry), 0)
    return { month: eatDateOf(from).slice(0, 7), spentCents }
  })

export const lately = (world: World, entries: readonly Entry[]) =>
  entries.filter((entry) => spentAt(entry) > world.now() - LATELY_MS)

/** As it was booked, whatever went back since. */
export const bookedCents = ({ payment, laterCents }: Entry) =>
  payment.amountCents + (laterCents?.() ?? 0)

const isCancelled = ({ item }: Entry) => /^(cancelled|refunded)/.test(item?.status() ?? '')

/** Of the last 90 days. */
export function totalsOf(world: World, entries: readonly Entry[]): CompanyPerson['totals'] {
  const latest = lately(world, entries)
  return {
    spent90dCents: latest.reduce((sum, entry) => sum + bookedCents(entry), 0),
    bookings90d: countIn(latest),
    cancelled90d: countIn(latest.filter(isCancelled)),
  }
}

const kindOf = ({ payment, bought }: Entry) => (payment.fromPlan ? 'wellness' : spendKind(bought))

/** Of the last 90 days, the most expensive first. */
export function kindsOf(world: World, entries: readonly Entry[]): SpendByKind[] {
  const latest = lately(world, entries)
  return sumsBy(latest, kindOf, bookedCents).map(({ name, netCents }) => ({
    kind: name,
    count: countIn(latest.filter((entry) => kindOf(entry) === name)),
    cents: netCents,
  }))
}

/** The latest that was booked. `isOwn`: for whoever has booked it, who knows what it was. */
export const recentOf = (
  world: World,
  entries: readonly Entry[],
  { isOwn = false, most = 12 } = {},
): CompanySpendEntry[] =>
  itemsIn(entries)
    .flatMap((parts) => {
      const [first] = parts
      return first ? [{ first, parts }] : []
    })
    .sort((one, other) => spentAt(other.first) - spentAt(one.first))
    .slice(0, most)
    .map(({ first, parts }, index) => {
      const { item, payment } = first
      const isSecret = payment.fromPlan && !isOwn
      return {
        type: isSecret ? 'wellness' : (item?.type ?? 'booking'),
        id: isSecret || !item ? `${index}` : item.id,
        title: isSecret ? ON_A_PLAN : (item?.title ?? 'Booking'),
        ...(!isOwn && { who: nameOf(world, first) }),
        at: iso(spentAt(first)),
        kind: kindOf(first),
        onInvoice: parts.some((part) => part.payment.onInvoice),
        status: item?.status() ?? 'confirmed',
        amountCents: parts.reduce((sum, part) => sum + bookedCents(part), 0),
      }
    })

/** What somebody has asked the company to pay, or all of them, the latest first. */
export const requestsTo = (world: World, company: Company, buyerId?: string): PaymentRequest[] =>
  [...world.requests.values()]
    .filter(({ companyId }) => companyId === company.id)
    .filter(({ bill }) => buyerId === undefined || bill.buyerId === buyerId)
    .sort((one, other) => other.at - one.at)

/** What became of the requests of the last 90 days. */
export function approvalsIn(
  world: World,
  requests: readonly PaymentRequest[],
): CompanyPerson['approvals'] {
  const latest = requests.filter(({ at }) => at > world.now() - LATELY_MS)
  const count = (...states: PaymentRequest['status'][]) =>
    latest.filter(({ status }) => states.includes(status)).length
  return {
    pending: count('waiting'),
    approved: count('approved', 'funding', 'paying', 'failed'),
    declined: count('declined'),
    expired: count('expired'),
  }
}
