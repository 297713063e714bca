import type { LeagueSummary } from '@/core/api/records/league'
import type { ShareCards } from '@/core/api/records/shareCard'
import { DAY_MS, kes, type CardType, type MatchScore } from '@/rules'

import { squadOf } from '../matches/matches'
import { sentBack } from '../payments/sentBack'
import { balanceOf } from '../payments/wallet'
import { closeAccount } from '../people/closing'
import { personId, type Role } from '../people/seed'
import { teamId } from '../teams/seed'
import { teamWith } from '../teams/teams'
import { openSandbox, tuesdayAt } from '../testClient'
import { leagueWith } from './leagues'
import { fixturesOf } from './season'
import { CAPTAINS, leagueIn, type TeamKey } from './testLeague'

const FEE = kes(333)

/** The league’s time, so many weeks after the first Wednesday. */
const wednesday = (weeks: number) => tuesdayAt('19:00', 1) + 7 * weeks * DAY_MS

async function openLeague(terms: object = { entry_fee_cents: FEE, prize_split: 'top3' }) {
  const sandbox = openSandbox()
  const { world, personOf, pass } = sandbox
  const league = await leagueIn(sandbox, terms)

  /** Ends all matches as given, in their order; those that are left out aren’t played. */
  const play = (...scores: MatchScore[]) => {
    fixturesOf(world, leagueWith(world, league.id)).forEach((match, index) => {
      const final = scores[index]
      const squads = { home: squadOf(world, match, 'home'), away: squadOf(world, match, 'away') }
      Object.assign(match, final ? { status: 'confirmed', final, squads } : { status: 'cancelled' })
    })
    pass(1000)
  }
  const wallets = () =>
    Object.fromEntries(
      Object.entries(CAPTAINS).map(([team, role]) => [team, balanceOf(personOf(role))]),
    )
  /** What has come into the captains’ wallets while something was done. */
  const movedBy = async (work: () => unknown) => {
    const before = wallets()
    await work()
    return Object.fromEntries(
      Object.entries(wallets()).flatMap(([team, cents]) =>
        cents === before[team] ? [] : [[team, cents - (before[team] ?? 0)]],
      ),
    )
  }
  return { ...sandbox, ...league, play, movedBy }
}

test('a season goes from its first team to prizes for whoever is captain then', async () => {
  const league = await openLeague()
  const { world, appOf, run, send, see, join, ask, pay, play, movedBy } = league
  await join('rovers', 'wolves', 'owls')
  await run('invites', { team_handle: '@Parklands_Eagles' })
  expect(await see('rival')).toMatchObject({
    myTeams: [{ state: 'invited', feeDue: false, manager: true }],
    invites: [],
  })
  await send('eagles', 'invites/respond', { accept: true })
  await pay('rovers', 'wolves')
  ;(await ask('owls'))('wrong_pin')
  await pay('owls')
  expect(await see()).toMatchObject({
    paidTeams: 3,
    registrationOpen: false,
    prize: { amount: 3 * FEE, paidAt: null, preview: { places: [62_937, 26_973] } },
  })

  await run('start')
  const { status, teams, fixtures } = await see()
  expect([status, teams.length]).toEqual(['active', 3])
  expect(fixtures.map(({ round, scheduledAt }) => [round, Date.parse(scheduledAt)])).toEqual([
    [1, wednesday(1)],
    [2, wednesday(2)],
    [3, wednesday(3)],
  ])

  // Linet has taken over from Victor by the time that his team wins.
  const squad = teamWith(world, teamId('rovers'))!.members
  const lead = (role: Role) => squad.find((member) => member.personId === personId(role))!
  Object.assign(lead('captain'), { role: 'player' })
  Object.assign(lead('keeper'), { role: 'captain' })
  const keeper = world.people.get(personId('keeper'))!
  const before = balanceOf(keeper)
  const winAt = (index: number, team: TeamKey): MatchScore =>
    fixtures[index]?.home.id === teamId(team) ? { home: 2, away: 0 } : { home: 0, away: 2 }
  const isOf = (index: number, team: TeamKey) =>
    [fixtures[index]?.home.id, fixtures[index]?.away.id].includes(teamId(team))
  const scores = [0, 1, 2].map((index) => winAt(index, isOf(index, 'rovers') ? 'rovers' : 'wolves'))
  expect(await movedBy(() => play(...scores))).toEqual({ wolves: 26_973 })
  expect(balanceOf(keeper) - before).toBe(62_937)
  expect(await see()).toMatchObject({
    status: 'completed',
    standings: [
      { name: 'Mpaka Rovers', points: 6, form: ['W', 'W'] },
      { name: 'wolves', points: 3 },
      { name: 'owls', points: 0 },
    ],
    prize: { payouts: [{ place: 1, teamName: 'Mpaka Rovers', amount: 62_937 }, { place: 2 }] },
  })

  // Both had won before they met on the last day.
  const cardsOf = async (index: number) => {
    const path = `/matches/${fixtures[index]?.matchId}/cards`
    return (await appOf('captain')<ShareCards>('GET', path)).cards.map(({ type }) => type)
  }
  expect(await cardsOf(0)).not.toContain('title_decider')
  expect(await cardsOf(2)).toEqual(expect.arrayContaining(['title_decider', 'season_summary']))
})

type OpenLeague = Awaited<ReturnType<typeof openLeague>>

test.each<[string, (league: OpenLeague) => unknown, TeamKey[]]>([
  ['the team withdraws', ({ send }) => send('rovers', 'withdraw'), ['rovers']],
  ['the organiser removes it', ({ run }) => run(`teams/${teamId('eagles')}/remove`), ['eagles']],
  ['the league is cancelled', ({ run }) => run('cancel'), ['rovers', 'eagles', 'wolves']],
  [
    'no match is played',
    async ({ run, play }) => {
      await run('start')
      play()
    },
    ['rovers', 'eagles', 'wolves'],
  ],
])('a fee goes back to whoever paid it when %s', async (_, work, teams) => {
  const league = await openLeague()
  await league.join('rovers', 'eagles', 'wolves', 'owls')
  await league.pay('rovers', 'eagles', 'wolves')
  expect(await league.movedBy(() => work(league))).toEqual(
    Object.fromEntries(teams.map((team) => [team, FEE])),
  )
})

test('a fee goes to the M-Pesa of whoever has left ZUVO since', async () => {
  const league = await openLeague()
  await league.join('rovers', 'eagles')
  await league.pay('rovers', 'eagles')
  const captain = league.personOf(CAPTAINS.rovers)
  closeAccount(league, captain)
  expect(await league.movedBy(() => league.run('cancel'))).toEqual({ eagles: FEE })
  expect(sentBack(league.world)).toEqual([{ to: captain.phone, cents: FEE }])
})

test('a PIN that comes too late puts the money into the payer’s wallet', async () => {
  const { world, run, send, see, join, ask, pay, movedBy } = await openLeague()
  await join('rovers', 'eagles', 'wolves', 'owls')
  const vice = teamWith(world, teamId('rovers'))!.members.find(
    (member) => member.personId === personId('keeper'),
  )!
  vice.role = 'vice_captain'

  // Both captains press at once, and both enter their PIN.
  const answers = [await ask('rovers', 'keeper'), await ask('rovers')]
  expect(await movedBy(() => answers.forEach((answer) => answer()))).toEqual({ rovers: FEE })

  const answerLeft = await ask('owls')
  await send('owls', 'withdraw')
  expect(await movedBy(() => answerLeft())).toEqual({ owls: FEE })

  await join('owls')
  const answerLate = await ask('owls')
  await pay('eagles', 'wolves')
  await run('start')
  expect(await movedBy(() => answerLate())).toEqual({ owls: FEE })
  expect((await see()).prize?.amount).toBe(3 * FEE)
})

test('a season begins on a match day after it was started, and ends without what wasn’t played', async () => {
  const { run, see, join, passUntil, pass } = await openLeague({})
  await join('rovers', 'eagles', 'wolves')
  passUntil(wednesday(2) + 1)
  await run('start')
  const { fixtures, prize } = await see()
  expect(fixtures[0]?.scheduledAt).toBe(new Date(wednesday(3)).toISOString())
  expect(prize).toBeNull()
  pass(27 * DAY_MS)
  expect((await see()).status).toBe('active')
  pass(15 * DAY_MS)
  expect(await see()).toMatchObject({
    status: 'completed',
    fixtures: [{ notPlayed: true }, {}, {}],
  })
})

test('a league takes teams of its kind, until it is full, closed or started', async () => {
  const { send, run, see, join, appOf, passUntil, id, wanted } = await openLeague()
  const refuses = (code: string, work: Promise<unknown>) => expect(work).rejects.toThrow(code)
  await refuses(
    'NOT_TEAM_MANAGER',
    appOf('striker')('POST', `/leagues/${id}/register`, { team_id: teamId('rovers') }),
  )
  await refuses('FORMAT_MISMATCH', run('invites', { team_handle: 'eastleigh_united' }))
  await refuses('ORGANISER_ONLY', appOf('captain')('POST', `/leagues/${id}/start`))
  await join('rovers', 'eagles')
  await refuses('ALREADY_REGISTERED', send('rovers', 'register'))
  await refuses('NOT_ENOUGH_TEAMS', run('start'))
  await send('wolves', 'register', { message: ' We bring bibs. ' })
  const { requests } = await see()
  expect(requests).toMatchObject([{ name: 'wolves', message: 'We bring bibs.' }])
  await run(`requests/${requests[0]?.rowId}/decline`, {})
  expect((await see('renter')).myTeams).toMatchObject([
    { state: 'approved', manager: false },
    { state: 'declined_can_retry', manager: true },
  ])
  await run('invites', { team_handle: 'owls' })
  passUntil(Date.parse(wanted.registration_deadline))
  await refuses('REGISTRATION_CLOSED', send('wolves', 'register'))
  await refuses('REGISTRATION_CLOSED', send('owls', 'invites/respond', { accept: true }))

  await refuses('HANDLE_TAKEN', appOf('renter')('POST', '/leagues', wanted))
  const late = { ...wanted, handle: 'late', registration_deadline: wanted.season_start }
  await refuses('INVALID_DEADLINE', appOf('renter')('POST', '/leagues', late))
  const mine = await appOf('captain')<LeagueSummary[]>('GET', '/leagues?mine=true')
  expect(mine.map((league) => league.id)).toContain(id)
})

test('one person alone runs a league whose teams do their part', async () => {
  const { press, see, appOf } = await openLeague()
  for (let count = 1; count <= 3; count++) {
    await press('leagues', 'Another team asks to join')
    await press('leagues', 'Let ')
    await press('leagues', `${(await see()).teams.at(-1)?.name} pay`)
  }
  await press('leagues', 'Registration closes')
  expect(await see()).toMatchObject({ registrationOpen: false, paidTeams: 3 })
  await press('leagues', 'The season starts')
  await press('leagues', 'The next round is played')
  const { standings } = await see()
  expect(standings.map(({ played }) => played).sort()).toEqual([0, 1, 1])
  await press('leagues', 'The season ends')
  const { status, fixtures, prize, standings: final } = await see()
  expect(status).toBe('completed')

  const { matchId, home } = fixtures.at(-1)!
  const { cards } = await appOf('owner')<ShareCards>('GET', `/matches/${matchId}/cards`)
  const ofHome = (type: CardType) =>
    cards.find((card) => card.type === type && card.teamId === home.id)?.data
  const season = final.find(({ teamId }) => teamId === home.id)
  expect(ofHome('season_summary')).toMatchObject({
    league: { name: 'Nairobi 5s' },
    season: { position: season?.position, points: season?.points },
  })
  const times = fixtures.map(({ scheduledAt }) => Date.parse(scheduledAt))
  expect(times).toEqual([...times].sort())
  expect(prize?.payouts.reduce((sum, { amount }) => sum + amount, 0)).toBe(0.9 * 3 * FEE)
})

test('a team in a league stays what it is, until it has left', async () => {
  const { appOf, join, send } = await openLeague()
  await join('wolves')
  const captain = appOf(CAPTAINS.wolves)
  const path = `/teams/${teamId('wolves')}`
  await expect(captain('PATCH', path, { format: '7-a-side' })).rejects.toThrow('TEAM_IN_LEAGUE')
  await expect(captain('DELETE', path)).rejects.toThrow('TEAM_IN_OPEN_LEAGUE')
  await send('wolves', 'withdraw')
  await captain('PATCH', path, { format: '7-a-side' })
  await captain('DELETE', path)
})
