import type { Match } from '@/core/api/records/match'
import type { PastBookingsPage } from '@/core/api/records/past'
import type { ShareCards } from '@/core/api/records/shareCard'
import type { MyTeams, Team, TeamRecord } from '@/core/api/records/team'
import { DAY_MS, encodeMatchQr, HOUR_MS, MINUTE_MS } from '@/rules'

import { idOf } from '../ids'
import type { Role } from '../people/seed'
import { teamId } from '../teams/seed'
import { openSandbox, time } from '../testClient'
import { matchWith } from './matches'
import { settleDispute } from './result'

const ID = idOf('match:today')
const today = `/matches/${ID}`

/** Mpaka Rovers and Parklands Eagles meet at the pitch, ten minutes before kick-off. */
function openPitch() {
  const sandbox = openSandbox()
  const app = (role: Role) => {
    const call = sandbox.appOf(role)
    return {
      see: () => call<Match>('GET', today),
      post: (path: string, body?: object) => call<{ id: string }>('POST', `${today}/${path}`, body),
      drop: (path: string) => call('DELETE', `${today}/${path}`),
    }
  }
  const players = async () => {
    const { squads } = await app('captain').see()
    const all = [...squads.home, ...squads.away]
    return (handle: string) => all.find((one) => one.handle === handle)?.memberId ?? ''
  }
  const match = () => matchWith(sandbox.world, ID)!
  const code = (at = sandbox.world.now()) => ({ qr: encodeMatchQr(ID, match().secret, at) })
  /** Who has been told of the match since, by handle. */
  const told = () =>
    sandbox.world.sent
      .splice(0)
      .filter(({ route }) => route === today.replace('matches', 'match'))
      .map(({ to, text }) => {
        const person = [...sandbox.world.people.values()].find(({ phone }) => phone === to)
        return `${person?.record.handle}: ${text.split('\n')[0]}`
      })
      .sort()
  return { ...sandbox, sandbox, app, players, match, code, told }
}

test('the code on the captain’s phone lets both squads in, on the day and nobody else', async () => {
  const { app, code, match, pass, players, world } = openPitch()
  const [striker, rival, stranger] = [app('striker'), app('rival'), app('owner')]
  await app('striker').see()
  match().scheduledAt += HOUR_MS
  await expect(striker.post('checkin', code())).rejects.toThrow('MATCH_DAY_NOT_OPEN')
  pass(HOUR_MS)
  await striker.post('checkin', code())
  await striker.post('checkin', code(world.now() - 20_000))
  await rival.post('checkin', code(world.now() + 20_000))
  const idFor = await players()
  expect([...match().checkedIn]).toEqual([idFor('juma_nine'), idFor('collins_ke')])
  expect((await striker.see()).checkedIn).toBe(true)

  const late = code(world.now() - 2 * MINUTE_MS)
  await expect(app('renter').post('checkin', late)).rejects.toThrow('QR_EXPIRED')
  const other = { qr: code().qr.replace(ID, idOf('match:other')) }
  await expect(app('renter').post('checkin', other)).rejects.toThrow('NOT_THE_TEAM_QR')
  await expect(stranger.post('checkin', code())).rejects.toThrow('NOT_IN_SQUAD')
  await expect(app('renter').post('kick-off')).rejects.toThrow('NOT_TEAM_MANAGER')
  await expect(app('renter').post(`checkin/${idFor('asha_w')}`)).rejects.toThrow('NOT_TEAM_MANAGER')
  await expect(app('captain').post(`checkin/${idFor('collins_ke')}`)).rejects.toThrow(
    'PLAYER_NOT_IN_TEAM',
  )
})

test('a stand-in runs the match for their side, and for this match only', async () => {
  const { app, players, told } = openPitch()
  const [captain, keeper] = [app('captain'), app('keeper')]
  const idFor = await players()
  await captain.post('stand-in', { member_id: idFor('linet_n') })
  expect(await keeper.see()).toMatchObject({
    iAmStandIn: true,
    canManage: true,
    canAppointStandIn: false,
    standIns: { home: { name: 'Linet Nekesa', handle: 'linet_n' }, away: null },
  })
  await expect(keeper.drop('stand-in')).rejects.toThrow('NOT_TEAM_MANAGER')
  await keeper.post('kick-off')
  await keeper.post('end')
  told()
  await app('rival').post('result', { home: 0, away: 1 })
  expect(told()).toEqual([
    'linet_n: Mpaka Rovers 0 – 1 Parklands Eagles',
    'vic_barasa: Mpaka Rovers 0 – 1 Parklands Eagles',
  ])
  await captain.drop('stand-in')
  await expect(keeper.post('result', { home: 0, away: 1 })).rejects.toThrow('NOT_TEAM_MANAGER')
})

test('the log takes what can have happened, from kick-off until a score is reported', async () => {
  const { app, players } = openPitch()
  const [captain, rival] = [app('captain'), app('rival')]
  const idFor = await players()
  const [victor, juma, collins] = ['vic_barasa', 'juma_nine', 'collins_ke'].map(idFor)
  const goal = { type: 'goal', side: 'home', member_id: juma, related_member_id: victor }
  await expect(captain.post('events', goal)).rejects.toThrow('MATCH_NOT_LIVE')
  await captain.post('kick-off')
  await expect(rival.post('kick-off')).rejects.toThrow('MATCH_ALREADY_STARTED')

  await captain.post('events', { ...goal, minute: 3 })
  const { id } = await rival.post('events', { ...goal, minute: 4 })
  await rival.post('events', { type: 'own_goal', side: 'home' })
  const days = { injury_return_days: 14 }
  await captain.post('events', { type: 'injury', side: 'home', member_id: juma, ...days })
  for (const [event, code] of [
    [{ type: 'red', side: 'away' }, 'PLAYER_REQUIRED'],
    [{ type: 'sub', side: 'home', member_id: juma }, 'PLAYER_REQUIRED'],
    [{ ...goal, related_member_id: juma }, 'SAME_PLAYER'],
    [{ ...goal, member_id: collins }, 'PLAYER_NOT_IN_TEAM'],
    [{ ...goal, minute: -1 }, 'VALIDATION_FAILED'],
    [{ type: 'injury', side: 'home', member_id: juma }, 'VALIDATION_FAILED'],
  ] as const) {
    await expect(captain.post('events', event)).rejects.toThrow(code)
  }
  await captain.drop(`events/${id}`)
  expect(await rival.see()).toMatchObject({
    score: { home: 1, away: 1 },
    events: [{ name: 'Juma Hamisi', relatedName: 'Victor Barasa' }, { type: 'own_goal' }, {}],
  })
  expect((await captain.see()).squads.home.find(({ injured }) => injured)?.name).toBeTruthy()

  await expect(captain.post('result', { home: 1, away: 1 })).rejects.toThrow('MATCH_NOT_LIVE')
  await captain.post('end')
  await captain.post('result', { home: 1, away: 1 })
  await expect(rival.post('events', goal)).rejects.toThrow('RESULT_SUBMITTED')
  await expect(captain.post('result', { home: 2, away: 1 })).rejects.toThrow('RESULT_LOCKED')
})

test.each([
  ['both say the same', { home: 2, away: 0 }, 'confirmed', { home: 2, away: 0 }],
  ['they differ, so ZUVO goes by the log', { home: 2, away: 2 }, 'disputed', { home: 1, away: 0 }],
  ['the other side says nothing', null, 'ended', { home: 2, away: 0 }],
])('a result: %s', async (_, answer, status, final) => {
  const { sandbox, app, appOf, match, pass, told } = openPitch()
  const [captain, rival] = [app('captain'), app('rival')]
  const record = async () => {
    const path = `/teams/${teamId('rovers')}`
    const { record: all } = await appOf('captain')<Team>('GET', path)
    const h2h = `/teams/${teamId('eagles')}/h2h/${teamId('rovers')}`
    const { record: them } = await appOf('striker')<{ record: TeamRecord }>('GET', h2h)
    return { played: all.played, won: all.won, met: them.played, theyLost: them.lost }
  }
  const before = await record()
  await captain.post('kick-off')
  await captain.post('events', { type: 'goal', side: 'home' })
  await rival.post('end')
  await captain.post('result', { home: 2, away: 0 })
  if (answer) await rival.post('result', answer)
  expect((await rival.see()).status).toBe(status)
  if (status !== 'confirmed') expect(await record()).toEqual(before)
  told()

  if (status === 'disputed') settleDispute(sandbox, match())
  pass(2 * DAY_MS)
  const { result, ...seen } = await rival.see()
  expect({ ...seen, final: result.final }).toMatchObject({ status: 'confirmed', final })
  const { played, won, met, theyLost } = before
  expect(await record()).toEqual({
    played: played + 1,
    won: won + 1,
    met: met + 1,
    theyLost: theyLost + 1,
  })
  const line = `Mpaka Rovers ${final.home} – ${final.away} Parklands Eagles`
  expect(told()).toEqual(
    status === 'confirmed' ? [] : [`collins_ke: ${line}`, `vic_barasa: ${line}`],
  )
})

test('who leaves and comes back during a match is in it once, with all they have done', async () => {
  const { app, appOf, pass, players, personOf } = openPitch()
  const [captain, striker] = [app('captain'), app('striker')]
  const path = `/teams/${teamId('rovers')}`
  const juma = (await players())('juma_nine')
  const goalsOfJuma = async () => {
    const { members } = await appOf('striker')<Team>('GET', path)
    return members.find(({ handle }) => handle === 'juma_nine')?.stats.goals
  }
  const before = (await goalsOfJuma()) ?? 0
  await captain.post(`checkin/${juma}`)
  await captain.post('kick-off')
  await captain.post('events', { type: 'goal', side: 'home', member_id: juma })
  await appOf('captain')('DELETE', `${path}/members/${juma}`)
  await appOf('captain')('POST', `${path}/invites`, { handle: 'juma_nine', role: 'player' })
  const [invite] = (await appOf('striker')<MyTeams>('GET', '/teams')).invites
  await appOf('striker')('POST', `/teams/invites/${invite?.memberId}/accept`)

  const { squads, checkedIn } = await striker.see()
  expect(squads.home.filter(({ handle }) => handle === 'juma_nine')).toMatchObject([
    { memberId: juma, jerseyNumber: 9 },
  ])
  expect(checkedIn).toBe(true)
  await captain.post('end')
  await captain.post('result', { home: 1, away: 0 })
  pass(2 * DAY_MS)
  expect(await goalsOfJuma()).toBe(before + 1)

  // The log calls people what they are called today, as their handles do.
  personOf('striker').record.full_name = 'Juma Hamisi Bakari'
  expect((await striker.see()).events[0]).toMatchObject({
    name: 'Juma Hamisi Bakari',
    handle: 'juma_nine',
  })
})

test('whoever played elects the best player within a day', async () => {
  const { app, players, pass } = openPitch()
  const [captain, striker, rival] = [app('captain'), app('striker'), app('rival')]
  const idFor = await players()
  for (const handle of ['vic_barasa', 'juma_nine']) await captain.post(`checkin/${idFor(handle)}`)
  const juma = { member_id: idFor('juma_nine') }
  await expect(captain.post('mvp-vote', juma)).rejects.toThrow('VOTING_CLOSED')
  await captain.post('kick-off')
  await captain.post('end')
  await expect(rival.post('mvp-vote', juma)).rejects.toThrow('NOT_CHECKED_IN')
  await expect(striker.post('mvp-vote', juma)).rejects.toThrow('CANNOT_VOTE_SELF')
  const absent = { member_id: idFor('asha_w') }
  await expect(captain.post('mvp-vote', absent)).rejects.toThrow('NOMINEE_NOT_PLAYING')
  await captain.post('mvp-vote', juma)
  await expect(captain.post('mvp-vote', juma)).rejects.toThrow('ALREADY_VOTED')
  expect((await captain.see()).mvp).toMatchObject({ winners: [], totalVotes: 1 })
  pass(DAY_MS)
  expect((await captain.see()).mvp).toMatchObject({ winners: [{ name: 'Juma Hamisi' }], votes: 1 })
})

test('whoever kicks off on a pitch that was booked is there: it is no no-show', async () => {
  const { appOf, book, passUntil, world } = openSandbox()
  const captain = appOf('captain')
  const { id } = await book('captain', { ...time('18:00', '19:00'), team_id: teamId('rovers') })
  const pitch = world.bookings.get(id)!
  const wanted = { opponent_name: 'Kawangware Boys', booking_id: id }
  const match = await captain<Match>('POST', `/teams/${teamId('rovers')}/matches`, wanted)
  const start = Date.parse(pitch.startDatetime)
  passUntil(start - 5 * MINUTE_MS)
  await captain('POST', `/matches/${match.id}/kick-off`)
  expect(pitch.status).toBe('active')
  passUntil(start + HOUR_MS / 2)
  expect(pitch.timer?.status).toBe('running')
})

test('a match is set up on a pitch of the team, or at a time of its own', async () => {
  const { app, appOf, book, told, world } = openPitch()
  const captain = appOf('captain')
  const rovers = `/teams/${teamId('rovers')}`
  const setUp = (body: object) => captain<Match>('POST', `${rovers}/matches`, body)
  const pitch = await book('captain', { ...time('18:00', '19:00'), team_id: teamId('rovers') })
  const others = await book('captain', time('20:00', '21:00'))
  const eagles = { opponent_handle: ' @Parklands_Eagles' }
  const match = await setUp({ ...eagles, booking_id: pitch.id })
  expect(match).toMatchObject({
    scheduledAt: pitch.startDatetime,
    away: { name: 'Parklands Eagles' },
    mySide: 'home',
    booking: { listing: { title: 'Mpaka Road Five-a-side' } },
  })
  expect(world.sent.at(-1)).toMatchObject({ route: `/match/${match.id}` })
  expect(told()).toEqual([])

  const at = (days: number) => ({
    scheduled_at: new Date(world.now() + days * DAY_MS).toISOString(),
  })
  for (const [body, code] of [
    [{ ...at(1) }, 'OPPONENT_REQUIRED'],
    [{ ...at(1), opponent_handle: 'nobody_at_all' }, 'OPPONENT_NOT_FOUND'],
    [{ ...at(1), opponent_handle: 'mpaka_rovers' }, 'CANNOT_PLAY_SELF'],
    [{ ...at(1), opponent_handle: 'lavington_ladies' }, 'SPORT_MISMATCH'],
    [{ ...at(61), ...eagles }, 'INVALID_MATCH_TIME'],
    [{ ...at(-8), ...eagles }, 'INVALID_MATCH_TIME'],
    [{ ...eagles, booking_id: others.id }, 'BOOKING_NOT_FOR_TEAM'],
  ] as const) {
    await expect(setUp(body)).rejects.toThrow(code)
  }
  // Just after midnight, a week ago.
  await setUp({ opponent_name: 'Kawangware Boys', ...at(-7.4) })
  await expect(
    appOf('striker')('POST', `${rovers}/matches`, { ...eagles, ...at(1) }),
  ).rejects.toThrow('NOT_TEAM_MANAGER')

  // Whoever isn’t on ZUVO can’t say how it ended: one report is enough.
  const played = await setUp({ opponent_name: 'Kawangware Boys', ...at(-2) })
  const { id, scheduledAt, myMemberId } = played
  for (const step of [`checkin/${myMemberId}`, 'kick-off', 'end']) {
    await captain('POST', `/matches/${id}/${step}`)
  }
  await captain('POST', `/matches/${id}/result`, { home: 3, away: 3 })
  expect((await captain<Match>('GET', `/matches/${id}`)).status).toBe('confirmed')
  const { cards } = await captain<ShareCards>('GET', `/matches/${id}/cards`)
  expect(cards[0]?.data.date).toBe(scheduledAt)
  const { items } = await captain<PastBookingsPage>('GET', '/bookings/past')
  const end = items.find(({ matchId }) => matchId === id)?.endAt ?? ''
  expect(Date.parse(end) - Date.parse(scheduledAt)).toBe(HOUR_MS)

  await expect(app('rival').post('cancel')).rejects.toThrow('HOME_CAPTAIN_ONLY')
  told()
  await app('captain').post('cancel')
  expect(await app('rival').see()).toMatchObject({ status: 'cancelled', mySide: 'away' })
  const off = 'Mpaka Rovers vs Parklands Eagles is called off'
  expect(told()).toEqual(expect.arrayContaining([`collins_ke: ${off}`, `juma_nine: ${off}`]))
})

test('the other captain hears of it when a match to come has lost its pitch', async () => {
  const { appOf, book, tick, toldTo } = openPitch()
  const captain = appOf('captain')
  const pitch = await book('captain', { ...time('18:00', '19:00'), team_id: teamId('rovers') })
  const match = await captain<Match>('POST', `/teams/${teamId('rovers')}/matches`, {
    opponent_handle: 'parklands_eagles',
    booking_id: pitch.id,
  })
  await captain('POST', `/bookings/${pitch.id}/cancel`)
  tick()
  expect(toldTo('rival')).toMatchObject({
    text: expect.stringMatching(/^Mpaka Rovers vs Parklands Eagles has lost its pitch/),
    route: `/match/${match.id}`,
  })
  expect(await captain('GET', `/matches/${match.id}`)).toMatchObject({
    status: 'scheduled',
    booking: null,
  })
})
