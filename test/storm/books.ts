import { earnedWithPass } from '@sandbox/activities/passes'
import type { StoredPass } from '@sandbox/activities/records'
import { activitiesOf } from '@sandbox/activities/store'
import type { StoredBooking } from '@sandbox/bookings/records'
import { owedOnAccount } from '@sandbox/companies/credit'
import { potOf } from '@sandbox/leagues/entries'
import { allLeagues } from '@sandbox/leagues/leagues'
import { payoutsOf } from '@sandbox/payments/payouts'
import { leftOf } from '@sandbox/payments/records'
import { sentBack } from '@sandbox/payments/sentBack'
import { promotionsOf } from '@sandbox/promotions/store'
import type { World } from '@sandbox/world'

/* What the sandbox's books say of all the money there is, in cents. */

const sum = <Item>(items: Iterable<Item>, centsOf: (item: Item) => number) =>
  [...items].reduce((total, item) => total + centsOf(item), 0)

const bookingsOf = (world: World) => [...world.bookings.values()]

/** What has come in from M-Pesa and cards. A card's fee is the card company's. */
const arrived = (world: World) =>
  sum(world.attempts.values(), ({ status, amountCents }) =>
    status === 'succeeded' ? amountCents : 0,
  )

const inWallets = (world: World) =>
  sum(world.people.values(), ({ record }) => record.wallet_balance_cents ?? 0) +
  sum(world.companies.values(), ({ walletCents }) => walletCents)

/** What has gone back to cards and phones: to families, and to people without an account. */
const sentAway = (world: World) => sum(sentBack(world), ({ cents }) => cents)

/** What has left wallets for M-Pesa. ZUVO has kept its fees of it. */
const paidOut = (world: World) =>
  sum(payoutsOf(world), ({ status, amountCents }) => (status === 'failed' ? 0 : amountCents))

const ownerIsPaid = ({ status, fundsReleasedAt }: StoredBooking) =>
  fundsReleasedAt !== null || status.startsWith('cancelled')

/** What ZUVO holds for a booking, or has kept as its fees. */
const heldFor = (booking: StoredBooking) =>
  sum(booking.inside.payments, leftOf) - (ownerIsPaid(booking) ? booking.ownerPayout : 0)

/** The same for tickets, passes and gifts, of which hosts are paid once for all of a date, or once it is over. */
function heldForActivities(world: World) {
  const { tickets, passes, gifts, dates } = activitiesOf(world)
  const isOver = ({ status }: StoredPass) => status === 'expired'
  return (
    sum([...tickets.values(), ...passes.values(), ...gifts.values()], ({ payments }) =>
      sum(payments, leftOf),
    ) -
    sum(dates.values(), ({ releasedAt, hostEarningCents }) => (releasedAt ? hostEarningCents : 0)) -
    sum([...passes.values()].filter(isOver), earnedWithPass)
  )
}

/** Of promotions, ZUVO keeps all. */
const keptForPromotions = (world: World) =>
  sum(promotionsOf(world), (promotion) =>
    promotion.kind === 'featured'
      ? sum(promotion.payments, leftOf)
      : sum(promotion.taps, ({ costCents }) => costCents),
  )

/** What is in the pots of leagues, or was kept of them. Prizes have gone to captains. */
const heldInPots = (world: World) =>
  sum(allLeagues(world), (league) => potOf(league) - sum(league.payouts, ({ amount }) => amount))

/** Companies have booked on invoice, and owe it. */
const owedOnInvoices = (world: World) => sum(world.companies.values(), owedOnAccount)

/** What companies have paid for their wellness plans. */
const keptForPlans = (world: World) =>
  sum(world.companies.values(), ({ wellnessFees }) =>
    sum(wellnessFees, ({ paid, amountCents }) => (paid ? amountCents : 0)),
  )

/** Stays the same whatever happens: each shilling that came in is in a wallet or with ZUVO. */
export const unexplained = (world: World) =>
  arrived(world) +
  owedOnInvoices(world) -
  sentAway(world) -
  paidOut(world) -
  inWallets(world) -
  sum(bookingsOf(world), heldFor) -
  heldForActivities(world) -
  keptForPromotions(world) -
  keptForPlans(world) -
  heldInPots(world)

/** What was paid for a booking and not given back, beyond its price. */
export const overpaid = ({ inside, totalCharged, overtimeCharge = 0 }: StoredBooking) =>
  Math.max(0, sum(inside.payments, leftOf) - totalCharged - overtimeCharge)
