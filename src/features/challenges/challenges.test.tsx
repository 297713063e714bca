import { router } from 'expo-router'

import type { Challenge, TeamChallenges } from '@/core/api/records/challenge'
import { refresh } from '@/core/cache/refresh'
import type { CostSplit } from '@/rules'
import { CHALLENGE, challengeWith } from '@sandbox/challenges/challenges'
import type { Role } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import { openSandbox, time, tuesdayAt } from '@sandbox/testClient'
import { act, cutDuring, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'
import { loseSent } from '@test/sandboxConnection'

import { ReviewBooking } from '../checkout/hourly/ReviewBooking'
import { NewChallenge } from './form/NewChallenge'
import { Challenges } from './lists/Challenges'
import { ChallengeScreen } from './page/ChallengeScreen'
import { ChallengePitches } from './pitches/ChallengePitches'

const routes = {
  challenges: Challenges,
  'challenge/new': NewChallenge,
  'challenge/pitches': ChallengePitches,
  'challenge/[id]': ChallengeScreen,
  'book/[listingId]': standIn('Review'),
  'booking/[id]': standIn('Booking'),
  'team/new': standIn('New team'),
  teams: standIn('Community'),
}
const ROVERS = teamId('rovers')

beforeEach(() => jest.useFakeTimers({ now: tuesdayAt('10:00') }))

/** On a Tuesday at ten. */
async function open(address: string, as: Role = 'captain', sandbox = openSandbox()) {
  const { app, queryClient } = await openApp(address, { routes, sandbox, as })
  const lists = () =>
    sandbox.appOf('captain')<TeamChallenges>('GET', `/challenges?team_id=${ROVERS}`)
  /** What others have done reaches the open page. */
  const hear = (id: string) => act(() => refresh(queryClient, 'challenge', id))
  return { app, sandbox, lists, hear }
}

const pickHour = async (hour: string) => {
  await press(hour)
  await press(/^\+ Add time option/)
}

test('a captain challenges a team once, also when the first answer gets lost', async () => {
  const { app, sandbox, lists } = await open(`/challenge/new?teamId=${ROVERS}&type=direct`)
  expect(await button('Send challenge')).toBeDisabled()
  fireEvent.changeText(screen.getByLabelText('Opponent'), '@Parklands_Eagles')
  await see('Add at least one time option.')
  await pickHour('18:00')
  await pickHour('18:00')
  await see(/^Option 1: Wed, 13 Jan · 18:00 – 19:00$/)
  expect(screen.queryByText(/^Option 2/)).toBeNull()
  await press('At opponent’s pitch')

  loseAnswers(/challenges$/)
  await press('Send challenge')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Send challenge')
  await pass(1000)
  expect(app.getPathname()).toMatch(/^\/challenge\//)
  expect((await lists()).sent).toMatchObject([
    { challenged: { name: 'Parklands Eagles' }, locationPreference: 'challenged_home' },
  ])
})

test('a team that has declined meanwhile is challenged again after a lost answer', async () => {
  const { sandbox, lists } = await open(`/challenge/new?teamId=${ROVERS}&type=direct`)
  fireEvent.changeText(await screen.findByLabelText('Opponent'), '@parklands_eagles')
  await pickHour('18:00')
  cutDuring(/challenges$/)
  await press('Send challenge')
  await see(/No connection/)
  useSandbox(sandbox)
  const [{ id } = { id: '' }] = (await lists()).sent
  await sandbox.appOf('rival')('POST', `/challenges/${id}/decline`, {})
  await press('Send challenge')
  await see('PENDING')
  expect((await lists()).sent).toHaveLength(1)
})

test('an older open challenge isn’t taken for one that never arrived', async () => {
  const { sandbox, lists } = await open(`/challenge/new?teamId=${ROVERS}&type=open`)
  const [start, end] = ['18:00', '19:00'].map((clock) => new Date(tuesdayAt(clock, 1)))
  const older = { team_id: ROVERS, type: 'open', cost_split: 'fifty_fifty' }
  await sandbox.appOf('captain')('POST', '/challenges', { ...older, slots: [{ start, end }] })
  await pickHour('20:00')
  loseSent(/challenges$/)
  await press('Post open challenge')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Post open challenge')
  await see(/^⚠️ Your team already has an open challenge/)
  expect((await lists()).sent).toHaveLength(1)
})

test('times that come too soon can’t be chosen, nor more than three', async () => {
  await open(`/challenge/new?teamId=${ROVERS}&type=open`)
  await press('Today')
  expect(await button('12:00')).toBeDisabled()
  expect(await button('13:00')).toBeEnabled()
  for (const hour of ['15:00', '13:00', '21:00']) await pickHour(hour)
  await see('Option 1: Tue, 12 Jan · 13:00 – 14:00')
  await see('Up to 3 options. Remove one to change it.')
  fireEvent.press(screen.getAllByRole('button', { name: 'Remove time' })[0]!)
  expect(await button(/^\+ Add time option \(2\/3\)/)).toBeDisabled()
  await press('Post open challenge')
  await see('Interested teams (0)')
})

/** The one that Kilimani Casuals have sent. */
async function openAsked(costSplit: CostSplit = 'fifty_fifty') {
  const sandbox = openSandbox()
  const { received } = await sandbox.appOf('captain')<TeamChallenges>(
    'GET',
    `/challenges?team_id=${ROVERS}`,
  )
  const [{ id } = { id: '' }] = received
  Object.assign(challengeWith(sandbox.world, id)!, { costSplit })
  await open(`/challenge/${id}`, 'captain', sandbox)
  await see('PENDING · YOUR MOVE')
  const read = () => sandbox.appOf('captain')<Challenge>('GET', `/challenges/${id}`)
  return { sandbox, read }
}

test('a time is agreed once, and a lost answer is no failure when it has arrived', async () => {
  const { sandbox } = await openAsked()
  loseAnswers(/accept$/)
  // The second of two.
  await press('✓ Sat, 16 Jan · 20:00 – 21:00')
  await see('Accept this time?')
  const accepted = press('Accept')
  useSandbox(sandbox)
  await accepted
  await see('ON — BOOK A PITCH')
  expect(screen.queryByText(/No connection/)).toBeNull()
  await press('Find a pitch')
  await see('Free at Sat, 16 Jan · 20:00 – 21:00')
})

test('whoever is to pay for the pitch reads so before they accept', async () => {
  await openAsked('challenged_pays')
  await see(/ · You pay · /)
  await press('✓ Sat, 16 Jan · 20:00 – 21:00')
  await see('Sat, 16 Jan · 20:00 – 21:00. Your team pays for the pitch.')
  await press('Accept')
  await see('ON — BOOK A PITCH')
})

test('other times go to the others, and then it is their move', async () => {
  const { read } = await openAsked()
  await press('Suggest other times (3 left)')
  await see('Suggest different times · 3 counters left.')
  await press('At your pitch')
  expect(screen.queryByText('Pitch cost')).toBeNull()
  await pickHour('20:00')
  await press('Send counter-proposal')
  await see('Community')
  expect(await read()).toMatchObject({
    myTurn: false,
    countersLeft: 2,
    locationPreference: 'challenged_home',
  })
})

test('whoever declines can say why to their own', async () => {
  const { read } = await openAsked()
  await press('Decline')
  fireEvent.changeText(screen.getByLabelText('Reason (optional, private)'), '  ')
  await press('Decline challenge')
  await see('DECLINED')
  expect((await read()).declineReason).toBeNull()
})

test('no pitch is called taken that couldn’t be asked for', async () => {
  const { sandbox } = await open(`/challenge/${CHALLENGE}`)
  await see('ON — BOOK A PITCH')
  cutDuring(/pitches/)
  await press('Find a pitch')
  await see(/No connection/)
  expect(screen.queryByText('No free pitches')).toBeNull()
  useSandbox(sandbox)
  await press('Try again')
  await press(/Mpaka Road Five-a-side/)
  await see('Review')
})

test('a pitch that somebody else has just booked leads to the others, and isn’t among them', async () => {
  const sandbox = openSandbox()
  await openApp(`/challenge/${CHALLENGE}`, {
    routes: { ...routes, 'book/[listingId]': ReviewBooking },
    sandbox,
    as: 'captain',
  })
  await press('Find a pitch')
  await press(/Mpaka Road Five-a-side/)
  await sandbox.book('renter', time('18:00', '19:00', { daysLater: 2 }))
  await press(/^Confirm & pay KES/)
  await see(/Someone has just booked that time/)
  expect(await button('Find another pitch')).toBeEnabled()
  act(() => router.back())
  await see(/^Free at/)
  await pass(1000)
  expect(screen.queryByText('Mpaka Road Five-a-side')).toBeNull()
})

test('nobody looks for a pitch any more once there is one', async () => {
  const { sandbox, app, hear } = await open(`/challenge/${CHALLENGE}`, 'rival')
  await press('Find a pitch')
  await see(/^Free at/)
  const pitch = time('18:00', '19:00', { daysLater: 2 })
  await sandbox.book('captain', { ...pitch, team_id: ROVERS, challenge_id: CHALLENGE })
  await hear(CHALLENGE)
  await see('Pitch booked ✓')
  expect(app.getPathname()).toBe(`/challenge/${CHALLENGE}`)
})

test('who has booked is sent to their pitch first, and the others learn of their money', async () => {
  const sandbox = openSandbox()
  const pitch = time('18:00', '19:00', { daysLater: 2 })
  await sandbox.book('captain', { ...pitch, team_id: ROVERS, challenge_id: CHALLENGE })
  await open(`/challenge/${CHALLENGE}`, 'captain', sandbox)
  await see('Pitch booked ✓')
  await press('Cancel challenge')
  await see('Cancel your pitch first')
  fireEvent.press(screen.getAllByRole('button', { name: 'See your booking' }).at(-1)!)
  await see('Booking')
  screen.unmount()

  await open(`/challenge/${CHALLENGE}`, 'rival', sandbox)
  await press('Cancel challenge')
  await see(/comes back only if Mpaka Rovers cancel that as well/)
  fireEvent.press(screen.getAllByRole('button', { name: 'Cancel challenge' }).at(-1)!)
  await see('CANCELLED')
})

test('players see what their team plays, and captains what they can do about it', async () => {
  await open(`/challenges?teamId=${ROVERS}`, 'striker')
  await see('Your move (1)')
  await see('Upcoming (2)')
  expect(screen.queryByText('⚔️ Challenge a team')).toBeNull()
  await press('Open challenges')
  await see('✓ You’re interested')
  await press('5-a-side')
  expect(screen.queryByText('+ Post your own open challenge')).toBeNull()
  await press(/Parklands Eagles/)
  await see(/^Open · expires/)
  expect(screen.queryByText('Want this game?')).toBeNull()
})

test('a captain offers their team, and whoever has none is led to one', async () => {
  const { sandbox } = await open(`/challenges?teamId=${ROVERS}`)
  await press('Open challenges')
  cutDuring(/\/teams$/)
  await press(/Parklands Eagles/)
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Try again')
  await press('I’m in with Mpaka Rovers')
  await see('✓ Mpaka Rovers is interested')
  screen.unmount()

  await open('/challenges', 'owner')
  await press('Start a team')
  await see('New team')
})

test('open challenges wait for nothing that can’t be loaded', async () => {
  await open('/challenges')
  loseAnswers(new RegExp(`teams/${ROVERS}$`))
  await press('Mpaka Rovers')
  await press('Open challenges')
  await see('Try again')
})
