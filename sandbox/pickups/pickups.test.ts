import type { Booking, CancellationPreview } from '@/core/api/records/booking'
import type { HappeningFeed } from '@/core/api/records/happening'
import type { FreeAgent, MyPickups, PickupPost } from '@/core/api/records/pickup'
import type { OwedShare } from '@/core/api/records/split'
import type { MyTeams, Team, TeamDiscoveryItem } from '@/core/api/records/team'
import type { DeletionCheck } from '@/core/api/records/user'
import { DAY_MS, formatKes, HOUR_MS } from '@/rules'

import type { Role } from '../people/seed'
import { teamId } from '../teams/seed'
import { openSandbox, time } from '../testClient'

const [ROVERS, EAGLES] = [teamId('rovers'), teamId('eagles')]
const GAME = {
  type: 'team_seeking_players',
  team_id: ROVERS,
  players_needed: 1,
  when_needed: 'this_week',
  positions: ['Goalkeeper'],
  fee_per_player_cents: 20_000,
}

function openGames() {
  const sandbox = openSandbox()
  const { appOf, world, personOf } = sandbox
  const victor = appOf('captain')
  const call = async (more: object = {}) =>
    (await victor<PickupPost>('POST', '/pickup', { ...GAME, ...more })).id
  const seen = (role: Role, id: string) => appOf(role)<PickupPost>('GET', `/pickup/${id}`)
  const decide = async (id: string, name: string, decision: 'accept' | 'decline') => {
    const { applications = [] } = await seen('captain', id)
    const answer = applications.find(({ player }) => player?.name === name)
    return victor('POST', `/pickup/${id}/applications/${answer?.id}/${decision}`)
  }
  const pushes = (role: Role) =>
    world.sent
      .filter(({ kind, to }) => kind === 'push' && to === personOf(role).phone)
      .map(({ text }) => text.split('\n')[0])
  const wallet = (role: Role) => personOf(role).record.wallet_balance_cents ?? 0
  const squad = async () => (await victor<Team>('GET', `/teams/${ROVERS}`)).members
  return { ...sandbox, control: sandbox.call, victor, call, seen, decide, pushes, wallet, squad }
}

test('the last place closes a game, and whoever still waits hears of it', async () => {
  const { appOf, call, seen, decide, pushes, squad } = openGames()
  const id = await call()
  await expect(call()).rejects.toThrow('PICKUP_POST_EXISTS')
  const [grace, kevin] = [appOf('returning'), appOf('latecomer')]
  await grace('POST', `/pickup/${id}/apply`, { message: 'I keep goal' })
  await kevin('POST', `/pickup/${id}/apply`, {})
  await expect(kevin('POST', `/pickup/${id}/apply`, {})).rejects.toThrow('ALREADY_APPLIED')
  expect(pushes('captain')).toEqual([
    'Grace Moraa wants to play for Mpaka Rovers',
    'Kevin Mutua wants to play for Mpaka Rovers',
  ])
  expect((await seen('captain', id)).applications).toHaveLength(2)
  // Others are none of their business.
  expect((await seen('latecomer', id)).applications).toMatchObject([{ mine: true }])
  const [answer] = (await seen('captain', id)).applications ?? []
  const accept = `/pickup/${id}/applications/${answer?.id}/accept`
  await expect(grace('POST', accept)).rejects.toThrow('NOT_YOUR_POST')

  await decide(id, 'Grace Moraa', 'accept')
  expect(await squad()).toContainEqual(
    expect.objectContaining({ name: 'Grace Moraa', role: 'guest', status: 'active' }),
  )
  expect(await seen('returning', id)).toMatchObject({
    status: 'full',
    playersFilled: 1,
    myApplication: 'accepted',
    applications: [{ joinedTeam: { name: 'Mpaka Rovers' } }],
  })
  expect((await seen('latecomer', id)).myApplication).toBe('declined')
  expect([pushes('returning'), pushes('latecomer')]).toEqual([
    ['You’re in! You play for Mpaka Rovers'],
    ['Not this time'],
  ])
  await expect(decide(id, 'Kevin Mutua', 'accept')).rejects.toThrow('APPLICATION_CLOSED')
  await expect(appOf('keeper')('POST', `/pickup/${id}/apply`, {})).rejects.toThrow('PICKUP_CLOSED')
})

test('a squad without a free place takes nobody in', async () => {
  const { appOf, call, seen, decide, world } = openGames()
  const id = await call()
  await appOf('returning')('POST', `/pickup/${id}/apply`, {})
  const others = [...world.people.values()].filter(({ record }) => record.handle).slice(-40)
  for (const { record } of others) {
    const invited = { handle: record.handle, role: 'player' }
    await appOf('captain')('POST', `/teams/${ROVERS}/invites`, invited).catch(() => {})
  }
  await expect(decide(id, 'Grace Moraa', 'accept')).rejects.toThrow('TEAM_FULL')
  expect(await seen('returning', id)).toMatchObject({ status: 'active', myApplication: 'pending' })
})

test.each(['captain', 'owner'] as const)(
  'the fee of a booked game goes to its captain, and back when the %s cancels the pitch',
  async (canceller) => {
    const games = openGames()
    const { appOf, book, call, seen, decide, personOf, world, tick, pushes, wallet } = games
    const pitch = await book('captain', {
      ...time('18:00', '19:00', { daysLater: 2 }),
      team_id: ROVERS,
    })
    const id = await call({ booking_id: pitch.id, players_needed: 2 })
    expect(await seen('returning', id)).toMatchObject({
      eventAt: pitch.startDatetime,
      expiresAt: pitch.startDatetime,
    })
    await appOf('returning')('POST', `/pickup/${id}/apply`, {})
    await appOf('latecomer')('POST', `/pickup/${id}/apply`, {})
    await decide(id, 'Grace Moraa', 'accept')
    const [owed] = await appOf('returning')<OwedShare[]>('GET', '/splits/mine')
    expect(owed).toMatchObject({ bookingId: pitch.id, amount: 20_000, organiser: 'Victor Barasa' })

    const before = wallet('captain')
    const prompt = world.prompts.at(-1)
    if (prompt) prompt.at = 0
    tick()
    expect(wallet('captain') - before).toBe(20_000)
    expect((await seen('returning', id)).applications).toMatchObject([{ feePaid: true }])

    const path = `/bookings/${pitch.id}`
    const terms = await appOf(canceller)<CancellationPreview>('GET', `${path}/cancellation`)
    const isCaptain = canceller === 'captain'
    expect(terms.playersGetBackCents).toBe(isCaptain ? 20_000 : 0)
    await appOf(canceller)<Booking>('POST', `${path}/cancel`, {})
    const told = world.sent.filter(
      ({ to, text }) => to === personOf('captain').phone && /^Booking cancelled/.test(text),
    )
    expect(told.map(({ text }) => text.includes(formatKes(20_000)))).toEqual(
      isCaptain ? [] : [true],
    )
    tick()
    expect(wallet('returning')).toBe(20_000)
    expect((await seen('returning', id)).status).toBe('called off')
    expect(pushes('returning').filter((text) => /called off/.test(text ?? ''))).toEqual([
      'Game called off',
    ])
    expect(world.sent.findLast(({ text }) => /^Game called off/.test(text))?.text).toMatch(
      /What you have paid for your place is back/,
    )
    expect(pushes('striker')).toContain('Mpaka Rovers: game called off')
    expect((await seen('latecomer', id)).myApplication).toBe('declined')
  },
)

test('a match that is called off after its pitch is no news to a guest, unless there was another', async () => {
  const { appOf, book, call, decide, victor, pushes, tick } = openGames()
  const bookPitch = () =>
    book('captain', { ...time('18:00', '19:00', { daysLater: 2 }), team_id: ROVERS })
  const setUp = (booking_id: string) =>
    victor<{ id: string }>('POST', `/teams/${ROVERS}/matches`, {
      opponent_handle: 'parklands_eagles',
      booking_id,
    })
  const calledOff = (role: Role) => pushes(role).filter((text) => /called off/.test(text ?? ''))
  const pitch = await bookPitch()
  const id = await call({ booking_id: pitch.id })
  await appOf('returning')('POST', `/pickup/${id}/apply`, {})
  await decide(id, 'Grace Moraa', 'accept')
  const match = await setUp(pitch.id)
  await victor('POST', `/bookings/${pitch.id}/cancel`)
  tick()
  await victor('POST', `/matches/${match.id}/cancel`)
  expect(calledOff('returning')).toEqual(['Game called off'])
  expect(calledOff('striker')).toHaveLength(2)

  const again = await setUp((await bookPitch()).id)
  await victor('POST', `/matches/${again.id}/cancel`)
  expect(calledOff('returning')).toHaveLength(2)
})

test('a guest who leaves before the game has their fee back, and their place is free again', async () => {
  const { appOf, book, call, seen, decide, world, tick, pushes, wallet } = openGames()
  const game = { ...time('18:00', '19:00', { daysLater: 2 }), team_id: ROVERS }
  const pitch = await book('captain', game)
  const id = await call({ booking_id: pitch.id })
  const grace = appOf('returning')
  await grace('POST', `/pickup/${id}/apply`, {})
  await decide(id, 'Grace Moraa', 'accept')
  const before = wallet('captain')
  const prompt = world.prompts.at(-1)
  if (prompt) prompt.at = 0
  tick()
  expect((await seen('captain', id)).status).toBe('full')

  const { members } = await grace<Team>('GET', `/teams/${ROVERS}`)
  const me = members.find(({ name }) => name === 'Grace Moraa')
  await grace('DELETE', `/teams/${ROVERS}/members/${me?.id}`)
  tick()
  expect([wallet('returning'), wallet('captain')]).toEqual([20_000, before])
  expect(await seen('captain', id)).toMatchObject({ status: 'active', playersFilled: 0 })
  expect(pushes('captain')).toContain('Grace Moraa no longer plays for Mpaka Rovers')
  expect(pushes('returning')).toContain('KES 200 is back in your ZUVO wallet')
  expect((await seen('returning', id)).myApplication).toBe('withdrawn')
})

test('whoever players have paid can’t leave ZUVO with that money before the game', async () => {
  const { appOf, book, call, decide, pass, victor } = openGames()
  const game = { ...time('18:00', '19:00', { daysLater: 2 }), team_id: ROVERS }
  const id = await call({ booking_id: (await book('captain', game)).id })
  await appOf('returning')('POST', `/pickup/${id}/apply`, {})
  await decide(id, 'Grace Moraa', 'accept')
  const keepsMoney = async () =>
    (await victor<DeletionCheck>('GET', '/users/me/deletion')).blockers.some(
      ({ code }) => code === 'PLAYERS_PAID',
    )
  expect(await keepsMoney()).toBe(false)
  pass(5000)
  expect(await keepsMoney()).toBe(true)
  pass(3 * DAY_MS)
  expect(await keepsMoney()).toBe(false)
})

test('a post closes with its time, and with whoever spoke for the team', async () => {
  const { call, seen, victor, pass, squad } = openGames()
  const today = await call({ when_needed: 'today' })
  pass(13 * HOUR_MS)
  expect((await seen('captain', today)).status).toBe('active')
  pass(HOUR_MS)
  expect((await seen('captain', today)).status).toBe('expired')

  const next = await call()
  const juma = (await squad()).find(({ name }) => name === 'Juma Hamisi')
  await victor('PATCH', `/teams/${ROVERS}/members/${juma?.id}`, { role: 'captain' })
  pass(0)
  // A vice-captain still speaks for the team.
  expect((await seen('captain', next)).status).toBe('active')
  const me = (await squad()).find(({ name }) => name === 'Victor Barasa')
  await victor('DELETE', `/teams/${ROVERS}/members/${me?.id}`)
  expect((await seen('captain', next)).status).toBe('closed')
})

test('a captain asks a player into the team, and reads who has joined', async () => {
  const { appOf, seen, pushes } = openGames()
  const [grace, collins] = [appOf('returning'), appOf('rival')]
  const wish = { type: 'player_seeking_team', when_needed: 'flexible', positions: [] }
  const { id } = await grace<PickupPost>('POST', '/pickup', { ...wish, sport: 'football' })
  const ask = (team_id?: string) => collins('POST', `/pickup/${id}/apply`, { team_id })
  await expect(ask()).rejects.toThrow('TEAM_REQUIRED')
  await expect(ask(ROVERS)).rejects.toThrow('NOT_TEAM_MANAGER')
  await ask(EAGLES)
  expect(pushes('returning')).toEqual(['Parklands Eagles want you to play'])
  const [invitation] = (await seen('returning', id)).applications ?? []
  await grace('POST', `/pickup/${id}/applications/${invitation?.id}/accept`)
  expect((await grace<MyTeams>('GET', '/teams')).teams).toMatchObject([{ myRole: 'guest' }])
  expect(pushes('rival')).toEqual(['Grace Moraa plays for you'])
  const { applications } = await collins<MyPickups>('GET', '/pickup/mine')
  expect(applications).toMatchObject([{ status: 'accepted', post: { id } }])
})

test('a free agent is there for captains while they want to be, and is invited as a guest', async () => {
  const { appOf } = openGames()
  const [grace, collins] = [appOf('returning'), appOf('rival')]
  const card = { discoverable: true, sports: ['football'], positions: [], areas: ['Ngong'] }
  const agents = () => collins<FreeAgent[]>('GET', '/free-agents')
  await grace('PUT', '/free-agent', card)
  const [agent] = await agents()
  expect(agent).toMatchObject({ name: 'Grace M.', areas: ['Ngong'], stats: { apps: 0 } })
  // They play for several teams, and have it all on one card.
  const eve = (await agents()).find(({ name }) => name === 'Eve N.')
  expect(eve?.stats.apps).toBeGreaterThan(0)

  const invite = `/free-agents/${agent?.userId}/invite`
  await collins('POST', invite, { team_id: EAGLES })
  await expect(collins('POST', invite, { team_id: EAGLES })).rejects.toThrow('ALREADY_MEMBER')
  const { invites } = await grace<MyTeams>('GET', '/teams')
  expect(invites).toMatchObject([{ team: { name: 'Parklands Eagles' }, role: 'guest' }])

  await grace('PUT', '/free-agent', { ...card, discoverable: false })
  expect((await agents()).map(({ name }) => name)).not.toContain('Grace M.')
  await expect(collins('POST', invite, { team_id: EAGLES })).rejects.toThrow('USER_NOT_FOUND')
})

test('whoever has blocked somebody finds neither their posts nor their card', async () => {
  const { appOf, call, victor } = openGames()
  const grace = appOf('returning')
  const id = await call()
  const card = { discoverable: true, sports: ['football'], positions: [], areas: [] }
  await grace('PUT', '/free-agent', card)
  await grace('POST', '/wall/users/vic_barasa/block', { on: true })
  await expect(grace('GET', `/pickup/${id}`)).rejects.toThrow('PICKUP_NOT_FOUND')
  const games = await grace<PickupPost[]>('GET', '/pickup?type=team_seeking_players')
  expect(games.map((game) => game.id)).not.toContain(id)
  const names = (await victor<FreeAgent[]>('GET', '/free-agents')).map(({ name }) => name)
  expect(names).not.toContain('Grace M.')
})

test('teams are found by sport, name, handle or area; private ones by nobody', async () => {
  const { appOf, victor } = openGames()
  const find = (query: string) =>
    appOf('returning')<TeamDiscoveryItem[]>('GET', `/teams/discover?${query}`)
  const rovers = { name: 'Mpaka Rovers', captain: 'Victor Barasa', myStatus: null, full: false }
  for (const q of ['rovers', '%40mpaka_rov', 'sport=football&q=westlands']) {
    expect(await find(q.includes('=') ? q : `q=${q}`)).toContainEqual(
      expect.objectContaining(rovers),
    )
  }
  expect(await find('sport=rugby&q=rovers')).toEqual([])
  await appOf('returning')('POST', `/teams/${ROVERS}/join-requests`, {})
  expect(await find('q=rovers')).toMatchObject([{ myStatus: 'requested' }])
  await victor('PATCH', `/teams/${ROVERS}`, { visibility: 'private' })
  expect(await find('q=rovers')).toEqual([])
})

test('Happening has the games that somebody can still join', async () => {
  const { appOf, call, pass } = openGames()
  const id = await call({ area: 'Westlands' })
  const games = async () =>
    (await appOf('returning')<HappeningFeed>('GET', '/happening?kind=game&days=7')).items
  const game = { title: 'Mpaka Rovers need 1 player', place: 'Westlands', priceCents: 20_000 }
  expect(await games()).toContainEqual(expect.objectContaining({ ...game, id, action: 'join' }))
  pass(8 * DAY_MS)
  expect((await games()).map((one) => one.id)).not.toContain(id)
})

test('others answer and decide from the sandbox’s own page', async () => {
  const { appOf, call, seen, control, victor } = openGames()
  const id = await call()
  await control(`/sandbox/pickups/${id}`)
  expect((await seen('captain', id)).pendingApplications).toBe(1)

  const games = await victor<PickupPost[]>('GET', '/pickup?type=team_seeking_players')
  const tennis = games.find(({ sport }) => sport === 'tennis')?.id ?? ''
  await appOf('returning')('POST', `/pickup/${tennis}/apply`, {})
  const [answer] = (await seen('returning', tennis)).applications ?? []
  await control(`/sandbox/pickups/${tennis}/${answer?.id}`, { isWelcome: true })
  expect((await seen('returning', tennis)).myApplication).toBe('accepted')
})
