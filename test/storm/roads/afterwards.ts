/*
 * Prepares what happens around bookings that exist already: extra time, overtime, cancellations,
 * shares, approvals, and a quote that turns into a booking. Most roads first play the other
 * people's parts through `appOf`, step by step, since each request needs an id from the one
 * before. Then they return the address where the walker takes over. Their `had` looks through the
 * sandbox's bookings and payments, often by a fixed role, because the one who walks isn't always
 * the one who booked.
 */
import type { Challenge } from '@/core/api/records/challenge'
import type { FamilyAccount } from '@/core/api/records/family'
import type { PickupPost } from '@/core/api/records/pickup'
import type { Team } from '@/core/api/records/team'
import { seededBookingId } from '@sandbox/bookings/seed'
import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { CHALLENGE } from '@sandbox/challenges/challenges'
import { companyId } from '@sandbox/companies/seed'
import { placeOf } from '@sandbox/families/families'
import { listingId } from '@sandbox/listings/place'
import { personId, type Role } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import { sharesOf } from '@sandbox/teams/shares'
import { openToTeens } from '@sandbox/testClient'
import type { World } from '@sandbox/world'

import { afternoon, GO_ON, PAID, type Calm, type Road } from './road'

/* What follows on a booking, and quotes, which come before one. */

const PITCH = listingId('kindaruma-five')

/** How many payments have arrived for a booking since the first. */
const paidSince = (world: World, id: string) =>
  (world.bookings.get(id)?.inside.payments.length ?? 1) - 1

/**
 * Pays for a new booking through the app of whoever made it. It is awaited before the walk begins,
 * and its result isn't used.
 */
type Pay = (id: string, app: ReturnType<Calm['appOf']>) => Promise<unknown>

/**
 * Builds a road that cancels a paid hour. `renter` books and pays, while `as` is the one who walks
 * and defaults to the renter. With 'owner' for `as`, the same setup lets the host call the hour
 * off.
 */
const cancellation = (
  name: string,
  renter: Role,
  /** Pays for the booking. */
  pay: Pay,
  /** Who cancels it. */
  as = renter,
): Road => ({
  name,
  as,
  begin: async ({ world, personOf, appOf }) => {
    // A teen is one of the renters, so the pitch is opened to teens before the booking is made.
    openToTeens(world.listings.get(PITCH)!)
    const { id: renterId, record } = personOf(renter)
    // KES 9,000, given to the renter in every case, though only `payFromWallet` is meant to draw
    // on it. Where a company or the family pays, it just lies there.
    record.wallet_balance_cents = 900_000
    // Else a parent is asked first, who may say no.
    Object.assign(placeOf(world, renterId)?.relative ?? {}, { bookingLimitCents: null })
    const app = appOf(renter)
    const body = { listing_id: PITCH, ...afternoon(world, 1) }
    const { id } = await app<{ id: string }>('POST', '/bookings', body)
    await pay(id, app)
    return `/booking/${id}`
  },
  presses: [/^Cancel booking$/, /^Try again$/],
  asksFirst: true,
  done: /^CANCELLED( BY OWNER)?$/,
  // Looks for the renter's bookings and ignores the person passed in, who can be the host. The
  // prefix takes in every status that begins with 'cancelled', whoever did it.
  had: (world) =>
    [...world.bookings.values()].filter(
      ({ renterId, listingId: at, status }) =>
        renterId === personId(renter) && at === PITCH && status.startsWith('cancelled'),
    ).length,
})

/** What somebody owes the captain of Mpaka Rovers for a game, and how that was booked. */
const owedShare = (
  name: string,
  as: Role,
  booked: (calm: Calm, team: Team) => Promise<object>,
): Road => ({
  name,
  as,
  // The captain books for the team and pays the whole price before the walk, so that what is left
  // is the walker's debt to the captain. The team is fetched first because `booked` may need its
  // members. What `booked` returns is spread into the request and has to bring the times.
  begin: async (calm) => {
    calm.personOf('captain').record.wallet_balance_cents = 900_000
    const app = calm.appOf('captain')
    const team = await app<Team>('GET', `/teams/${teamId('rovers')}`)
    const body = { listing_id: PITCH, team_id: team.id, ...(await booked(calm, team)) }
    const { id } = await app<{ id: string }>('POST', '/bookings', body)
    await app('POST', `/payments/bookings/${id}/wallet`)
    return '/teams'
  },
  presses: [/^Pay KES [\d,]+ with M-Pesa$/, /^Try again$/],
  // Counts M-Pesa payments that this person made towards bookings of others. Payments for their
  // own bookings are left out, as are those from wallets.
  had: (world, { id }) =>
    [...world.bookings.values()]
      .filter(({ renterId }) => renterId !== id)
      .flatMap(({ inside }) => inside.payments)
      .filter(({ by, payerId }) => by === 'mpesa' && payerId === id).length,
})

/** What somebody owes for a game that they were taken into from outside. */
const guestFee: Road = {
  name: 'a place in another team’s game',
  as: 'latecomer',
  // Goes through the whole way into a foreign team: the captain books, pays and posts a game with
  // a fee of KES 200, the latecomer applies, and the captain accepts. Each step relies on the one
  // before, so none can be run side by side.
  begin: async ({ appOf, personOf, world }) => {
    personOf('captain').record.wallet_balance_cents = 900_000
    const [captain, player] = [appOf('captain'), appOf('latecomer')]
    const team = { team_id: teamId('rovers') }
    const hour = { listing_id: PITCH, ...team, ...afternoon(world, 1) }
    const { id: booking_id } = await captain<{ id: string }>('POST', '/bookings', hour)
    await captain('POST', `/payments/bookings/${booking_id}/wallet`)
    const wanted = { players_needed: 1, positions: [], when_needed: 'this_week' }
    const game = { type: 'team_seeking_players', ...team, booking_id, ...wanted }
    const { id } = await captain<PickupPost>('POST', '/pickup', {
      ...game,
      fee_per_player_cents: 20_000,
    })
    await player('POST', `/pickup/${id}/apply`, {})
    // The application's id is read from the post, as the captain sees it, and the first one is
    // accepted. The post is new, so the latecomer's is the one expected there.
    const { applications = [] } = await captain<PickupPost>('GET', `/pickup/${id}`)
    await captain('POST', `/pickup/${id}/applications/${applications[0]?.id}/accept`)
    return '/teams'
  },
  presses: [/^Pay KES [\d,]+ with M-Pesa$/, /^Try again$/],
  // A guest's share without a payment has no payer and so doesn't count until it is paid.
  had: (world, { id }) =>
    [...world.bookings.values()]
      .flatMap((booking) => sharesOf(world, booking))
      .filter(({ of, payment }) => of === 'guest' && payment?.payerId === id).length,
}

/** The session would have ended at a quarter to eleven. */
const halfHoursMore = (texts: readonly string[]) => {
  // Reads the first “ends” time on the screen as minutes of the day and counts from 10:45. For
  // “ends 11:45” that is (705 - 645) / 30 = 2 half hours. With no such text the result is NaN.
  const [, hour, minute] = texts.join('\n').match(/ · ends (\d+):(\d+)/) ?? []
  return (Number(hour) * 60 + Number(minute) - (10 * 60 + 45)) / 30
}

const payFromWallet: Pay = (id, app) => app('POST', `/payments/bookings/${id}/wallet`)

export const AFTERWARDS: readonly Road[] = [
  {
    name: 'half an hour more',
    as: 'renter',
    begin: () => `/booking/${seededBookingId('active')}`,
    presses: [/^Pay with M-Pesa$/, /^\+30 min/, /^Try again$/],
    done: /^● SESSION EXTENDED$/,
    again: { counts: halfHoursMore },
    // `paidSince` leaves the first payment out: a booking with three payments gives 2, and one
    // that isn't found gives 0.
    had: (world) => paidSince(world, seededBookingId('active')),
  },
  {
    name: 'overtime',
    as: 'latecomer',
    begin: () => `/booking/${seededBookingId('overtime')}`,
    presses: [/^Pay KES [\d,]+ with M-Pesa$/, /^Try again$/],
    done: /^Overtime paid ✓$|^Overtime \d+ min: KES [\d,]+\.$/,
    // Says only whether something is still owed, so it is 0 or 1 however many payments came in.
    had: (world) => (world.bookings.get(seededBookingId('overtime'))?.overtimeOwed ? 0 : 1),
  },
  {
    name: 'the rest after a deposit',
    as: 'renter',
    begin: () => `/booking/${otherBookingId('portrait')}`,
    presses: [/^Pay KES [\d,]+ with M-Pesa$/, /^Try again$/],
    had: (world) => paidSince(world, otherBookingId('portrait')),
  },
  cancellation('a cancelled hour that the person paid', 'keeper', payFromWallet),
  cancellation('a paid hour that its host calls off', 'keeper', payFromWallet, 'owner'),
  cancellation('a cancelled hour that a company paid', 'approver', (id, app) =>
    app('POST', `/bookings/${id}/pay-company`, { company_id: companyId('freight') }),
  ),
  cancellation('a cancelled hour that the family paid', 'teen', (id, app) =>
    app('POST', `/family/bookings/${id}/pay`),
  ),
  {
    name: 'a child’s hour that a parent approves',
    as: 'parent',
    // Requests that wait already are declined first, so that the hour the teen books here is the
    // one left to approve. The teen's own payment request comes last, and the parent walks on from
    // there.
    begin: async ({ world, appOf }) => {
      openToTeens(world.listings.get(PITCH)!)
      const parent = appOf('parent')
      const { requests } = await parent<FamilyAccount>('GET', '/family')
      for (const { id } of requests) await parent('POST', `/family/requests/${id}/decline`)
      const teen = appOf('teen')
      const body = { listing_id: PITCH, ...afternoon(world, 1) }
      const { id } = await teen<{ id: string }>('POST', '/bookings', body)
      await teen('POST', `/family/bookings/${id}/pay`)
      return '/family'
    },
    presses: [/^Approve$/, /^Pay with /, /^Try again$/, /^OK$/],
    asksFirst: true,
    // The booking is the teen's, so it is looked up by that role and not by the parent who walks.
    // It counts once its status is one of `PAID`.
    had: (world) =>
      [...world.bookings.values()].filter(
        ({ renterId, listingId: at, status }) =>
          renterId === personId('teen') && at === PITCH && PAID.includes(status),
      ).length,
  },
  owedShare('a share of a teammate’s game', 'striker', async ({ world, person }, team) => {
    // The split wants the ids of members, so the walker is found in the team by full name. If no
    // name matches, the list is empty and nobody is asked for a share.
    const own = team.members.filter(({ name }) => name === person.record.full_name)
    return { ...afternoon(world, 1), split_member_ids: own.map(({ id }) => id) }
  }),
  owedShare('half of the pitch that another team has booked', 'rival', async ({ appOf }) => {
    // The hour comes from what the two teams have agreed on, not from `afternoon`, and
    // `challenge_id` ties the captain's booking to it.
    const challenge = await appOf('rival')<Challenge>('GET', `/challenges/${CHALLENGE}`)
    const { agreedStart: start, agreedEnd: end } = challenge
    return { start, end, challenge_id: CHALLENGE }
  }),
  guestFee,
  {
    name: 'a quote for a wedding',
    as: 'keeper',
    // The keeper asks first, since the host's quote is addressed by the enquiry's id. The one item
    // costs 4,000,000 cents, which is KES 40,000, and the walk starts at the quoted enquiry.
    begin: async ({ world, appOf }) => {
      const garden = listingId('brookside-garden')
      const asked = { event_type: 'wedding', guest_count: 80, ...afternoon(world, 9, 6) }
      const path = `/listings/${garden}/enquiry`
      const { id } = await appOf('keeper')<{ id: string }>('POST', path, asked)
      const items = [{ label: 'The garden', amount_cents: 4_000_000 }]
      await appOf('venueHost')('POST', `/enquiries/${id}/quote`, { items, expires_in_hours: 48 })
      return `/enquiry/${id}`
    },
    presses: [/^Accept & pay KES/, /^Pay KES/, / by M-Pesa$/, ...GO_ON, /^View booking /],
    done: /^✅ Booking confirmed!$|^CONFIRMED$/,
    lost: /^The booking wasn’t paid, so the time was released\.$/,
    // Counts paid bookings of the garden, not accepted quotes: a quote accepted but left unpaid
    // gives 0.
    had: (world, { id }) =>
      [...world.bookings.values()].filter(
        ({ renterId, listingId: at, status }) =>
          renterId === id && at === listingId('brookside-garden') && PAID.includes(status),
      ).length,
  },
]
