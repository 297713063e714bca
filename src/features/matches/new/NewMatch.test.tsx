import { eatSlot, formatDate, formatTime } from '@/core/format/dates'
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/rules'
import { matchesOfTeam } from '@sandbox/matches/matches'
import { teamId } from '@sandbox/teams/seed'
import { tuesdayAt } from '@sandbox/testClient'
import {
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { NewMatch } from './NewMatch'

const ROVERS = teamId('rovers')
const routes = { 'match/new': NewMatch, 'match/[id]': standIn('Match day') }

async function openForm(pitchesInMinutes: readonly number[] = []) {
  const sandbox = createSandbox()
  const { world } = sandbox
  const [booking] = world.bookings.values()
  const pitches = pitchesInMinutes.map((minutes, nth) => {
    const startDatetime = new Date(Date.now() + minutes * MINUTE_MS).toISOString()
    const endDatetime = new Date(Date.now() + DAY_MS + HOUR_MS).toISOString()
    const state = {
      status: minutes > 0 ? 'confirmed' : 'active',
      startDatetime,
      endDatetime,
    } as const
    const pitch = { ...booking!, id: `pitch-${nth}`, teamId: ROVERS, ...state }
    world.bookings.set(pitch.id, pitch)
    return `📅 ${formatDate(startDatetime)} ${formatTime(startDatetime)} · ${pitch.listing?.title}`
  })
  const before = new Set(matchesOfTeam(world, ROVERS).map(({ id }) => id))
  const created = () => matchesOfTeam(world, ROVERS).filter(({ id }) => !before.has(id))
  await openApp(`/match/new?teamId=${ROVERS}`, { routes, sandbox, as: 'captain' })
  return { sandbox, pitches, created }
}

test('a game of yesterday against a team that isn’t on ZUVO, created once though its answer got lost', async () => {
  const { sandbox, created } = await openForm()
  await press('Not on ZUVO')
  fireEvent.changeText(screen.getByLabelText('Team name'), ' K')
  await press('Yesterday')
  await press('20:00')
  expect(await button('Create match')).toBeDisabled()
  fireEvent.changeText(screen.getByLabelText('Team name'), 'Kawangware Boys ')
  await press('Yesterday')
  await see('Pick an hour.')
  await press('20:00')
  loseAnswers(/matches$/)
  await press('Create match')
  await pass(6000)
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Create match')
  await see('Match day')
  const matches = created()
  expect(matches).toMatchObject([{ away: null, opponentName: 'Kawangware Boys' }])
  expect(matches[0]?.scheduledAt).toBe(eatSlot(-1, 20).getTime())
})

test('a pitch of the team brings its own time, while it can still be played on', async () => {
  const { pitches, created } = await openForm([DAY_MS / MINUTE_MS, -2 * 60, -4 * 60])
  fireEvent.changeText(await screen.findByLabelText('Their team'), '@Parklands_Eagles')
  await press('Tomorrow')
  await press('18:00')
  await press(pitches[0]!)
  expect(screen.queryByRole('button', { name: '18:00' })).toBeNull()
  expect(screen.queryByRole('button', { name: pitches[2] })).toBeNull()
  await press(pitches[0]!)
  expect(await button('18:00')).toBeSelected()

  await press(pitches[1]!)
  await press('Create match')
  await see('Match day')
  expect(created()).toMatchObject([{ bookingId: 'pitch-1', away: { name: 'Parklands Eagles' } }])
  expect(created()[0]!.scheduledAt).toBeLessThan(Date.now() - HOUR_MS)
})

test('pitches that can’t be loaded are no reason to think that there are none', async () => {
  const sandbox = createSandbox()
  const opened = openApp(`/match/new?teamId=${ROVERS}`, { routes, sandbox, as: 'captain' })
  loseAnswers(/bookings$/)
  await opened
  await see(/^⚠️ Your team’s booked pitches couldn’t be loaded\. No connection/)
  useSandbox(sandbox)
  await press('Try again')
  await waitFor(() => expect(screen.queryByText(/couldn’t be loaded/)).toBeNull())
})

test('a match is on the day that was chosen, though the form was open overnight', async () => {
  jest.useFakeTimers({ now: tuesdayAt('22:00') })
  const { created } = await openForm()
  await press('Not on ZUVO')
  fireEvent.changeText(screen.getByLabelText('Team name'), 'Kawangware Boys')
  await press('Thu, 14 Jan')
  await press('18:00')
  jest.setSystemTime(tuesdayAt('08:00', 1))
  await pass(MINUTE_MS)
  expect(await button('Tomorrow')).toBeSelected()
  await press('Create match')
  await see('Match day')
  expect(created()[0]?.scheduledAt).toBe(tuesdayAt('18:00', 2))
})

test('nobody plays yesterday for having opened the form then', async () => {
  jest.useFakeTimers({ now: tuesdayAt('22:00') })
  await openForm()
  jest.setSystemTime(tuesdayAt('08:00', 1))
  await pass(MINUTE_MS)
  expect(await button('Today')).toBeSelected()
  await press('18:00')
  expect(screen.queryByText(/in the past/)).toBeNull()
  await press('Yesterday')
  await press('18:00')
  await see('This match is in the past: Tue, 12 Jan, 18:00.')
})
