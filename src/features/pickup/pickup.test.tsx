import { router } from 'expo-router'

import type { MyPickups, PickupPost } from '@/core/api/records/pickup'
import type { MyTeams } from '@/core/api/records/team'
import { regularId } from '@sandbox/people/hosts'
import type { Role } from '@sandbox/people/seed'
import { pickupId } from '@sandbox/pickups/seed'
import { teamId } from '@sandbox/teams/seed'
import { appWith, openSandbox, time, tuesdayAt } from '@sandbox/testClient'
import {
  act,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'
import { loseSent } from '@test/sandboxConnection'

import { PickupScreen } from './game/PickupScreen'
import { Pickup } from './hub/Pickup'
import { NewPickup } from './post/NewPickup'
import { FreeAgentScreen } from './profile/FreeAgentScreen'

const routes = {
  'pickup/index': Pickup,
  'pickup/new': NewPickup,
  'pickup/[id]': PickupScreen,
  'free-agent': FreeAgentScreen,
  teams: standIn('Community'),
}
const ROVERS = teamId('rovers')

beforeEach(() => jest.useFakeTimers({ now: tuesdayAt('10:00') }))

/** On a Tuesday at ten. */
async function open(address: string, as: Role, sandbox = openSandbox()) {
  const { app } = await openApp(address, { routes, sandbox, as })
  const mine = () => sandbox.appOf(as)<MyPickups>('GET', '/pickup/mine')
  return { app, sandbox, mine }
}
const write = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text)
/** In the dialog, which stands above the buttons that ask. */
const agree = async () => {
  const [yes] = (await screen.findAllByRole('button', { name: 'Accept' })).slice(-1)
  await act(async () => fireEvent.press(yes!))
}
const tab = (name: RegExp) => fireEvent.press(screen.getByRole('tab', { name }))

/** A game of Mpaka Rovers, for which Grace and Kevin have asked. */
async function openRequests(more: object = {}, sandbox = openSandbox()) {
  const { id } = await sandbox.appOf('captain')<PickupPost>('POST', '/pickup', {
    type: 'team_seeking_players',
    team_id: ROVERS,
    players_needed: 1,
    positions: [],
    when_needed: 'this_week',
    fee_per_player_cents: 20_000,
    ...more,
  })
  await sandbox.appOf('returning')('POST', `/pickup/${id}/apply`, { message: 'I keep goal' })
  await sandbox.appOf('latecomer')('POST', `/pickup/${id}/apply`, {})
  return { sandbox, id, address: `/pickup/${id}` }
}

test('a captain calls for players to a booked game, once, and can share it next', async () => {
  const sandbox = openSandbox()
  const booked = { ...time('18:00', '19:00', { daysLater: 2 }), team_id: ROVERS }
  await sandbox.book('captain', booked)
  const { app, mine } = await open('/pickup/new?kind=team_seeking_players', 'captain', sandbox)
  await see('Players pay at the pitch. Link a booked game above to collect it by M-Pesa.')
  await press('📅 Thu, 14 Jan 18:00 · Mpaka Road Five-a-side')
  await see(/Time and place come from your booking/)
  expect(screen.queryByLabelText('Area')).toBeNull()
  await press('2')
  for (const position of ['Goalkeeper', 'Defender', 'Midfielder', 'Winger', 'Striker']) {
    await press(position)
  }
  write('Fee per player (KES, optional)', '1,5')
  expect(await button('Post')).toBeDisabled()
  write('Fee per player (KES, optional)', '200')

  loseAnswers(/pickup$/, 'POST')
  await press('Post')
  useSandbox(sandbox)
  await see('✅ Posted!')
  const { posts } = await mine()
  expect(posts).toMatchObject([
    {
      playersNeeded: 2,
      feePerPlayer: 20_000,
      booking: { listing: {} },
      positions: ['Goalkeeper', 'Defender', 'Midfielder', 'Winger'],
    },
  ])
  expect(app.getPathname()).toBe(`/pickup/${posts[0]?.id}`)
  expect(screen.getAllByText('📣 Share on Wall')).toHaveLength(1)
})

test('whoever leads no team posts themselves, and keeps what they typed when it fails', async () => {
  const { sandbox, mine } = await open('/pickup/new', 'returning')
  await press('🎾 Tennis')
  expect(screen.queryByText('My team needs players')).toBeNull()
  expect(screen.queryByText('Your positions')).toBeNull()
  write('Area', ' Kilimani ')
  await press('Today')
  await see(/^Today posts close at midnight/)
  loseConnection()
  await press('Post')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Post')
  await see('✅ Posted!')
  expect((await mine()).posts).toMatchObject([{ sport: 'tennis', area: 'Kilimani' }])
})

test('the address says which of the two posts opens, and what was typed stays', async () => {
  const { sandbox } = await open('/pickup/new?kind=player_seeking_team', 'captain')
  await press('My team needs players')
  write('Area', 'Kilimani')
  await see(/^Players pay at the pitch/)
  screen.unmount()
  await open('/pickup/new?kind=player_seeking_team', 'captain', sandbox)
  await see('Your positions')
  expect(screen.getByLabelText('Area')).toHaveDisplayValue('Kilimani')
})

test('an older post isn’t taken for one that never arrived', async () => {
  const { sandbox, mine } = await open('/pickup/new', 'returning')
  const older = { type: 'player_seeking_team', sport: 'tennis', positions: [] }
  await sandbox.appOf('returning')('POST', '/pickup', { ...older, when_needed: 'today' })
  await press('🎾 Tennis')
  await press('This weekend')
  loseSent(/pickup$/)
  await press('Post')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Post')
  await see('⚠️ You already have an active post for this sport.')
  expect((await mine()).posts).toMatchObject([{ whenNeeded: 'today' }])
})

test('the squad isn’t asked to join its own game', async () => {
  const { sandbox, id, address } = await openRequests()
  await open(address, 'keeper', sandbox)
  await see('This is your team’s game')
  expect(screen.queryByText('🙋 Ask to join')).toBeNull()
  const asked = sandbox.appOf('keeper')('POST', `/pickup/${id}/apply`, {})
  await expect(asked).rejects.toThrow('ALREADY_MEMBER')
})

test('two taps take a player in; the last place leaves the others out', async () => {
  const { sandbox, address } = await openRequests()
  await open(address, 'captain', sandbox)
  await see('Requests · 2')
  await see('“I keep goal”')
  await press('Accept Grace Moraa')
  await see('Add Grace Moraa to Mpaka Rovers?')
  await see('They join your squad as a guest and can use the team chat.')
  await agree()
  await see('In the squad · 1')
  await see('NEEDS PLAYERS · FULL')
  await see('No pending requests.')
  expect(screen.queryByText('Close this post')).toBeNull()
})

test.each<[Role, string[]]>([
  [
    'returning',
    [
      '✅ You’re in!',
      'You’re in Mpaka Rovers’ squad as a guest. This week.',
      '💳 Bring KES 200 — paid at the pitch.',
    ],
  ],
  ['latecomer', ['Not this time', 'There are other games looking for players.']],
  ['keeper', ['This post is full.']],
])('once the last place is taken, %s reads what that means for them', async (role, texts) => {
  const { sandbox, id, address } = await openRequests()
  const victor = sandbox.appOf('captain')
  const { applications = [] } = await victor<PickupPost>('GET', address)
  await victor('POST', `/pickup/${id}/applications/${applications[0]?.id}/accept`)
  await open(address, role, sandbox)
  for (const text of texts) await see(text)
})

test('whoever has paid for their place isn’t asked to any more', async () => {
  const sandbox = openSandbox()
  const booked = { ...time('18:00', '19:00', { daysLater: 2 }), team_id: ROVERS }
  const { id: booking_id } = await sandbox.book('captain', booked)
  const { id } = await openRequests({ booking_id }, sandbox)
  const victor = sandbox.appOf('captain')
  const { applications = [] } = await victor<PickupPost>('GET', `/pickup/${id}`)
  await victor('POST', `/pickup/${id}/applications/${applications[0]?.id}/accept`)
  await open(`/pickup/${id}`, 'returning', sandbox)
  await see(/^💳 Check your phone for the M-Pesa prompt: KES 200/)
  screen.unmount()

  const prompt = sandbox.world.prompts.at(-1)
  if (prompt) prompt.at = 0
  sandbox.tick()
  await open(`/pickup/${id}`, 'returning', sandbox)
  await see('💳 You’ve paid KES 200 to Victor Barasa.')
})

test('a game that was called off takes nobody in any more', async () => {
  const sandbox = openSandbox()
  const booked = { ...time('18:00', '19:00', { daysLater: 2 }), team_id: ROVERS }
  const { id: booking_id } = await sandbox.book('captain', booked)
  const { address } = await openRequests({ booking_id }, sandbox)
  const victor = sandbox.appOf('captain')
  const { applications = [] } = await victor<PickupPost>('GET', address)
  await victor('POST', `${address}/applications/${applications[0]?.id}/accept`)
  await victor('POST', `/bookings/${booking_id}/cancel`)
  sandbox.tick()
  await open(address, 'returning', sandbox)
  await see('Game called off')
  // They hadn't paid yet.
  await see('The pitch was cancelled, and the game with it.')
  expect(screen.queryByText(/You’re in/)).toBeNull()
  expect(screen.queryByText(/📍 (Directions|Pitch)/)).toBeNull()

  act(() => router.push('/pickup'))
  tab(/Mine/)
  await see(/GAME NEEDS PLAYERS · CALLED OFF/)
  expect(screen.queryByText(/You’re in/)).toBeNull()
})

test('a request goes out once, and can be taken back', async () => {
  const { sandbox } = await open(`/pickup/${pickupId('Two short for the return leg')}`, 'returning')
  await see(/If accepted, the fee is KES 250 by M-Pesa\.$/)
  write('Message to the captain (optional)', 'Winger, on time')
  loseAnswers(/apply$/)
  await press('🙋 Ask to join')
  useSandbox(sandbox)
  await see('⏳ Waiting for the captain')
  expect(screen.queryByText(/No connection/)).toBeNull()
  await press('Withdraw')
  await see('Request withdrawn')
  await press('Browse games')
  await see('Or join a team')
})

/** Grace looks for a team. */
async function openWish() {
  const sandbox = openSandbox()
  const wish = { type: 'player_seeking_team', sport: 'football', when_needed: 'flexible' }
  const grace = sandbox.appOf('returning')
  const { id } = await grace<PickupPost>('POST', '/pickup', { ...wish, positions: [] })
  return { sandbox, grace, address: `/pickup/${id}` }
}

test('a captain invites a player', async () => {
  const { sandbox, address } = await openWish()
  await open(address, 'captain', sandbox)
  await press('Invite to Mpaka Rovers')
  await see('⏳ Waiting for the player')
})

test('a captain whose invitation was accepted reads who has joined', async () => {
  const { sandbox, grace, address } = await openWish()
  await sandbox.appOf('captain')('POST', `${address}/apply`, { team_id: ROVERS })
  const { applications = [] } = await grace<PickupPost>('GET', address)
  await grace('POST', `${address}/applications/${applications[0]?.id}/accept`)
  await open(address, 'captain', sandbox)
  await see('✅ Grace Moraa is in!')
  await see('Grace Moraa has joined Mpaka Rovers’ squad as a guest.')
})

test('only captains invite a player', async () => {
  const { sandbox, address } = await openWish()
  await open(address, 'keeper', sandbox)
  await see('Only a captain or vice-captain of a football team can invite this player.')
})

test('a player picks a team that wants them', async () => {
  const { sandbox, address } = await openWish()
  await sandbox.appOf('captain')('POST', `${address}/apply`, { team_id: ROVERS })
  await open(address, 'returning', sandbox)
  await see('Teams that want you · 1')
  await press('Accept')
  await see('Play for Mpaka Rovers?')
  await agree()
  await button('Open Mpaka Rovers')
})

test('the hub counts what waits', async () => {
  const { sandbox } = await openRequests()
  await open('/pickup?tab=mine', 'captain', sandbox)
  await see('2 new')
  expect(screen.getByRole('tab', { name: /^Mine\s+2/ })).toBeSelected()
  tab(/^Games/)
  await see('Kilimani Casuals')
})

test('a free agent is asked into a team that plays their sport', async () => {
  const { sandbox } = await open('/pickup?tab=players', 'captain')
  await press('Invite Eve N.')
  await see('Only a captain or vice-captain of a basketball/netball team can invite players.')
  await press('OK')
  await press('Invite Felix O.')
  await see(/^Felix O\. gets a notification and an SMS to join Mpaka Rovers\.$/)
  await press('OK')
  await press('Invite Felix O.')
  await see('That person is already in the team (or invited).')
  await press('OK')
  expect(sandbox.world.sent.filter(({ kind }) => kind === 'sms')).toHaveLength(1)
})

test('a free agent who has declined is asked again, also after a lost answer', async () => {
  const { sandbox } = await open('/pickup?tab=players', 'captain')
  loseAnswers(/invite$/)
  await press('Invite Felix O.')
  await see(/No connection/)
  await press('OK')
  useSandbox(sandbox)
  const felix = appWith(sandbox, sandbox.world.people.get(regularId('felix'))!)
  const invites = async () => (await felix<MyTeams>('GET', '/teams')).invites
  const [first] = await invites()
  await felix('POST', `/teams/invites/${first?.memberId}/decline`)
  await press('Invite Felix O.')
  await see(/^Felix O\. gets a notification/)
  await press('OK')
  expect(await invites()).toHaveLength(1)
})

test('players and booked games that couldn’t be loaded aren’t told as none', async () => {
  await open('/teams', 'captain')
  loseAnswers(/free-agents$|bookings/)
  act(() => router.push('/pickup?tab=players'))
  await see('Chege Karanja')
  await see('Try again')
  await press('⚽ Need players')
  await see('How many players?')
  await see('Try again')
  expect(screen.queryByText(/^No pitch booked yet/)).toBeNull()
})

test('somebody finds a team, asks to join, and takes it back', async () => {
  const { sandbox } = await open('/pickup', 'returning')
  await see('Or join a team')
  write('Search teams', '@mpaka')
  await pass(1000)
  await see(/capt\. Victor Barasa$/)
  await press('🙋 Ask to join')
  await see(/^Mpaka Rovers’ captain gets a notification/)
  await press('OK')
  await see('⏳ REQUESTED — waiting for the captain')
  const requests = async () =>
    (await sandbox.appOf('returning')<MyTeams>('GET', '/teams')).requests.length
  expect(await requests()).toBe(1)
  await press('Cancel')
  await button('🙋 Ask to join')
  expect(await requests()).toBe(0)
})

test('a player’s card keeps what it says of them, and nothing is saved over what can’t be read', async () => {
  const { sandbox } = await open('/free-agent', 'returning')
  await press('⚽ Football')
  await press('🏑 Hockey')
  await press('Goalkeeper')
  await press('Forward')
  await press('🏑 Hockey')
  await press('Hidden')
  write('Areas you play in', ' Ngong Road, , Karen,Langata, Kilimani, Lavington, Westlands')
  write('When you’re free', '   ')
  await press('Save profile')
  await see('Community')
  expect(await sandbox.appOf('returning')('GET', '/free-agent')).toEqual({
    discoverable: false,
    sports: ['football'],
    positions: ['Goalkeeper'],
    areas: ['Ngong Road', 'Karen', 'Langata', 'Kilimani', 'Lavington'],
    skillLevel: null,
    availability: null,
    bio: null,
  })
})

test('a player who has hidden opens their card as hidden, though it couldn’t be read after saving', async () => {
  const { sandbox } = await open('/free-agent', 'returning')
  await press('Hidden')
  loseAnswers(/free-agent$/, 'GET')
  await press('Save profile')
  await see('Community')
  await act(async () => router.push('/free-agent'))
  await see(/No connection/)
  expect(screen.queryByText('Save profile')).toBeNull()
  useSandbox(sandbox)
  await press('Try again')
  await screen.findByRole('button', { name: 'Hidden', selected: true })
})

test.each([
  ['/free-agent', 'Save profile'],
  ['/pickup', /^No (games|teams)/],
] as const)('without a connection, %s says so and nothing else', async (address, untrue) => {
  await open('/teams', 'returning')
  loseConnection()
  await act(async () => router.push(address))
  await pass(30_000)
  expect(screen.getAllByText(/No connection/)).not.toHaveLength(0)
  expect(screen.queryByText(untrue)).toBeNull()
})
