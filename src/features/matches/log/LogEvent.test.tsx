import { router } from 'expo-router'

import { refresh } from '@/core/cache/refresh'
import { HOUR_MS, MINUTE_MS } from '@/rules'
import { idOf } from '@sandbox/ids'
import { kickOff } from '@sandbox/matches/day'
import { addMatch, matchWith, squadOf } from '@sandbox/matches/matches'
import { newMatch } from '@sandbox/matches/seed'
import type { Role } from '@sandbox/people/seed'
import {
  act,
  createSandbox,
  cutDuring,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { LogEvent } from './LogEvent'

const routes = {
  'match/event': LogEvent,
  'match/[id]': standIn('The match'),
  teams: standIn('Community'),
}

/** The form for one kind of event, while today's match is being played. */
async function openForm(type: string, { as = 'captain' as Role, away = true } = {}) {
  const sandbox = createSandbox()
  const { world } = sandbox
  const today = matchWith(world, idOf('match:today'))!
  const match = away
    ? today
    : newMatch({
        id: idOf('match:elsewhere'),
        home: today.home,
        scheduledAt: world.now(),
        away: null,
        opponentName: 'Kawangware Boys',
      })
  addMatch(world, match)
  kickOff(sandbox, match)
  const nameOf = (id: string | null | undefined) =>
    [...squadOf(world, match, 'home'), ...squadOf(world, match, 'away')].find(
      ({ memberId }) => memberId === id,
    )?.name
  /** What has been logged, with names. */
  const log = () =>
    match.events.map(({ type, side, minute, memberId, relatedId, injuryReturnDays }) =>
      [type, side, minute, nameOf(memberId), nameOf(relatedId), injuryReturnDays]
        .filter((part) => part != null)
        .join(' '),
    )
  const address = `/match/event?id=${match.id}&type=${type}&minute=12`
  const { queryClient } = await openApp(address, { routes, sandbox, as })
  /** What has happened meanwhile reaches the open form. */
  const hear = async () => {
    await act(() => refresh(queryClient, 'match', match.id))
    await pass(1000)
  }
  return { sandbox, match, log, hear }
}

/** Picks a player, in the first list or the second. */
const pick = async (name: RegExp, nth = 0) => {
  const rows = await screen.findAllByRole('radio', { name })
  await act(async () => fireEvent.press(rows[nth]!))
}

test('a goal is saved with one tap on its scorer', async () => {
  const { log } = await openForm('goal')
  await pick(/^Juma/)
  await press('Save goal')
  await see('Community')
  expect(log()).toEqual(['goal home 12 Juma Hamisi'])
})

test('whoever scored gave no assist, and the other team has other players', async () => {
  const { log } = await openForm('goal')
  await pick(/^Juma/, 1)
  await pick(/^Juma/)
  expect(screen.getByRole('radio', { name: 'No assist' })).toBeChecked()
  await pick(/^Linet/, 1)
  await press('Parklands Eagles')
  expect(screen.getByRole('radio', { name: 'Not listed / don’t know' })).toBeChecked()
  fireEvent.changeText(screen.getByLabelText('Minute'), '')
  await press('Save goal')
  await see('Community')
  expect(log()).toEqual(['goal away'])
})

test('once a goal is saved, nobody waits for a slow line to show it', async () => {
  const { log } = await openForm('goal')
  await button('Save goal')
  slowDown(/matches\/[^/]+$/, 15_000)
  await press('Save goal')
  await pass(3000)
  await see('Community')
  await see('Goal saved')
  expect(log()).toEqual(['goal home 12'])
})

test('a slow answer closes nothing that was opened in the meantime', async () => {
  const { match, log } = await openForm('goal')
  await button('Save goal')
  slowDown(/events$/, 3000)
  await press('Save goal')
  act(() => router.push({ pathname: '/match/[id]', params: { id: match.id } }))
  await pass(6000)
  await see('Goal saved')
  expect(log()).toHaveLength(1)
  await see('The match')
})

test('a goal is logged once, also when the line breaks', async () => {
  const { sandbox, log } = await openForm('goal')
  await pick(/^Juma/)
  loseConnection()
  await press('Save goal')
  await pass(6000)
  await see(/No connection/)
  expect(screen.getAllByRole('radio', { name: /^Juma/ })[0]).toBeChecked()

  useSandbox(sandbox)
  cutDuring(/events$/)
  await press('Save goal')
  await pass(6000)
  await see(/No connection/)
  expect(log()).toHaveLength(1)
  useSandbox(sandbox)
  await press('Save goal')
  await see('Community')
  expect(log()).toEqual(['goal home 12 Juma Hamisi'])
})

test('a goal whose answer got lost is logged once, also where the log shows it by now', async () => {
  const { sandbox, match, log, hear } = await openForm('goal')
  cutDuring(/events$/)
  await press('Save goal')
  await pass(6000)
  await see(/No connection/)
  useSandbox(sandbox)
  await hear()
  await press('Save goal')
  await see('Community')
  expect(log()).toEqual(['goal home 12'])

  // Another one, in the same minute.
  act(() => router.push(`/match/event?id=${match.id}&type=goal&minute=12`))
  await press('Save goal')
  await see('Community')
  expect(log()).toEqual(['goal home 12', 'goal home 12'])
})

test.each([
  ['red', 'Save red card', [/^Felix/], 'red away 12 Felix'],
  ['sub', 'Save substitution', [/^Felix/, /^Ian/], 'sub away 12 Felix Ian'],
  ['injury', 'Save injury', [/^Ian/], 'injury away 12 Ian 7'],
])('for a %s the app wants to know who', async (type, save, players, entry) => {
  const { log } = await openForm(type, { as: 'rival' })
  expect(await button(save)).toBeDisabled()
  for (const [nth, name] of players.entries()) await pick(name, nth)
  await press(save)
  await see('Community')
  expect(log().map((line) => line.replaceAll(/(Felix|Ian) \w+/g, '$1'))).toEqual([entry])
})

test('players of a team that isn’t on ZUVO have no names here', async () => {
  const { log } = await openForm('sub', { away: false })
  await press('Kawangware Boys')
  await see('Kawangware Boys isn’t on ZUVO, so their players can’t be tagged.')
  await press('Save substitution')
  await see('Community')
  expect(log()).toEqual(['sub away 12'])
})

test('once a score is reported, what was typed stays, with the reason', async () => {
  const { match } = await openForm('own_goal')
  await button('Save own goal')
  const endedAt = Date.now() - HOUR_MS + MINUTE_MS
  Object.assign(match, { status: 'ended', endedAt })
  match.reports.away = { score: { home: 0, away: 1 }, at: endedAt }
  await press('Save own goal')
  await see(/the match log is locked/)
  expect(screen.getByLabelText('Minute')).toHaveDisplayValue('12')
})
