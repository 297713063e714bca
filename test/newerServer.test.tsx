/*
 * Opens pages of the app against a sandbox whose replies have one value swapped for another, and
 * checks that the page still shows something readable for it. openNewer makes the swap on the way
 * back to the app, so the sandbox's own data keeps the known value. The table runs one check over
 * several pages; the last two tests also press or search their way to where the new value shows.
 */
import type { ComponentType } from 'react'

import { BookingDetail } from '@/features/bookings/detail/BookingDetail'
import { Bookings } from '@/features/bookings/list/Bookings'
import { Deals } from '@/features/discovery/deals/Deals'
import { Explore } from '@/features/discovery/explore/Explore'
import { Search } from '@/features/discovery/search/Search'
import { Help } from '@/features/help/centre/Help'
import { Leagues } from '@/features/leagues/list/Leagues'
import { TeamHome } from '@/features/teams/home/TeamHome'
import { seededBookingId } from '@sandbox/bookings/seed'
import { teamId } from '@sandbox/teams/seed'

import { createSandbox, fireEvent, openApp, screen } from './openApp'
import { press, see } from './person'

/* What a server adds one day reaches phones that have the app of today. */

type Page = { address: string; screen: ComponentType; route?: string }

/** Opens a page of a server that says `added` wherever the sandbox says `known`. */
async function openNewer({ address, screen: Screen, route }: Page, known: string, added: string) {
  const sandbox = createSandbox()
  const fetch = async (request: Request) => {
    const reply = await sandbox.fetch(request)
    // The quotes limit the swap to whole JSON strings: for `basic`, `"basic"` changes but `"basic
    // plan"` stays. Status and headers are taken over from the reply. An empty text becomes null,
    // since Response refuses even an empty string as the body for a status such as 204.
    return new Response((await reply.text()).replaceAll(`"${known}"`, `"${added}"`) || null, reply)
  }
  // Without a route, the address minus its slash serves: `/bookings` gives `bookings`. An address
  // with an id in it, or with nothing after the slash, must come with its route.
  await openApp(address, {
    routes: { [route ?? address.slice(1)]: Screen },
    sandbox: { ...sandbox, fetch },
    as: 'renter',
  })
}

const DEALS = {
  address: '/deals/out-and-about',
  route: 'deals/[slug]',
  screen: Deals,
}
const BOOKING = {
  address: `/booking/${seededBookingId('confirmed')}`,
  route: 'booking/[id]',
  screen: BookingDetail,
}

test.each<[what: string, page: Page, known: string, added: string, shown: RegExp]>([
  ['a campaign for another group', DEALS, 'workspace', 'boats', /^boats$/],
  ['a campaign’s place with another cover', DEALS, 'basic', 'plus', /KES [\d,]+/],
  ['a booking’s status', BOOKING, 'confirmed', 'on_hold', /ON HOLD/],
  ['a booking’s terms', BOOKING, 'standard', 'generous', /IF YOU CANCEL/],
  [
    'the status of bookings to come',
    { address: '/bookings', screen: Bookings },
    'confirmed',
    'on_hold',
    /^On hold$/,
  ],
  [
    'a league’s status',
    { address: '/leagues', screen: Leagues },
    'registration',
    'sold_out',
    /^SOLD OUT$/,
  ],
  [
    'the state of a request for help',
    { address: '/help', screen: Help },
    'resolved',
    'on_hold',
    /^On hold$/,
  ],
])('%s can be new', async (_, page, known, added, shown) => {
  await openNewer(page, known, added)
  // Waiting for the label comes first: on a page that is still loading, the check for undefined
  // and NaN would pass without proving anything.
  expect((await screen.findAllByText(shown)).length).toBeGreaterThan(0)
  expect(screen.queryByText(/undefined|NaN/)).toBeNull()
})

test('a player’s answer to “Who’s in?” can be new', async () => {
  const team = { address: `/team/${teamId('rovers')}`, route: 'team/[id]', screen: TeamHome }
  await openNewer(team, 'available', 'coming_late')
  await press(/See who/)
  expect((await screen.findAllByText(/^COMING LATE /)).length).toBeGreaterThan(0)
})

test('places of a new kind are found, and have a row of their own at the end of the list', async () => {
  await openNewer({ address: '/search', screen: Search }, 'sports_pitch', 'sports_track')
  fireEvent.changeText(await screen.findByLabelText('Search'), 'mpaka')
  await see(/^⚽ sports_track · /)
  screen.unmount()

  await openNewer({ address: '/', route: 'index', screen: Explore }, 'sports_pitch', 'sports_track')
  await press(/List · \d/)
  const titles = (await screen.findAllByRole('button', { name: /^See all/ })).map(
    ({ props }) => props.accessibilityLabel as string,
  )
  expect(titles.at(-1)).toBe('See all Sports')
  // Each `sports_pitch` reached the app as `sports_track`, so no place is left that would belong
  // in a row for pitches.
  expect(titles).not.toContain('See all Pitch')
  await press('See all Sports')
  expect((await screen.findAllByText(/^Sports · /)).length).toBeGreaterThan(10)
  expect(screen.queryByText(/^(Court|Gym) · /)).toBeNull()
})
