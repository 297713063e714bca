import { seededBookingId } from '../../sandbox/bookings/seed'
import type { Dice } from '../../sandbox/listings/dice'
import { listingId } from '../../sandbox/listings/place'
import type { Role } from '../../sandbox/people/seed'
import type { Person, World } from '../../sandbox/world'

/** A way to spend money, as one person goes it. */
export type Road = {
  name: string
  as: Role
  /** Where it begins; may prepare the sandbox for it. */
  begin: (world: World, person: Person, dice: Dice) => string
  /** Where they look when they don't know how things stand. Left out: where it began. */
  overview?: string
  /** What the person presses on their way: of all they see, what stands first here. */
  presses: readonly RegExp[]
  /** Where one of these stands, the person has what they wanted. */
  done: RegExp
  /** How often they have it by the sandbox's books. */
  had: (world: World, person: Person) => number
}

const HOUR_MS = 3_600_000
const PITCH = 'kindaruma-five'

/** Whatever leads on from a payment that was interrupted. */
const GO_ON = [/^Complete payment$/, /^Pay now$/, /^Continue$/, /^Try again$/, /^OK$/]

/** What people press, too, who change their mind or lose patience. */
export const DETOURS = [
  /^Didn’t get it/,
  /^Pay from a different number$/,
  /^Pay with M-Pesa instead$/,
  /^Open the card page again$/,
  /^Change$/,
  /^📱 M-Pesa$/,
  /^💳 Card$/,
  /^Not now$/,
  /^Cancel$/,
  /^Keep booking$/,
]

const PAID = ['confirmed', 'active', 'completed']

type Hour = Pick<Road, 'name' | 'as'> & {
  /** How it is paid, as the buttons for that say. */
  by?: RegExp[]
  walletCents?: number
}

/** Two o'clock tomorrow, from the last look at it to the paid booking. */
const hour = ({ name, as, by = [], walletCents = 0 }: Hour): Road => ({
  name: `an hour paid ${name}`,
  as,
  begin: (world, person, dice) => {
    Object.assign(world.listings.get(listingId(PITCH)) ?? {}, {
      capacity: dice.pick([null, 2]),
      minorsWelcome: true,
      verifiedBusiness: true,
    })
    person.record.wallet_balance_cents = walletCents
    const today = Math.floor(world.now() / (24 * HOUR_MS)) * 24 * HOUR_MS
    const time = new URLSearchParams({
      start: new Date(today + 35 * HOUR_MS).toISOString(),
      end: new Date(today + 36 * HOUR_MS).toISOString(),
      title: 'Kindaruma Road Five-a-side',
      category: 'sports_pitch',
    })
    return `/book/${listingId(PITCH)}?${time}`
  },
  presses: [
    /^See your booking$/,
    ...by,
    /^Confirm & pay KES/,
    /^Confirm · /,
    /^Book & charge /,
    / by M-Pesa$/,
    /^Send for approval/,
    /^Charge /,
    /^Pay KES/,
    / pays KES/,
    ...GO_ON,
    /^Kindaruma Road Five-a-side.*(Confirmed|Pending payment)/,
    /^Choose another time$/,
  ],
  overview: '/bookings',
  done: /^✅ Booking confirmed!$|^CONFIRMED$/,
  had: (world, { id }) =>
    [...world.bookings.values()].filter(
      ({ renterId, listingId: place, status }) =>
        renterId === id && place === listingId(PITCH) && PAID.includes(status),
    ).length,
})

export const ROADS: readonly Road[] = [
  hour({ name: 'by M-Pesa', as: 'keeper' }),
  hour({ name: 'from wallet and M-Pesa', as: 'keeper', walletCents: 100_000 }),
  hour({ name: 'from the wallet alone', as: 'keeper', walletCents: 900_000 }),
  hour({ name: 'by card', as: 'keeper', by: [/^💳 Card$/] }),
  hour({ name: 'by a company', as: 'approver', by: [/^🏢 Mwamba Freight$/] }),
  hour({ name: 'by a company that approves it', as: 'booker', by: [/^🏢 Mwamba Freight$/] }),
  hour({
    name: 'by a company and the person',
    as: 'booker',
    by: [/^🏢 Jacaranda Studio$/, /^Sales$/],
  }),
  hour({ name: 'by the family', as: 'teen' }),
  {
    name: 'half an hour more',
    as: 'renter',
    begin: () => `/booking/${seededBookingId('active')}`,
    presses: [/^Pay with M-Pesa$/, /^\+30 min/, /^Try again$/],
    done: /^● SESSION EXTENDED$/,
    had: (world) => {
      const booking = world.bookings.get(seededBookingId('active'))
      return (booking?.inside.payments.length ?? 1) - 1
    },
  },
  {
    name: 'overtime',
    as: 'latecomer',
    begin: () => `/booking/${seededBookingId('overtime')}`,
    presses: [/^Pay KES [\d,]+ with M-Pesa$/, /^Try again$/],
    done: /^Overtime paid ✓$|^Overtime \d+ min: KES [\d,]+\.$/,
    had: (world) => (world.bookings.get(seededBookingId('overtime'))?.overtimeOwed ? 0 : 1),
  },
  {
    name: 'a cancellation',
    as: 'renter',
    begin: () => `/booking/${seededBookingId('confirmed')}`,
    presses: [/^Cancel booking$/, /^Try again$/],
    done: /^CANCELLED$/,
    had: (world) =>
      world.bookings.get(seededBookingId('confirmed'))?.status === 'cancelled_renter' ? 1 : 0,
  },
]
