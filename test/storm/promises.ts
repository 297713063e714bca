import { formatKes } from '@/rules'
import type { World } from '@sandbox/world'

import { overpaid, unexplained } from './books'
import { brokenRefund, falseClaim } from './claims'
import { look } from './look'
import { againstTheirWill } from './minds'
import { SPONSOR } from './payers'
import type { Scene } from './scene'
import { screenAt, type Walker } from './walker'

/** Somebody has yet to answer, which screens wait for. */
function isSomebodyAsked({ world, weather }: Scene) {
  const cardPages = [...world.cardPages.values()].filter(({ id }) => weather.hasTold(id))
  return (
    [...world.prompts, ...cardPages].some(({ status }) => status === 'open') ||
    [...world.requests.values()].some(({ status }) => status === 'waiting')
  )
}

/**
 * What companies have paid and got back, each in all, since a price can be for several bookings. What
 * somebody has brought counts by itself.
 */
const companiesMoved = ({ companies }: World, since: number, until: number) =>
  [...companies.values()]
    .flatMap(({ transactions }) => {
      const recent = transactions.filter(({ at }) => {
        const movedAt = Date.parse(at)
        return movedAt > since && movedAt <= until
      })
      const brought = recent.filter(({ type }) => type === 'topup')
      const cents = recent
        // What it gets back of a price is in its statement, not on the screens of its people.
        .filter(({ type }) => type !== 'topup' && type !== 'discount')
        .map(({ amountCents }) => amountCents)
      const sumOf = (some: number[]) => some.reduce((sum, one) => sum + one, 0)
      return [
        -sumOf(cents.filter((one) => one < 0)),
        sumOf(cents.filter((one) => one > 0)),
        ...brought.map(({ amountCents }) => amountCents),
      ]
    })
    .filter((cents) => cents > 0)

/** What is wrong with people’s money, by the sandbox's books. */
function wrongWithMoney({ world, startedAt, earlier, walk }: Scene, before: number) {
  const lost = unexplained(world) - before
  if (lost !== 0) return `KES ${lost / 100} can’t be explained`
  for (const booking of world.bookings.values()) {
    const cents = overpaid(booking)
    if (cents > 0) return `KES ${cents / 100} too much were paid for ${booking.bookingRef}`
  }
  for (const { person, mind } of earlier ? [earlier, walk] : [walk]) {
    const taken = againstTheirWill(world, person, mind, startedAt)
    if (taken) return taken
  }
  return null
}

/** An amount that somebody was asked for or given, and that no screen has told them. */
function unsaidAmount({ world, startedAt, shown }: Scene, againAt: number) {
  const refunds = world.walletMoves.filter(
    ({ type, at }) => type === 'cancellation_refund' && at > startedAt,
  )
  // What sponsors give meanwhile comes off what somebody has agreed to.
  const isHelped = [...world.bookings.values()].some(({ sponsorPaidCents }) => sponsorPaidCents)
  const prompts = world.prompts.filter(
    ({ phone, at }) => phone !== SPONSOR && at > startedAt && !isHelped,
  )
  const cardPages = [...world.cardPages.values()].filter(({ status }) => status === 'answered')
  const moved = [...prompts, ...cardPages, ...refunds].map(({ amountCents }) => amountCents)
  // Of what the wallet has paid in part, people have read the whole price.
  const parts = world.walletMoves
    .filter(({ type, at }) => type === 'booking_payment' && at > startedAt)
    .map(({ amountCents }) => -amountCents)
  const isSaid = (cents: number) =>
    [0, ...parts].some((part) => {
      const amount = formatKes(cents + part)
      return [...shown].some((text) => text.includes(amount))
    })
  const byCompanies = [
    ...companiesMoved(world, startedAt, againAt),
    ...companiesMoved(world, againAt, Infinity),
  ]
  const unsaid = [...moved, ...byCompanies].find((cents) => !isSaid(cents))
  return unsaid
    ? `${formatKes(unsaid)} were asked for or given back, which no screen has said`
    : null
}

/** The first promise that doesn't hold, once the dust has settled. `before` is `unexplained` then. */
export function brokenPromise(scene: Scene, walker: Walker, before: number): string | null {
  const { world, weather, address, walk } = scene
  const { road, person } = walk
  const had = road.had(world, person)
  const wanted = walker.wanted.times()
  const isSurprise = world.controls.olderServer
    ? weather.hasSurprised() || weather.wasForgotten()
    : weather.hasSurprised() && had <= weather.waysTried() * wanted
  const isExcused = road.sellsAgain && isSurprise
  if (had > wanted && !isExcused) return `has ${road.name} ${had} times, and wanted it ${wanted}`
  if (had > 0 && road.asksFirst && !walker.hasAgreed()) return 'it was done without a yes'
  const taken =
    wrongWithMoney(scene, before) ??
    unsaidAmount(scene, walker.wanted.againAt()) ??
    brokenRefund(scene)
  if (taken) return taken

  const { texts, buttons, isLoading } = look()
  if (isLoading && !isSomebodyAsked(scene)) {
    return `${screenAt(address())} is still loading: ${texts.join(' | ')}`
  }
  const lie = falseClaim(texts, scene, { isSettled: true })
  if (lie) return lie
  const isOver = walker.wanted.isDone()
  if (isOver && had < wanted) {
    return `the screen says that it is done, but that is so ${had} of ${wanted} times`
  }
  const offersRetry = buttons.some(({ name }) => name === 'Try again')
  if (isOver && !offersRetry && texts.some((text) => text.includes('No connection'))) {
    return 'the screen says “No connection” beside what is done'
  }
  return null
}
