import type { Booking, CancellationPreview } from '@/core/api/records/booking'
import type { Challenge, ChallengePitch, TeamChallenges } from '@/core/api/records/challenge'
import type { Match } from '@/core/api/records/match'
import { DAY_MS, HOUR_MS } from '@/rules'

import { idOf } from '../ids'
import { teamId } from '../teams/seed'
import { teamWith } from '../teams/teams'
import { appWith, openSandbox, time, tuesdayAt } from '../testClient'

const [ROVERS, EAGLES, UNITED] = [teamId('rovers'), teamId('eagles'), teamId('united')]

const slot = (clock: string, daysLater: number) => {
  const start = tuesdayAt(clock, daysLater)
  return { start: new Date(start).toISOString(), end: new Date(start + HOUR_MS).toISOString() }
}
const DIRECT = {
  type: 'direct',
  team_id: ROVERS,
  opponent_handle: '@Parklands_Eagles',
  location_preference: 'challenged_home',
  cost_split: 'fifty_fifty',
  slots: [slot('18:00', 3), slot('20:00', 2)],
}

function openTeams() {
  const sandbox = openSandbox()
  const [victor, collins] = [sandbox.appOf('captain'), sandbox.appOf('rival')]
  const challenge = async (more: object = {}) =>
    `/challenges/${(await victor<Challenge>('POST', '/challenges', { ...DIRECT, ...more })).id}`
  const pushes = (role: 'captain' | 'rival') =>
    sandbox.world.sent
      .filter(({ kind, to }) => kind === 'push' && to === sandbox.personOf(role).phone)
      .map(({ text }) => text.split('\n')[0])
  return { sandbox, victor, collins, challenge, pushes }
}

test('two captains take turns until a time suits both, and then there is a match', async () => {
  const { victor, collins, challenge, pushes } = openTeams()
  const path = await challenge()
  expect(pushes('rival')).toEqual(['Mpaka Rovers challenge you'])
  await expect(challenge()).rejects.toThrow('CHALLENGE_ALREADY_PENDING')
  await expect(victor('POST', `${path}/accept`, { slot_index: 0 })).rejects.toThrow('NOT_YOUR_MOVE')

  const other = { slots: [slot('19:00', 4)], location_preference: 'neutral', message: 'Or then?' }
  await collins('POST', `${path}/counter`, other)
  await expect(collins('POST', `${path}/counter`, other)).rejects.toThrow('NOT_YOUR_MOVE')
  const seen = await victor<Challenge>('GET', path)
  expect(seen).toMatchObject({ myTurn: true, canAct: true, countersLeft: 2, message: 'Or then?' })

  await victor('POST', `${path}/accept`, { slot_index: 0 })
  const agreed = await collins<Challenge>('GET', path)
  expect(agreed).toMatchObject({
    status: 'accepted',
    agreedStart: slot('19:00', 4).start,
    canAct: true,
    history: [
      { byTeamId: ROVERS, action: 'sent the challenge', slots: [DIRECT.slots[1], DIRECT.slots[0]] },
      { byTeamId: EAGLES, action: 'suggested other times, “Or then?”' },
      { byTeamId: ROVERS, action: 'agreed' },
    ],
  })
  const match = await collins<Match>('GET', `/matches/${agreed.matchId}`)
  expect(match).toMatchObject({ kind: 'challenge', home: { id: ROVERS }, away: { id: EAGLES } })
  await expect(victor('POST', `/matches/${match.id}/cancel`)).rejects.toThrow('ELSEWHERE')
})

test('after three rounds it is yes or no, and only those who said no read why', async () => {
  const { victor, collins, challenge } = openTeams()
  const path = await challenge()
  const other = (daysLater: number) => ({
    slots: [slot('19:00', daysLater)],
    location_preference: 'neutral',
  })
  await collins('POST', `${path}/counter`, other(4))
  await victor('POST', `${path}/counter`, other(5))
  await collins('POST', `${path}/counter`, other(6))
  await expect(victor('POST', `${path}/counter`, other(7))).rejects.toThrow('COUNTER_LIMIT')
  await victor('POST', `${path}/decline`, { reason: 'We are tired of this.' })
  const reasonFor = async (app: typeof victor) => (await app<Challenge>('GET', path)).declineReason
  expect([await reasonFor(victor), await reasonFor(collins)]).toEqual([
    'We are tired of this.',
    null,
  ])
  await expect(collins('POST', `${path}/accept`, { slot_index: 0 })).rejects.toThrow('CLOSED')
})

test('a challenge ends without an answer, or with the last of its times', async () => {
  const { sandbox, collins, challenge } = openTeams()
  const path = await challenge({ slots: [slot('13:00', 0), slot('18:00', 1)] })
  const status = async () => (await collins<Challenge>('GET', path)).status
  sandbox.passUntil(tuesdayAt('13:00'))
  await expect(collins('POST', `${path}/accept`, { slot_index: 0 })).rejects.toThrow('SLOT_PASSED')
  sandbox.passUntil(tuesdayAt('17:59', 1))
  expect(await status()).toBe('pending')
  sandbox.passUntil(tuesdayAt('18:00', 1))
  expect(await status()).toBe('expired')

  const later = await challenge({ slots: [slot('18:00', 19)] })
  sandbox.pass(2 * DAY_MS)
  expect((await collins<Challenge>('GET', later)).status).toBe('expired')
})

test.each<[string, object, string]>([
  ['nobody', { opponent_handle: 'no_such_team' }, 'OPPONENT_NOT_FOUND'],
  ['themselves', { opponent_handle: 'mpaka_rovers' }, 'CANNOT_CHALLENGE_SELF'],
  ['another sport', { opponent_handle: 'lavington_ladies' }, 'SPORT_MISMATCH'],
  ['somebody too soon', { slots: [slot('11:00', 0)] }, 'INVALID_SLOTS'],
  ['somebody for another team', { team_id: UNITED }, 'NOT_TEAM_MANAGER'],
])('a captain can’t challenge %s', async (_, more, code) => {
  const { challenge } = openTeams()
  await expect(challenge(more)).rejects.toThrow(code)
})

test('a private team isn’t challenged, and posts nothing for everybody', async () => {
  const { sandbox, victor, collins, challenge } = openTeams()
  teamWith(sandbox.world, EAGLES)!.visibility = 'private'
  await expect(challenge()).rejects.toThrow('TEAM_PRIVATE')
  const open = { ...DIRECT, type: 'open', team_id: EAGLES }
  await expect(collins('POST', '/challenges', open)).rejects.toThrow('TEAM_PRIVATE')
  expect(await victor('GET', `/challenges/open?sport=football`)).toHaveLength(2)
})

test('of the teams that answer an open challenge one is picked, and the others are told', async () => {
  const { sandbox, victor, collins, challenge, pushes } = openTeams()
  const path = await challenge({ type: 'open' })
  await expect(challenge({ type: 'open' })).rejects.toThrow('OPEN_CHALLENGE_EXISTS')
  const ours = async () => victor<TeamChallenges>('GET', `/challenges?team_id=${ROVERS}`)
  expect((await ours()).sent).toHaveLength(1)

  await collins('POST', `${path}/interest`, { team_id: EAGLES })
  await sandbox.call(`/sandbox${path}`, { answer: 'interest', team_id: UNITED })
  expect(
    (await ours()).received.map(({ type, interestCount }) => [type, interestCount]),
  ).toContainEqual(['open', 2])
  const select = { team_id: UNITED, slot_index: 0 }
  await expect(collins('POST', `${path}/select`, select)).rejects.toThrow('CHALLENGER_ONLY')
  await victor('POST', `${path}/select`, select)
  expect(pushes('rival')).toEqual(['Not this time'])
  expect(await collins<Challenge>('GET', path)).toMatchObject({
    status: 'accepted',
    challenged: { id: UNITED },
    myTeamId: null,
    canAct: false,
    interests: [],
    history: [],
  })
})

test('a direct challenge is there for its two teams only', async () => {
  const { sandbox, challenge } = openTeams()
  const path = await challenge()
  await expect(sandbox.appOf('owner')('GET', path)).rejects.toThrow('CHALLENGE_NOT_FOUND')
  const player = await sandbox.appOf('striker')<Challenge>('GET', path)
  expect(player).toMatchObject({ myTeamId: ROVERS, canAct: false })
})

/** Both have agreed on Thursday at six, and Victor has found a pitch. */
async function openAgreed() {
  const teams = openTeams()
  const path = `/challenges/${idOf('challenge:rovers-eagles')}`
  const pitch = { ...time('18:00', '19:00', { daysLater: 2 }), challenge_id: path.split('/')[2] }
  const book = () => teams.sandbox.book('captain', { ...pitch, team_id: ROVERS })
  const read = () => teams.victor<Challenge>('GET', path)
  return { ...teams, path, pitch, book, read }
}

test('one of the two teams books one pitch for the agreed time, and there they play', async () => {
  const { sandbox, victor, collins, pitch, book, read, pushes } = await openAgreed()
  const hold = (app: typeof victor, more: object) => app('POST', '/bookings', { ...pitch, ...more })
  const [ours, theirs] = [{ team_id: ROVERS }, { team_id: EAGLES }]
  await expect(hold(victor, {})).rejects.toThrow('CHALLENGE_NOT_FOUND')
  await expect(hold(sandbox.appOf('striker'), ours)).rejects.toThrow('NOT_TEAM_MANAGER')
  const late = { ...time('11:00', '12:00', { daysLater: 3 }), ...ours }
  await expect(hold(victor, late)).rejects.toThrow('BOOKING_TIME_MISMATCH')

  // A better one takes the place of what he holds; for Collins it is taken.
  const listing_id = sandbox.addPlace('a better pitch', { title: 'A better pitch' })
  const first = (await hold(victor, { ...ours, listing_id })) as Booking
  await expect(hold(collins, theirs)).rejects.toThrow('CHALLENGE_BEING_BOOKED')
  const { id } = await book()
  expect(sandbox.world.bookings.get(first.id)?.status).toBe('payment_failed')
  await expect(hold(collins, { ...theirs, listing_id })).rejects.toThrow('ALREADY_BOOKED')

  const { matchId, ...challenge } = await read()
  expect(challenge).toMatchObject({ status: 'booked', pitch: { teamId: ROVERS, bookingId: id } })
  const match = await collins<Match>('GET', `/matches/${matchId}`)
  expect(match.booking?.listing.title).toBe('Mpaka Road Five-a-side')
  expect(pushes('rival')).toContain('Mpaka Rovers vs Parklands Eagles has a pitch')
})

test('whoever has booked cancels the pitch first, and then another is to be found', async () => {
  const { sandbox, victor, path, book, read, pushes } = await openAgreed()
  const { id } = await book()
  await expect(victor('POST', `${path}/cancel`)).rejects.toThrow('CANCEL_PITCH_FIRST')
  const prompt = sandbox.world.prompts.at(-1)
  if (prompt) prompt.at = 0
  sandbox.tick()
  const { refundTo } = await victor<CancellationPreview>('GET', `/bookings/${id}/cancellation`)
  expect(refundTo).toMatchObject([{ to: 'wallet' }, { to: 'teammates', name: 'Parklands Eagles' }])
  await victor('POST', `/bookings/${id}/cancel`)
  sandbox.tick()
  expect(await read()).toMatchObject({ status: 'accepted', pitch: null })
  expect(pushes('rival')).toContain('Mpaka Rovers vs Parklands Eagles needs another pitch')
  await victor('POST', `${path}/cancel`)
  const { status, matchId } = await read()
  expect(status).toBe('cancelled')
  expect((await victor<Match>('GET', `/matches/${matchId}`)).status).toBe('cancelled')
})

test('the others can call it off at any time, which also lets go of an unpaid pitch', async () => {
  const { sandbox, victor, collins, path, pitch, pushes, read } = await openAgreed()
  const held = await victor<Booking>('POST', '/bookings', { ...pitch, team_id: ROVERS })
  await collins('POST', `${path}/cancel`)
  expect(sandbox.world.bookings.get(held.id)?.status).toBe('payment_failed')
  expect((await read()).status).toBe('cancelled')
  // One push, which opens the match.
  expect(pushes('captain').filter((text) => /called off|cancelled/.test(text ?? ''))).toEqual([
    expect.stringMatching(/Mpaka Rovers.* is called off/),
  ])
})

test('a challenge ends with its match', async () => {
  const { sandbox, victor, collins, read } = await openAgreed()
  const match = `/matches/${(await read()).matchId}`
  sandbox.passUntil(tuesdayAt('18:00', 2))
  await victor('POST', `${match}/kick-off`)
  expect(await read()).toMatchObject({ status: 'accepted', canAct: false })
  await victor('POST', `${match}/end`)
  expect(await read()).toMatchObject({ status: 'completed', result: null })
  const score = { home: 2, away: 1 }
  for (const app of [victor, collins]) await app('POST', `${match}/result`, score)
  expect((await read()).result).toEqual({ homeTeamId: ROVERS, ...score })
})

test('only what is free for the whole agreed time is offered, where they like to play first', async () => {
  const { sandbox, victor, path, pitch } = await openAgreed()
  const found = (query = '') => victor<ChallengePitch[]>('GET', `${path}/pitches${query}`)
  const all = await found()
  expect(all.map(({ id }) => id)).toContain(pitch.listing_id)
  expect(new Set(all.map(({ category }) => category))).toEqual(new Set(['sports_pitch']))
  expect(all.every(({ distanceM }) => distanceM === null)).toBe(true)
  // It costs KES 3,000 in the day, and a quarter more in the evening.
  const turf = { title: 'Rhapta Road Turf', price_per_hour: 375_000 }
  expect(all).toContainEqual(expect.objectContaining(turf))

  const grace = appWith(sandbox, sandbox.personOf('returning'))
  await grace('POST', '/bookings', time('18:00', '19:00', { daysLater: 2 }))
  const left = await found('?lat=-1.2676&lng=36.8108')
  expect(left.map(({ id }) => id)).not.toContain(pitch.listing_id)
  const distances = left.filter(({ preferred }) => !preferred).map(({ distanceM }) => distanceM)
  expect(distances).toEqual([...distances].sort((one, other) => Number(one) - Number(other)))
})
