import type { Booking } from '@/core/api/records/booking'
import type { BookingSplit } from '@/core/api/records/split'
import type { MyTeam } from '@/core/api/records/team'
import { formatKes } from '@/rules'
import { CHALLENGE } from '@sandbox/challenges/challenges'
import { openSandbox, time } from '@sandbox/testClient'
import { asRead } from '@test/asRead'
import { loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { press, see, standIn } from '@test/person'

import { NewSplit } from './NewSplit'

const routes = { 'split/new': NewSplit, bookings: standIn('My bookings') }

/** The captain has paid for a pitch, and chooses who pays a part back. */
async function openSplit(more: object = {}) {
  const sandbox = openSandbox()
  const captain = sandbox.appOf('captain')
  const { teams } = await captain<{ teams: MyTeam[] }>('GET', '/teams')
  const { id } = await captain<Booking>('POST', '/bookings', {
    ...time('18:00', '19:00', { daysLater: 2 }),
    team_id: teams[0]!.id,
    ...more,
  })
  await captain('POST', `/payments/bookings/${id}/initiate`, {})
  sandbox.pass(60_000)
  await openApp(`/split/new?bookingId=${id}&total=100`, { routes, sandbox, as: 'captain' })
  return { sandbox, split: () => captain<BookingSplit>('GET', `/bookings/${id}/split`) }
}

/** Their first try got through, and its answer didn’t. */
async function splitUnheard() {
  const { sandbox } = await openSplit()
  loseAnswers(/split$/)
  await press(/^Send \d M-Pesa requests$/)
  await see(/connection/i)
  return sandbox
}

test.each([
  ['the team', {}],
  ['one of two teams', { challenge_id: CHALLENGE }],
])('%s is asked for the shares that were shown, whatever a link says', async (_, more) => {
  const { split } = await openSplit(more)
  await see(/^Each teammate \(\d\)$/)
  const shown = screen.getAllByText(/^KES/).map(({ props }) => asRead(props.children))
  await press(/^Send \d M-Pesa requests$/)
  await see('My bookings')
  const { organiserShare, members } = await split()
  const mates = members.filter(({ name }) => name !== 'Parklands Eagles')
  const squadCents = mates.reduce((sum, { amount }) => sum + amount, organiserShare)
  const shares = [squadCents, mates[0]!.amount, organiserShare]
  expect(shown).toEqual(shares.map(formatKes))
})

test('a split whose answer got lost is made once', async () => {
  useSandbox(await splitUnheard())
  await press(/^Send \d M-Pesa requests$/)
  await see('My bookings')
})

test('whoever chooses other players after a lost answer isn’t told that those were asked', async () => {
  useSandbox(await splitUnheard())
  await press(/Asha Wanjiru/)
  await press(/^Send \d M-Pesa requests?$/)
  await see(/This booking is already split/)
})
