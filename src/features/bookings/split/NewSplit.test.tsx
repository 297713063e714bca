import type { Booking } from '@/core/api/records/booking'
import type { MyTeam } from '@/core/api/records/team'
import { openSandbox, time } from '@sandbox/testClient'
import { loseAnswers, openApp, useSandbox } from '@test/openApp'
import { press, see, standIn } from '@test/person'

import { NewSplit } from './NewSplit'

const routes = { 'split/new': NewSplit, bookings: standIn('My bookings') }

/** The captain’s first try got through, and its answer didn’t. */
async function splitUnheard() {
  const sandbox = openSandbox()
  const captain = sandbox.appOf('captain')
  const { teams } = await captain<{ teams: MyTeam[] }>('GET', '/teams')
  const teamId = teams[0]!.id
  const { id } = await captain<Booking>('POST', '/bookings', {
    ...time('18:00', '19:00'),
    team_id: teamId,
  })
  await captain('POST', `/payments/bookings/${id}/initiate`, {})
  sandbox.pass(60_000)
  await openApp(`/split/new?bookingId=${id}&teamId=${teamId}&total=400000`, {
    routes,
    sandbox,
    as: 'captain',
  })
  loseAnswers(/split$/)
  await press(/^Send \d M-Pesa requests$/)
  await see(/connection/i)
  return sandbox
}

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
