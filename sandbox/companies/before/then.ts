import { awaitsInvoice } from '../../bookings/companyInvoice'
import { firstNumberOf } from '../../bookings/newBooking'
import type { StoredBooking } from '../../bookings/records'
import { releaseFunds } from '../../bookings/release'
import { complete } from '../../bookings/session'
import { createHub } from '../../hub'
import { refuse } from '../../refusal'
import type { Sandbox } from '../../sandbox'
import type { World } from '../../world'
import type { Company } from '../records'

/**
 * A server of another day, on which a company can book and pay by the calls of today. Nobody is
 * connected to it, and what happens there changes nothing here: neither what is in people’s wallets
 * nor what hosts and organisers have.
 */
export function sandboxThen(
  today: World,
  company: Company,
  { from, firstNumber }: { from: number; firstNumber: number },
) {
  let now = from
  const people = [...today.people].map(
    ([id, person]) => [id, { ...person, record: { ...person.record } }] as const,
  )
  const world: World = {
    ...today,
    now: () => now,
    people: new Map(people),
    companies: new Map([[company.id, company]]),
    bookings: new Map(),
    requests: new Map(),
    attempts: new Map(),
    kept: new Map(),
    walletMoves: [],
    sent: [],
    prompts: [],
  }
  firstNumberOf.begin(world, firstNumber)
  const sandbox: Sandbox = {
    world,
    hub: createHub(() => undefined),
    cards: [],
    areas: [],
    viewer: () => undefined,
    tokenOf: () => '',
    signIn: () => '',
    caller: () => refuse(401, 'UNAUTHORIZED'),
    tick: () => {},
    startOver: () => {},
  }

  return {
    ...sandbox,
    passUntil: (at: number) => void (now = Math.max(now, at)),

    /** Ends those bookings whose time is over, and pays their owners unless the company owes it. */
    finish(bookings: Iterable<StoredBooking>) {
      for (const booking of bookings) {
        const end = Date.parse(booking.endDatetime)
        if (booking.status !== 'confirmed' || end > now) continue
        booking.timer = { actualStart: booking.startDatetime, status: 'ended', overtimeMinutes: 0 }
        complete(sandbox, booking, end)
        if (!awaitsInvoice(world, booking)) releaseFunds(sandbox, booking)
      }
    },
  }
}
