/*
 * Sends something from the app, cuts the line once the server has taken it in, restarts the app on
 * the same phone and sends the same again, then counts what the server holds. WANTED says for each
 * kind what to type and press, and how to count it in the sandbox's world. The set runs against a
 * server that knows keys and against an older one. Phone and sandbox are shared by the starts of
 * one test, so the server still has what was sent before a restart.
 */
import { fireEvent, screen } from 'expo-router/testing-library'

import { MINUTE_MS } from '@/rules'
import { activityId } from '@sandbox/activities/named'
import { allChallenges } from '@sandbox/challenges/challenges'
import { enquiriesOf } from '@sandbox/enquiries/records'
import { listingId } from '@sandbox/listings/place'
import { matchesOfTeam } from '@sandbox/matches/matches'
import { payoutsOf } from '@sandbox/payments/payouts'
import type { Role } from '@sandbox/people/seed'
import { requestsOf } from '@sandbox/support/requests'
import { teamId } from '@sandbox/teams/seed'
import { teamWith } from '@sandbox/teams/teams'
import { openSandbox, tuesdayAt } from '@sandbox/testClient'
import { allPosts } from '@sandbox/wall/posts'
import type { World } from '@sandbox/world'

import { pass, press } from './person'
import { endApp, phoneWith, startApp } from './storm/phone'

/* The app is closed before anybody knows whether it has arrived, and the same is wanted once more. */

type Wanted = {
  as: Role
  at: string
  /** What is typed, by the names of its fields. */
  type?: Record<string, string>
  /**
   * The last press is the one that sends; those before it prepare the form.
   */
  press: (string | RegExp)[]
  /** The address where it is sent. */
  sentTo: RegExp
  countIn: (world: World) => number
  /** There is only one at a time. */
  isOnlyOne?: true
  /** Only a server that knows keys can tell. */
  needsKeys?: true
}

const ROVERS = teamId('rovers')

const WANTED: Record<string, Wanted> = {
  'a withdrawal': {
    as: 'renter',
    at: '/withdraw',
    type: { 'Amount (KES)': '2000' },
    press: ['Withdraw KES 2,000'],
    sentTo: /withdraw$/,
    countIn: (world) => payoutsOf(world).length,
  },
  'a match': {
    as: 'captain',
    at: `/match/new?teamId=${ROVERS}`,
    type: { 'Their team': '@parklands_eagles' },
    press: ['Tomorrow', '18:00', 'Create match'],
    sentTo: /matches$/,
    countIn: (world) => matchesOfTeam(world, ROVERS).length,
  },
  'a challenge': {
    as: 'captain',
    at: `/challenge/new?teamId=${ROVERS}&type=direct`,
    type: { Opponent: '@parklands_eagles' },
    press: ['18:00', /^\+ Add time option/, 'Send challenge'],
    sentTo: /challenges$/,
    countIn: (world) => allChallenges(world).length,
    isOnlyOne: true,
  },
  'a poll': {
    as: 'captain',
    at: `/team/poll-new?teamId=${ROVERS}`,
    press: ['18:00', /^Ask the squad · /],
    sentTo: /polls$/,
    countIn: (world) => teamWith(world, ROVERS)!.polls.length,
  },
  'a post': {
    as: 'renter',
    at: '/post/new',
    type: { 'Post text': 'Who plays tonight?' },
    press: ['Post'],
    sentTo: /wall\/posts$/,
    countIn: (world) => allPosts(world).length,
  },
  'a question to ZUVO': {
    as: 'renter',
    at: '/help/new?topic=other',
    type: { 'Tell us what happened': 'Where is it?' },
    press: ['Send to ZUVO support'],
    sentTo: /tickets$/,
    countIn: (world) => requestsOf(world).length,
  },
  'an enquiry': {
    as: 'renter',
    at: `/enquiry/new?listingId=${listingId('brookside-garden')}`,
    type: { Guests: '80' },
    press: [/^Send/],
    sentTo: /enquiry$/,
    countIn: (world) => enquiriesOf(world).size,
    isOnlyOne: true,
  },
  'a prompt': {
    as: 'renter',
    at: `/event/contribute?adventureId=${activityId('borehole')}`,
    press: [/^Give KES/],
    sentTo: /contribute$/,
    countIn: ({ prompts }) => prompts.length,
    isOnlyOne: true,
    needsKeys: true,
  },
}

/** The line dies once this has arrived, and stays dead until the next start. */
function cutAfter(to: RegExp) {
  const { fetch } = globalThis
  let isCut = false
  globalThis.fetch = async (input, init) => {
    // The answer is awaited before the line is cut, so the server has done its work by the time
    // the app sees a failure. Reads and other POSTs pass until then; afterwards no new request
    // gets through, not even a retry.
    if (!isCut) {
      const answer = await fetch(input, init)
      if (init?.method !== 'POST' || !to.test(String(input))) return answer
      isCut = true
    }
    throw new TypeError('Network request failed')
  }
}

beforeEach(() => jest.useFakeTimers({ now: tuesdayAt('10:00') }))
afterEach(endApp)

describe.each([
  ['a server that knows keys', false],
  ['an older server', true],
])('with %s', (_server, isOld) => {
  // The prompt is left out for the older server, which leaves seven of the eight kinds there.
  const told = Object.entries(WANTED).filter(([, { needsKeys }]) => !(isOld && needsKeys))
  test.each(told)('%s is there once, and again when it is wanted again', async (_, wanted) => {
    const sandbox = openSandbox()
    const { world } = sandbox
    Object.assign(world.controls, { olderServer: isOld, promptsWait: true })
    const person = sandbox.personOf(wanted.as)
    // 1,000,000 cents are KES 10,000, which covers the two withdrawals of KES 2,000 that the test
    // ends up with.
    person.record.wallet_balance_cents = 1_000_000
    const phone = phoneWith(sandbox.tokenOf(person))
    const before = wanted.countIn(world)

    const ask = async () => {
      startApp(wanted.at, phone, sandbox)
      await pass(3_000)
      for (const [label, text] of Object.entries(wanted.type ?? {})) {
        fireEvent.changeText(await screen.findByLabelText(label), text)
      }
      for (const name of wanted.press.slice(0, -1)) await press(name)
      // The last press is handed back instead of made, so that cutAfter can step in between the
      // filled form and the sending.
      return () => press(wanted.press.at(-1)!)
    }
    const send = await ask()
    cutAfter(wanted.sentTo)
    await send()
    await pass(10_000)
    expect(wanted.countIn(world)).toBe(before + 1)

    // Then they know of it, and want another one.
    for (const times of wanted.isOnlyOne ? [1] : [1, 2]) {
      // The sandbox and the app's Date move on by the same 3 minutes; setSystemTime changes the
      // date without firing timers.
      sandbox.pass(3 * MINUTE_MS)
      jest.setSystemTime(Date.now() + 3 * MINUTE_MS)
      const sendAgain = await ask()
      await sendAgain()
      await pass(10_000)
      // With 4 posts before, the cut one makes 5. The first repeat is taken for the same post and
      // leaves 5; its answer gets through, so the second repeat counts as a new post and makes 6.
      // Where there is only one at a time, the loop ends after the first repeat.
      expect(wanted.countIn(world)).toBe(before + times)
    }
  })
})
