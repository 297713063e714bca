/*
 * Describes bookings of many kinds, from a pitch to a flat, and who pays for them. `purchase`
 * turns a short description into a full road, and `hour` and `atTheGym` fill in what their kinds
 * have in common. `begin` prepares the place and the person's wallet before it asks `review` for
 * the address, so the times in it are counted from the sandbox's clock when the walk starts. `had`
 * then counts paid bookings at that place.
 */
import { agreedTime, CHALLENGE, challengeWith } from '@sandbox/challenges/challenges'
import { idOf } from '@sandbox/ids'
import { listingId } from '@sandbox/listings/place'
import { teamId } from '@sandbox/teams/seed'
import { openToTeens } from '@sandbox/testClient'
import type { World } from '@sandbox/world'

import { afternoon, dayIn, GO_ON, PAID, type Road } from './road'

/* What people book at a place, from their last look at it to the paid booking. */

type Purchase = Pick<Road, 'name' | 'as'> & {
  place: string
  /**
   * Goes into regular expressions as it stands, so it should hold no characters with a meaning
   * there, such as brackets or a question mark.
   */
  title: string
  /** How many there are. Left out: as many as there always are. */
  capacities?: (number | null)[]
  /** The review of what is bought there: its path below /book, and what it is given. */
  review: (world: World) => { path: string; params: Record<string, string> }
  /** What has to be chosen first, as its buttons say. */
  chooses?: RegExp[]
  /**
   * In cents: 100,000 are KES 1,000. Left out, the wallet is emptied, whatever it held.
   */
  walletCents?: number
  /** How many bookings it makes. */
  makes?: number
  /** Others have a part in it: nobody cancels it to book the same again. */
  isShared?: true
}

/**
 * One list of buttons serves every kind of purchase and every way to pay, and a walk meets only
 * some of them. `chooses` stands before the buttons that confirm, so that the choice comes ahead
 * of the payment.
 */
const purchase = (what: Purchase): Road => {
  const { name, as, title, capacities, review, chooses = [], walletCents = 0, makes = 1 } = what
  const inList = new RegExp(`^${title}.*Confirmed`)
  const cancels = [/^Cancel booking$/, /^See your booking$/, inList, /^Try again$/, /^OK$/]
  const placeId = listingId(what.place)
  return {
    name,
    as,
    title,
    // Changes the listing itself, with the capacity picked by the walk's dice. A missing place
    // throws here, before any screen opens.
    begin: ({ world, person, dice }) => {
      const place = world.listings.get(placeId)
      if (!place) throw new Error(`${title} is gone`)
      openToTeens(place)
      if (capacities) place.capacity = dice.pick(capacities)
      Object.assign(person.record, {
        wallet_balance_cents: walletCents,
        licence_status: 'verified',
      })
      const { path, params } = review(world)
      // The place's id follows `path` directly, so a path has to be empty or end in a slash:
      // 'day-pass/' gives /book/day-pass/ and then the id.
      return `/book/${path}${placeId}?${new URLSearchParams(params)}`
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
      inList,
      new RegExp(`^${title}.*Pending payment`),
      /^Choose another time$/,
    ],
    overview: '/bookings',
    done: /^✅ Booking confirmed!$|^CONFIRMED$/,
    again: what.isShared ? undefined : { undo: { presses: cancels, done: /^CANCELLED$/ } },
    // Divided by `makes`, so that one purchase counts as 1: four weekly bookings give 4 / 4. If
    // only three of them were paid, 0.75 is less than the one that was wanted.
    had: (world, { id }) =>
      [...world.bookings.values()].filter(
        ({ renterId, listingId: at, status }) =>
          renterId === id && at === placeId && PAID.includes(status),
      ).length / makes,
  }
}

const FIVE_A_SIDE = { place: 'kindaruma-five', title: 'Kindaruma Road Five-a-side' }

/**
 * `more` is spread first, so neither the place nor the longer name can be overridden by it.
 */
const hour = ({
  name,
  ...more
}: Pick<Purchase, 'name' | 'as' | 'chooses' | 'walletCents' | 'makes' | 'isShared'>) =>
  purchase({
    ...more,
    ...FIVE_A_SIDE,
    name: `an hour ${name}`,
    // A second one can be booked by mistake only where there is one.
    capacities: [null, 2],
    review: (world) => ({ path: '', params: afternoon(world, 1) }),
  })

const atTheGym = (name: string, path: string) =>
  purchase({
    name,
    as: 'keeper',
    place: 'brookside-gym',
    title: 'Brookside Gym',
    review: () => ({ path, params: {} }),
    chooses: [/^Tomorrow$/],
  })

export const PURCHASES: readonly Road[] = [
  hour({ name: 'paid by M-Pesa', as: 'keeper' }),
  hour({ name: 'paid from wallet and M-Pesa', as: 'keeper', walletCents: 100_000 }),
  hour({ name: 'paid from the wallet alone', as: 'keeper', walletCents: 900_000 }),
  hour({ name: 'paid by card', as: 'keeper', chooses: [/^💳 Card$/] }),
  hour({ name: 'paid by a company', as: 'approver', chooses: [/^🏢 Mwamba Freight$/] }),
  hour({
    name: 'paid by a company that approves it',
    as: 'booker',
    chooses: [/^🏢 Mwamba Freight$/],
  }),
  hour({
    name: 'paid by a company and the person',
    as: 'booker',
    chooses: [/^🏢 Jacaranda Studio$/, /^Sales$/],
    isShared: true,
  }),
  hour({
    name: 'a week for a month, paid by a company',
    as: 'approver',
    chooses: [/^🏢 Mwamba Freight$/, /^4 weeks$/],
    makes: 4,
    isShared: true,
  }),
  hour({ name: 'paid by the family', as: 'teen' }),
  hour({
    name: 'that a team shares',
    as: 'captain',
    chooses: [/^👥 Mpaka Rovers$/, /^Split with the squad/, /^Select all$/],
    isShared: true,
  }),
  hour({
    name: 'that sponsors help to pay',
    as: 'captain',
    chooses: [/^👥 Mpaka Rovers$/, /^Get a sponsor link$/],
    isShared: true,
  }),
  purchase({
    ...FIVE_A_SIDE,
    name: 'a pitch on which two teams have agreed to play',
    as: 'captain',
    // If no challenge or agreed time is found, nothing is spread in, and the address carries only
    // the team and the challenge.
    review: (world) => {
      const challenge = challengeWith(world, CHALLENGE)
      const time = challenge && agreedTime(world, challenge)
      const params = { ...time, teamId: teamId('rovers'), challengeId: CHALLENGE }
      return { path: '', params }
    },
    isShared: true,
  }),
  purchase({
    name: 'a car for two days',
    as: 'keeper',
    place: 'silver-saloon',
    title: 'Silver saloon, ready in Westlands',
    // Ends where the afternoon two days later starts, 3 to 5, which makes two whole days.
    review: (world) => {
      const { start } = afternoon(world, 3)
      return { path: '', params: { start, end: afternoon(world, 5).start } }
    },
  }),
  atTheGym('a day at the gym', 'day-pass/'),
  atTheGym('ten visits to the gym', 'pack/'),
  atTheGym('a month at the gym', 'membership/'),
  purchase({
    name: 'three nights',
    as: 'keeper',
    place: 'riverside-flat',
    title: 'Riverside Flat with a Balcony',
    // From day 4 to day 7 are three nights, as the day of leaving isn't slept.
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
    // All values are strings because they end up in the query. The position goes along with the
    // address, and only the start is given, with no end.
    review: (world) => {
      const home = { atHome: '1', address: 'Othaya Road, gate 4', lat: '-1.2701', lng: '36.8003' }
      const { start } = afternoon(world, 7)
      return { path: 'service/', params: { itemId: idOf('item:portrait'), start, ...home } }
    },
  }),
]
