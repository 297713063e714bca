import { activityId, dateId } from '../../sandbox/activities/named'
import { activitiesOf } from '../../sandbox/activities/store'
import { seededBookingId } from '../../sandbox/bookings/seed'
import { idOf } from '../../sandbox/ids'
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
const DAY_MS = 86_400_000

/** Two in the afternoon, some days from now. */
const afternoon = (world: World, days: number) =>
  new Date((Math.floor(world.now() / DAY_MS) + days + 11 / 24) * DAY_MS)

/** "2027-01-14" */
const dayIn = (world: World, days: number) => afternoon(world, days).toISOString().slice(0, 10)

type Purchase = Pick<Road, 'name' | 'as'> & {
  place: string
  title: string
  /** How many there are. Left out: as many as there always are. */
  capacities?: (number | null)[]
  /** The review of what is bought there: its path below /book, and what it is given. */
  review: (world: World) => { path: string; params: Record<string, string> }
  /** What has to be chosen first, as its buttons say. */
  chooses?: RegExp[]
  walletCents?: number
}

/** Something at a place, from the last look at it to the paid booking. */
const purchase = (what: Purchase): Road => {
  const { name, as, title, capacities, review, chooses = [], walletCents = 0 } = what
  const placeId = listingId(what.place)
  return {
    name,
    as,
    begin: (world, person, dice) => {
      const place = world.listings.get(placeId)
      if (!place) throw new Error(`${title} is gone`)
      Object.assign(place, { minorsWelcome: true, verifiedBusiness: true })
      if (capacities) place.capacity = dice.pick(capacities)
      person.record.wallet_balance_cents = walletCents
      const { path, params } = review(world)
      return `/book/${path}${placeId}?${new URLSearchParams({ title, ...params })}`
    },
    presses: [
      /^See your booking$/,
      ...chooses,
      /^Confirm & pay KES/,
      /^Confirm · /,
      /^Book & charge /,
      / by M-Pesa$/,
      /^Send for approval/,
      /^Charge /,
      /^Pay KES/,
      / pays KES/,
      ...GO_ON,
      new RegExp(`^${title}.*(Confirmed|Pending payment)`),
      /^Choose another time$/,
    ],
    overview: '/bookings',
    done: /^✅ Booking confirmed!$|^CONFIRMED$/,
    had: (world, { id }) =>
      [...world.bookings.values()].filter(
        ({ renterId, listingId: at, status }) =>
          renterId === id && at === placeId && PAID.includes(status),
      ).length,
  }
}

const hour = ({ name, ...more }: Pick<Purchase, 'name' | 'as' | 'chooses' | 'walletCents'>) =>
  purchase({
    ...more,
    name: `an hour paid ${name}`,
    place: 'kindaruma-five',
    title: 'Kindaruma Road Five-a-side',
    // A second one can be booked by mistake only where there is one.
    capacities: [null, 2],
    review: (world) => {
      const start = afternoon(world, 1)
      const end = new Date(start.getTime() + DAY_MS / 24)
      const time = { start: start.toISOString(), end: end.toISOString() }
      return { path: '', params: { ...time, category: 'sports_pitch' } }
    },
  })

const atTheGym = (name: string, path: string) =>
  purchase({
    name,
    as: 'keeper',
    place: 'brookside-gym',
    title: 'Brookside Gym',
    review: () => ({ path, params: { category: 'sports_gym' } }),
    chooses: [/^Tomorrow$/],
  })

const CONCERT = 'rooftop-night'

export const ROADS: readonly Road[] = [
  hour({ name: 'by M-Pesa', as: 'keeper' }),
  hour({ name: 'from wallet and M-Pesa', as: 'keeper', walletCents: 100_000 }),
  hour({ name: 'from the wallet alone', as: 'keeper', walletCents: 900_000 }),
  hour({ name: 'by card', as: 'keeper', chooses: [/^💳 Card$/] }),
  hour({ name: 'by a company', as: 'approver', chooses: [/^🏢 Mwamba Freight$/] }),
  hour({
    name: 'by a company that approves it',
    as: 'booker',
    chooses: [/^🏢 Mwamba Freight$/],
  }),
  hour({
    name: 'by a company and the person',
    as: 'booker',
    chooses: [/^🏢 Jacaranda Studio$/, /^Sales$/],
  }),
  hour({ name: 'by the family', as: 'teen' }),
  atTheGym('a day at the gym', 'day-pass/'),
  atTheGym('ten visits to the gym', 'pack/'),
  purchase({
    name: 'three nights',
    as: 'keeper',
    place: 'riverside-flat',
    title: 'Riverside Flat with a Balcony',
    review: (world) => ({
      path: 'stay/',
      params: { checkIn: dayIn(world, 4), checkOut: dayIn(world, 7), guests: '2' },
    }),
    chooses: [/^I agree to the house rules$/],
  }),
  purchase({
    name: 'an appointment at home',
    as: 'keeper',
    place: 'musyoka-photos',
    title: 'Musyoka Photography, Westlands',
    review: (world) => {
      const home = { atHome: '1', address: 'Othaya Road, gate 4', lat: '-1.2701', lng: '36.8003' }
      const start = afternoon(world, 7).toISOString()
      return { path: 'service/', params: { itemId: idOf('item:portrait'), start, ...home } }
    },
  }),
  {
    name: 'a ticket for a concert',
    as: 'keeper',
    begin: (world) => {
      const [tier] = activitiesOf(world).activities.get(activityId(CONCERT))?.tiers ?? []
      const date = { adventureId: activityId(CONCERT), sessionId: dateId(CONCERT) }
      return `/adventure/join?${new URLSearchParams({ ...date, tierId: tier?.id ?? '' })}`
    },
    presses: [/^Hold 1 ticket & pay$/, /^Pay KES/, ...GO_ON, /^View ticket$/],
    done: /^GOING ✓$/,
    had: (world, { id }) =>
      [...activitiesOf(world).tickets.values()].filter(
        (ticket) =>
          ticket.personId === id &&
          ticket.dateId === dateId(CONCERT) &&
          ticket.status === 'confirmed',
      ).length,
  },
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
