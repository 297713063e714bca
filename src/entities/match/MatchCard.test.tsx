import { render } from '@testing-library/react-native'

import type { MatchEvent, MatchSummary } from '@/core/api/records/match'
import { HOUR_MS } from '@/rules'
import { openApp, screen, showPart } from '@test/openApp'
import { pass, press, see, standIn } from '@test/person'

import { eventText, opponentOf } from './looks'
import { MatchCard } from './MatchCard'
import { MatchDayBanner } from './MatchDayBanner'

const MATCH: MatchSummary = {
  id: 'm1',
  status: 'scheduled',
  notPlayed: false,
  kind: 'friendly',
  home: { id: 'h', name: 'Mpaka Rovers', handle: 'mpaka_rovers' },
  away: { id: 'a', name: 'Harambee', handle: 'harambee' },
  opponentName: null,
  scheduledAt: '2027-01-03T15:00:00Z',
  matchDayOpensAt: '2027-01-03T14:45:00Z',
  matchDayOpen: true,
  startedAt: null,
  booking: null,
  score: { home: 2, away: 1 },
}

test('a card opens its match', async () => {
  const routes = { index: () => <MatchCard m={MATCH} />, 'match/[id]': standIn('Match day') }
  const { app } = await openApp('/', { routes })
  await press(/Mpaka Rovers/)
  await see('Match day')
  expect(app.getPathname()).toBe('/match/m1')
})

const elsewhere = { away: null, opponentName: 'Kawangware Boys' }

test.each<[Partial<MatchSummary>, string]>([
  [{}, 'UPCOMING|Mpaka Rovers|vs|Harambee|Sun, 3 Jan · 18:00'],
  [{ status: 'live' }, '● LIVE|Mpaka Rovers|2 – 1|Harambee|'],
  [{ status: 'confirmed', ...elsewhere }, 'RESULT CONFIRMED|Mpaka Rovers|2 – 1|Kawangware Boys|'],
  [{ status: 'cancelled', away: null }, 'CANCELLED|Mpaka Rovers|vs|Opponent|'],
  [{ notPlayed: true }, 'NOT PLAYED|Mpaka Rovers|vs|Harambee|'],
])('a card of a match that is %o', (match, texts) => {
  render(<MatchCard m={{ ...MATCH, ...match }} />)
  expect(screen.getByRole('button')).toHaveTextContent(texts.replaceAll('|', ''), { exact: false })
})

test.each<[MatchSummary['status'], string]>([
  ['scheduled', '⚽ MATCH DAY|Mpaka Rovers vs Harambee|Kick-off 18:00 · tap to check in'],
  ['live', '● LIVE NOW|Mpaka Rovers vs Harambee|2 – 1 · tap to open'],
  ['ended', 'FULL TIME — ENTER RESULT|Mpaka Rovers vs Harambee|2 – 1 · tap to open'],
])('players are called to a match that is %s', async (status, texts) => {
  jest.useFakeTimers({ now: Date.parse(MATCH.matchDayOpensAt) })
  showPart(<MatchDayBanner m={{ ...MATCH, status }} />)
  for (const text of texts.split('|')) await see(text)
})

test('yesterday’s match, which nobody has kicked off, isn’t taken for one of tonight', async () => {
  jest.useFakeTimers({ now: Date.parse(MATCH.matchDayOpensAt) })
  showPart(<MatchDayBanner m={MATCH} />)
  await pass(14 * HOUR_MS)
  await see('Kick-off Sun, 3 Jan 18:00 · tap to check in')
})

const GOAL: MatchEvent = {
  id: 'e1',
  type: 'goal',
  side: 'home',
  minute: 12,
  name: 'Asha',
  handle: 'asha_w',
  relatedName: 'Kevin',
  injuryReturnDays: null,
}

test.each<[Partial<MatchEvent>, string | null]>([
  [{}, "12' ⚽ Asha @asha_w (assist: Kevin)"],
  [{ minute: null, handle: null, relatedName: null }, '⚽ Asha'],
  [{ name: null, relatedName: null }, "12' ⚽ Kawangware Boys player"],
  [{ type: 'own_goal' }, "12' ⚽ Own goal — Asha @asha_w"],
  [{ type: 'yellow' }, "12' 🟨 Asha @asha_w"],
  [{ type: 'red', minute: 0 }, "0' 🟥 Asha @asha_w"],
  [{ type: 'sub' }, "12' 🔄 Asha @asha_w on for Kevin"],
  [{ type: 'sub', relatedName: null }, "12' 🔄 Asha @asha_w on"],
  [{ type: 'injury', injuryReturnDays: 14 }, "12' 🤕 Asha @asha_w · out ~14 days"],
  [{ type: 'injury', injuryReturnDays: 0 }, "12' 🤕 Asha @asha_w"],
  [{ type: 'penalty' as 'goal' }, null],
])('the log tells of %o', (event, line) =>
  expect(eventText({ ...GOAL, ...event }, opponentOf({ ...MATCH, ...elsewhere }))).toBe(line),
)
