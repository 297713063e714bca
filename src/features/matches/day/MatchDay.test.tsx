import { formatTime } from '@/core/format/dates'
import { DAY_MS, MINUTE_MS, scoreFromEvents } from '@/rules'
import { idOf } from '@sandbox/ids'
import { matchWith, squadOf } from '@sandbox/matches/matches'
import type { StoredMatch } from '@sandbox/matches/records'
import type { Role } from '@sandbox/people/seed'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { MatchDay } from './MatchDay'
import { minuteOf } from './minute'

const ID = idOf('match:today')
const routes = {
  'match/[id]': MatchDay,
  'match/cards': standIn('Cards'),
  teams: standIn('Community'),
}

/** Today's match as it stands by now, on somebody's phone. */
async function openDay(as: Role, state: Partial<StoredMatch> = {}) {
  const sandbox = createSandbox()
  const { world } = sandbox
  const match = matchWith(world, ID)!
  const playerOf = (side: 'home' | 'away', name: string) =>
    squadOf(world, match, side).find((player) => player.name === name)!.memberId
  const squads = { home: squadOf(world, match, 'home'), away: squadOf(world, match, 'away') }
  if (state.status) Object.assign(match, { squads, startedAt: world.now() - 12 * MINUTE_MS })
  Object.assign(match, state)
  await openApp(`/match/${ID}`, { routes, sandbox, as })
  await screen.findAllByText('Mpaka Rovers')
  return { sandbox, world, match, playerOf }
}

const ended = (now = Date.now()) => ({ status: 'ended', endedAt: now }) as const

test('check-in and kick-off open by themselves a quarter of an hour before the match', async () => {
  const { match } = await openDay('captain', { scheduledAt: Date.now() + 20 * MINUTE_MS })
  await see(
    `Check-in opens ${formatTime(match.scheduledAt - 15 * MINUTE_MS)} (15 min before kick-off).`,
  )
  expect(await button('⚽ Kick off')).toBeDisabled()
  expect(screen.queryByRole('button', { name: 'Show team QR' })).toBeNull()
  expect(screen.queryByRole('button', { name: /^Juma Hamisi/ })).toBeNull()

  await pass(5 * MINUTE_MS)
  await press('Juma Hamisi, not checked in')
  await press('Linet Nekesa, not checked in')
  await see('Check-in · 2/6')
  await button('Show team QR')
  await press('⚽ Kick off')
  await see("● LIVE · 0'")
})

test('what has arrived counts as done, also where its answer got lost or the other captain was quicker', async () => {
  const { sandbox, match } = await openDay('captain')
  loseAnswers(/kick-off$/)
  await press('⚽ Kick off')
  await see("● LIVE · 0'")
  expect(screen.queryByText(/No connection/)).toBeNull()

  useSandbox(sandbox)
  await press('End match')
  Object.assign(match, ended())
  await press('End match')
  await see('Enter the result')
  expect(screen.queryByText(/isn’t being played/)).toBeNull()
})

test('without a connection people are told, and can press again', async () => {
  const { sandbox, match } = await openDay('captain')
  loseConnection()
  await press('Juma Hamisi, not checked in')
  await pass(10_000)
  await see(/No connection/)
  expect(match.checkedIn.size).toBe(0)
  useSandbox(sandbox)
  await press('Juma Hamisi, not checked in')
  await see('Check-in · 1/6')
  expect(screen.queryByText(/No connection/)).toBeNull()
})

test('a stand-in is picked from the squad, and can be removed', async () => {
  const { match, playerOf } = await openDay('captain')
  await press('Appoint a stand-in')
  // Captains run it anyway, and whoever has no account can’t.
  expect(screen.getAllByRole('radio').map(({ props }) => props.accessibilityLabel)).toEqual([
    'Juma Hamisi, @juma_nine, number 9',
    'Linet Nekesa, @linet_n, number 1',
    'Asha Wanjiru, @asha_w, number 7',
  ])
  expect(await button('Make stand-in')).toBeDisabled()
  fireEvent.press(screen.getByRole('radio', { name: /^Linet/ }))
  await press('Make stand-in')
  await see(
    'Linet Nekesa @linet_n is running match day for this game — check-ins, events and the result.',
  )
  expect(match.standIns.home).toBe(playerOf('home', 'Linet Nekesa'))

  loseAnswers(/stand-in$/)
  await press('Remove stand-in')
  await button('Appoint a stand-in')
  expect(match.standIns.home).toBeNull()
})

test('after full time the result comes first, and a stand-in has nothing more to do once it stands', async () => {
  const events = [{ id: idOf('goal'), type: 'goal', side: 'home', minute: 3 } as const]
  const { match, playerOf } = await openDay('keeper', {
    status: 'live',
    events: events.map((event) => ({
      ...event,
      memberId: null,
      relatedId: null,
      injuryReturnDays: null,
    })),
  })
  match.standIns.home = playerOf('home', 'Linet Nekesa')
  await pass(5000)
  await see('📋 YOU’RE STAND-IN CAPTAIN')
  await press('End match')
  await act(async () => fireEvent.press(screen.getAllByRole('button', { name: 'End match' })[1]!))
  await see('Enter the result')
  const headings = screen.getAllByRole('heading').map(({ props }) => props.children)
  expect(headings.indexOf('Enter the result')).toBeLessThan(headings.indexOf('Match log'))

  match.reports.away = { score: { home: 1, away: 0 }, at: Date.now() }
  await press('✅ Confirm 1–0 result')
  await see('🎉 Result confirmed')
  expect(screen.queryByText('📋 YOU’RE STAND-IN CAPTAIN')).toBeNull()
})

test.each([
  ['a long press', 'longPress'],
  ['a screen reader’s action', 'accessibilityAction'],
])('an entry of the log is taken back with %s, until a score is reported', async (_, held) => {
  const goal = { type: 'goal', side: 'home', memberId: null, relatedId: null } as const
  const rest = { injuryReturnDays: null }
  const { match } = await openDay('captain', {
    status: 'live',
    events: [
      { id: idOf('first'), ...goal, minute: 3, ...rest },
      { id: idOf('second'), ...goal, minute: 4, ...rest },
    ],
  })
  await see("● LIVE · 12'")
  await see('2 – 0')
  await act(async () => fireEvent(screen.getByText("4' ⚽ Mpaka Rovers player"), held))
  await press('Remove')
  await see('1 – 0')
  expect(match.events).toHaveLength(1)

  Object.assign(match, ended(), {
    reports: { home: null, away: { score: { home: 1, away: 0 }, at: Date.now() } },
  })
  await pass(5000)
  await see('Enter the result')
  expect(screen.queryByText('Log an event')).toBeNull()
  expect(screen.queryByText('Long-press an event to remove it.')).toBeNull()
})

test('captains who disagree read what both have said, and what happens next', async () => {
  const { match } = await openDay('rival', {
    ...ended(),
    reports: { home: { score: { home: 3, away: 0 }, at: Date.now() }, away: null },
  })
  await see('Mpaka Rovers says 3–0. If you don’t answer within 48 hours, that stands.')
  for (let goal = 0; goal < 2; goal += 1) await press('Parklands Eagles: one goal more')
  expect(await button('Parklands Eagles: one goal less')).toBeEnabled()
  expect(await button('Mpaka Rovers: one goal less')).toBeDisabled()
  await press('✅ Confirm 0–2 result')
  await see('⚠️ Scores don’t match')
  await see('Mpaka Rovers says 3–0')
  await see('Parklands Eagles says 0–2')
  await see('ZUVO will review within 24 hours using the match log.')
  expect(match.status).toBe('disputed')
})

test('a result that both stand by is told with all games of the two teams', async () => {
  const { match } = await openDay('captain', {
    ...ended(),
    reports: { home: null, away: { score: { home: 0, away: 0 }, at: Date.now() } },
  })
  await press('✅ Confirm 0–0 result')
  await see('🎉 Result confirmed')
  await see('Mpaka Rovers 0 – 0 Parklands Eagles')
  await see(/^Head-to-head \(Mpaka Rovers\): P\d+ · W\d+ D[1-9]\d* L\d+$/)
  expect(match.final).toEqual(scoreFromEvents([]))
  await press('📤 Share result cards')
  await see('Cards')
})

test('whoever played votes once, for somebody else, and all learn who has won a day later', async () => {
  const { match, playerOf } = await openDay('captain', { status: 'live' })
  const [victor, juma, collins] = [
    playerOf('home', 'Victor Barasa'),
    playerOf('home', 'Juma Hamisi'),
    playerOf('away', 'Collins Kipkemboi'),
  ]
  match.checkedIn = new Set([victor, juma, collins])
  match.votes = new Map([[juma, collins]])
  Object.assign(match, ended())
  await pass(5000)
  await see('Who was the best player on the pitch? Either team.')
  expect(screen.queryByRole('button', { name: 'Victor Barasa' })).toBeNull()
  await press('Juma Hamisi')
  await press('Vote')
  await see(/^You voted for Juma Hamisi. 2 votes so far · closes \d\d:\d\d /)
  match.endedAt = Date.now() - DAY_MS
  await pass(5000)
  await see('🌟 MAN OF THE MATCH')
  await see(/^(Juma Hamisi & Collins Kipkemboi|Collins Kipkemboi & Juma Hamisi)$/)
  await see('1 vote each (shared)')
})

test('an onlooker sees how it stands, and nothing to press', async () => {
  await openDay('owner', { status: 'live' })
  await see("● LIVE · 12'")
  expect(screen.queryAllByRole('button')).toEqual([])
})

test.each([
  ['by a clock that is behind', 0, 0, -1, 0],
  ['of a match that began late', 0, 10, 25, 15],
  ['of a game that is only written down afterwards', 0, 24 * 60, 24 * 60 + 1, null],
])('the minute %s', (_, scheduledAt, startedAt, now, minute) => {
  const at = (minutes: number) => new Date(minutes * MINUTE_MS).toISOString()
  const match = { status: 'live', scheduledAt: at(scheduledAt), startedAt: at(startedAt) } as const
  expect(minuteOf(match, now * MINUTE_MS)).toBe(minute)
  expect(minuteOf({ ...match, status: 'ended' }, now * MINUTE_MS)).toBeNull()
})
