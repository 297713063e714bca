import type { CompanyStatement } from '@/core/api/records/companyFigures'
import { monthStart } from '@/rules'

import { costOf, countIn, spendingOf, spentAt, type Entry } from '../payments/ledger'
import type { World } from '../world'
import type { Company } from './records'

/** The first moment of a month, in Nairobi; `later` counts months from there. */
export function monthStartOf(month: string, later = 0): number {
  const [year = 0, number = 1] = month.split('-').map(Number)
  return monthStart(Date.UTC(year, number - 1 + later, 1, 12))
}

/** What the company has paid for people, whatever it was for. */
export const spendingBy = (world: World, company: Company): Entry[] =>
  spendingOf(world).filter(({ payment }) => payment.companyId === company.id)

export const nameOf = (world: World, { buyerId }: Entry) =>
  world.people.get(buyerId)?.record.full_name ?? 'Somebody'

/** What a name stands for in sums; the largest first. */
export function sumsBy<Item>(
  items: readonly Item[],
  nameOf: (item: Item) => string,
  centsOf: (item: Item) => number,
) {
  const sums = new Map<string, number>()
  for (const item of items) {
    const name = nameOf(item)
    sums.set(name, (sums.get(name) ?? 0) + centsOf(item))
  }
  return [...sums]
    .map(([name, netCents]) => ({ name, netCents }))
    .sort((one, other) => other.netCents - one.netCents)
}

const TOPPED_UP = ['topup', 'bank_transfer', 'sponsor_credit']
const CAME_BACK = ['refund', 'deposit_refund']

/**
 * A month of the company. What moved in its wallet follows the day on which it moved, and adds up to
 * what was in it at the end; what people have cost follows the month of their payments.
 */
export function statementOf(world: World, company: Company, month: string): CompanyStatement {
  const [from, until] = [monthStartOf(month), monthStartOf(month, 1)]
  const sumOf = (isIt: (move: Company['transactions'][number]) => boolean) =>
    company.transactions.filter(isIt).reduce((sum, { amountCents }) => sum + amountCents, 0)
  const at = (move: Company['transactions'][number]) => Date.parse(move.at)
  const moved = (isType: (type: string) => boolean) =>
    sumOf((move) => at(move) >= from && at(move) < until && isType(move.type))

  const closingCents = company.walletCents - sumOf((move) => at(move) >= until)
  const toppedUpCents = moved((type) => TOPPED_UP.includes(type))
  const spentCents = -moved((type) => type === 'booking')
  const refundedCents = moved((type) => CAME_BACK.includes(type))
  const discountCents = moved((type) => type === 'discount')
  const openingCents = closingCents - moved(() => true)

  const entries = spendingBy(world, company).filter(
    (entry) => spentAt(entry) >= from && spentAt(entry) < until,
  )
  const placeOf = ({ buyerId }: Entry) =>
    company.members.find(({ personId }) => personId === buyerId)
  const departmentOf = (entry: Entry) => placeOf(entry)?.department ?? 'No department'
  return {
    openingCents,
    closingCents,
    totals: {
      toppedUpCents,
      spentCents,
      refundedCents,
      discountCents,
      otherCents:
        closingCents - openingCents - toppedUpCents + spentCents - refundedCents - discountCents,
    },
    byEmployee: sumsBy(entries, ({ buyerId }) => buyerId, costOf).flatMap(({ name, netCents }) => {
      const theirs = entries.filter(({ buyerId }) => buyerId === name)
      const [one] = theirs
      if (!one) return []
      const department = placeOf(one)?.department ?? null
      return [{ employee: nameOf(world, one), department, bookings: countIn(theirs), netCents }]
    }),
    byCostCentre: sumsBy(entries, ({ costCentre }) => costCentre ?? 'None', costOf).map(
      ({ name, netCents }) => ({ costCentre: name, netCents }),
    ),
    byDepartment: sumsBy(entries, departmentOf, costOf).map(({ name, netCents }) => ({
      department: name,
      netCents,
    })),
  }
}
