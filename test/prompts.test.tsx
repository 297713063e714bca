/*
 * Runs one story for each entry of PAYMENTS: a payment is asked for, the app loses track of it,
 * the payer refuses, and the prompts in the sandbox's world are counted along the way. An entry
 * says who pays, on which page and with which presses; the test supplies the order of events. The
 * sandbox outlives each opening of the app, so what the server remembers carries over while the
 * page starts afresh.
 */
import type { ComponentType } from 'react'

import type { Booking } from '@/core/api/records/booking'
import type { Team } from '@/core/api/records/team'
import { Contribute } from '@/features/activities/contribute/Contribute'
import { AdventureScreen } from '@/features/activities/page/AdventureScreen'
import { BookingDetail } from '@/features/bookings/detail/BookingDetail'
import { Pay } from '@/features/checkout/pay/Pay'
import { Promote } from '@/features/host/promote/Promote'
import { LeagueScreen } from '@/features/leagues/page/LeagueScreen'
import { Community } from '@/features/wall/home/Community'
import { kes, STK_RESEND_AFTER_MS } from '@/rules'
import { activityId } from '@sandbox/activities/named'
import { seededBookingId } from '@sandbox/bookings/seed'
import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { leagueIn } from '@sandbox/leagues/testLeague'
import { answerPrompt } from '@sandbox/payments/payers'
import type { Role } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import { openSandbox, PITCH, time, tuesdayAt } from '@sandbox/testClient'
import type { PromptAnswer } from '@sandbox/world'

import { cutDuring, openApp, screen, useSandbox as connectTo } from './openApp'
import { pass, press } from './person'
import { slowDown } from './sandboxConnection'

/* Whatever is paid by M-Pesa: its payer may cancel the prompt, or mistype the PIN. */

type Sandbox = ReturnType<typeof openSandbox>
type Payment = {
  as: Role
  /** Where it is paid. */
  at: string | ((sandbox: Sandbox) => Promise<string>)
  /**
   * The route has to fit the address, as `booking/[id]` fits `/booking/7`, since this is the one
   * screen the app is opened with.
   */
  screen: [route: string, Screen: ComponentType]
  /** What is pressed to pay. */
  pay: RegExp[]
  /** The page names the prompt by itself, and offers nothing until it is answered. */
  isNamed?: true
  /** What is pressed first after the payer has refused. */
  failed?: RegExp[]
}

const PAYMENTS: Record<string, Payment> = {
  'a booking': {
    as: 'renter',
    // The booking is made by a plain call before the app opens, so that its id can go into the
    // address.
    at: async ({ appOf }) => {
      const hour = time('18:00', '19:00', { daysLater: 1 })
      const { id } = await appOf('renter')<Booking>('POST', '/bookings', hour)
      return `/pay/${id}`
    },
    screen: ['pay/[bookingId]', Pay],
    pay: [/^(Pay KES|Try again)/],
  },
  'a pass': {
    as: 'keeper',
    at: `/adventure/${activityId('sunrise-yoga')}`,
    screen: ['adventure/[id]', AdventureScreen],
    pay: [/^Get the pass · KES/],
  },
  'a gift': {
    as: 'keeper',
    at: `/event/contribute?adventureId=${activityId('borehole')}`,
    screen: ['event/contribute', Contribute],
    pay: [/^Give KES/],
    failed: [/^Try again$/],
  },
  'an entry fee': {
    as: 'captain',
    at: async (sandbox) => {
      const { id, join } = await leagueIn(sandbox, {
        entry_fee_cents: kes(1500),
        prize_split: 'top3',
      })
      await join('rovers')
      return `/league/${id}`
    },
    screen: ['league/[id]', LeagueScreen],
    pay: [/^Pay KES 1,500 entry fee$/],
  },
  overtime: {
    as: 'latecomer',
    at: `/booking/${seededBookingId('overtime')}`,
    screen: ['booking/[id]', BookingDetail],
    pay: [/^Pay KES/],
  },
  'more time': {
    as: 'renter',
    at: `/booking/${seededBookingId('active')}`,
    screen: ['booking/[id]', BookingDetail],
    pay: [/^\+30 min/, /^Pay with M-Pesa$/],
    isNamed: true,
  },
  'what remains after a deposit': {
    as: 'renter',
    at: `/booking/${otherBookingId('portrait')}`,
    screen: ['booking/[id]', BookingDetail],
    pay: [/^Pay KES/],
  },
  'a share': {
    as: 'striker',
    at: async ({ appOf, book, world }) => {
      const { members } = await appOf('captain')<Team>('GET', `/teams/${teamId('rovers')}`)
      const juma = members.find(({ handle }) => handle === 'juma_nine')
      const hour = time('18:00', '19:00', { daysLater: 1 })
      await book('captain', { ...hour, team_id: teamId('rovers'), split_member_ids: [juma?.id] })
      // It comes with a first prompt, which runs out.
      answerPrompt(world, world.prompts.at(-1)!, 'no_answer')
      return '/teams'
    },
    screen: ['teams', Community],
    pay: [/^Pay KES/],
  },
  'a promotion': {
    as: 'owner',
    at: `/owner/promote/${PITCH}`,
    screen: ['owner/promote/[id]', Promote],
    pay: [/^Feature for 1 week$/],
  },
}

beforeEach(() => jest.useFakeTimers({ now: tuesdayAt('10:00') }))

/** Each is the address of a call that asks for money. */
const ASKS = /\/(initiate|pay|pass|extend|contribute|promotions|pay-balance)$/

test.each(Object.entries(PAYMENTS))(
  '%s is asked for once, and anew after its payer has refused',
  async (_, { as, at, screen: [route, Screen], pay, isNamed, failed = [] }) => {
    const sandbox = openSandbox()
    const { world } = sandbox
    const address = typeof at === 'string' ? at : await at(sandbox)
    // Set after `at`, so the preparations above run without it. From here on prompts wait for the
    // test to answer them.
    world.controls.promptsWait = true
    sandbox.personOf(as).record.wallet_balance_cents = 0
    const open = async () => {
      await openApp(address, { routes: { [route]: Screen }, sandbox, as })
      await pass(1_000)
    }
    // Counted after `at` has run, because preparing a share already makes a prompt of its own.
    const before = world.prompts.length
    const asked = () => world.prompts.length - before
    /** Sooner, a server knows by itself that the prompt is for the same. */
    const waitAMinute = () => sandbox.pass(STK_RESEND_AFTER_MS)
    const pressAll = async (names: readonly RegExp[]) => {
      for (const name of names) await press(name)
    }
    const payUnheard = async () => {
      // The sandbox handles the call in full and the line dies before the answer gets back, so a
      // prompt exists that the page doesn't know of. connectTo then restores the line and also
      // replaces the fetch that cuts it.
      cutDuring(ASKS)
      await pressAll(pay)
      await pass(5_000)
      connectTo(sandbox)
    }
    const payAndWait = async () => {
      await pressAll(pay)
      await pass(5_000)
    }
    /** The page tells that, and offers to try again. */
    const refuse = async (how: PromptAnswer) => {
      answerPrompt(world, world.prompts.at(-1)!, how)
      await pass(5_000)
      await pressAll(failed)
    }

    await open()
    // Must follow open, which installs a fresh fetch and would drop the delay. The ask is held for
    // 1 second, the page is closed meanwhile, and the 5 seconds that pass let it arrive, unless
    // the app has taken it back.
    slowDown(ASKS, 1_000)
    await pressAll(pay)
    screen.unmount()
    await pass(5_000)
    waitAMinute()
    await open()
    // A page that names its prompt has no payment to offer yet, so reopening it is enough.
    // Elsewhere the second press has to lead to the same prompt, and the count stays 1.
    if (!isNamed) await payAndWait()
    expect(asked()).toBe(1)

    await refuse('wrong_pin')
    await payUnheard()
    waitAMinute()
    await payAndWait()
    // The unheard payment made prompt 2; pressing again a minute later must find that one, not
    // make a third.
    expect(asked()).toBe(2)

    await refuse('cancelled')
    await payUnheard()
    // Nobody has heard of this prompt, nor that it was cancelled.
    answerPrompt(world, world.prompts.at(-1)!, 'cancelled')
    await payAndWait()
    // Prompt 3 was made unheard and then cancelled, so it can't be taken up again; the last press
    // needs prompt 4.
    expect(asked()).toBe(4)
  },
)
