import { refresh } from '@/core/cache/refresh'
import { eatSlot, formatDate } from '@/core/format/dates'
import { kes } from '@/rules'
import { allLeagues, leagueWith } from '@sandbox/leagues/leagues'
import { playOut } from '@sandbox/leagues/play'
import { fixturesOf } from '@sandbox/leagues/season'
import { leagueIn, type TeamKey } from '@sandbox/leagues/testLeague'
import { answerPrompt } from '@sandbox/payments/payers'
import type { Role } from '@sandbox/people/seed'
import type { PromptAnswer } from '@sandbox/world'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { NewLeague } from './create/NewLeague'
import { Leagues } from './list/Leagues'
import { LeagueScreen } from './page/LeagueScreen'

const routes = {
  'leagues/index': Leagues,
  'league/new': NewLeague,
  'league/[id]': LeagueScreen,
  'team/new': standIn('New team'),
  'match/[id]': standIn('Match day'),
}

/** A league with an entry fee, some teams in it, and one person who looks at it. */
async function open(
  as: Role,
  { joined = [], paid = [] }: Partial<Record<'joined' | 'paid', TeamKey[]>>,
) {
  const sandbox = createSandbox()
  const { world } = sandbox
  const league = await leagueIn(sandbox, { entry_fee_cents: kes(1500), prize_split: 'top2' })
  await league.join(...joined)
  await league.pay(...paid)
  const answer = (how: PromptAnswer) => answerPrompt(world, world.prompts.at(-1)!, how)
  const { queryClient } = await openApp(`/league/${league.id}`, { routes, sandbox, as })
  await see(/Nairobi 5s$/)
  /** What others have done reaches the open page. */
  const hear = () => act(() => refresh(queryClient, 'league', league.id))
  return { ...league, world, answer, hear }
}

test('a league is opened once, though the first answer got lost', async () => {
  const { sandbox } = await openApp('/league/new', { routes, as: 'owner' })
  const before = allLeagues(sandbox.world).length
  await see('Give the league a name.')
  fireEvent.changeText(screen.getByLabelText('League name'), 'Nairobi 5s')
  await see(/\/l\/nairobi_5s$/)
  fireEvent.changeText(screen.getByLabelText('Entry fee per team (KES, optional)'), '1,500')
  await press('4')
  await see('If full: 1st KES 3,780 · 2nd KES 1,620')
  // One last day, here and on its page.
  const [last, first] = [formatDate(eatSlot(5, 12)), formatDate(eatSlot(7, 12))]
  await see(`Registration closes ${last}, at midnight`)
  loseAnswers(/\/leagues/)
  await press('Create league')
  await see(/⚠️/)
  useSandbox(sandbox)
  await press('Create league')
  await see(`0/4 teams · register by ${last} · starts ${first}`)
  expect(allLeagues(sandbox.world)).toHaveLength(before + 1)
})

test('a captain asks for a place, and pays for it after a wrong PIN', async () => {
  const { see: seeAs, run, answer, hear } = await open('captain', {})
  fireEvent.changeText(
    screen.getByLabelText('Message to the organiser (optional)'),
    'We train Tuesdays',
  )
  await press('Ask to join with Mpaka Rovers')
  await see('⏳ Waiting for the organiser — you’ll be notified.')
  const [request] = (await seeAs()).requests
  expect(request?.message).toBe('We train Tuesdays')
  await run(`requests/${request?.rowId}/approve`)

  await hear()
  await press('Pay KES 1,500 entry fee')
  await see('Check your phone — enter your M-Pesa PIN.')
  answer('wrong_pin')
  await pass(3000)
  await see('⚠️ Wrong M-Pesa PIN — try again.')
  await press('Pay KES 1,500 entry fee')
  answer('paid')
  await pass(3000)
  await see('IN ✓')
  await see('Prize pot KES 1,500')
  expect(screen.queryByRole('button', { name: /^Pay/ })).toBeNull()

  await press('Withdraw from league')
  await press('Keep')
  await pass(1000)
  await see('IN ✓')
  await press('Withdraw from league')
  await see(/The entry fee goes back to the ZUVO wallet of whoever paid it\.$/)
  await press('Withdraw')
  await button('Ask to join with Mpaka Rovers')
  expect(screen.getByLabelText('Message to the organiser (optional)')).toHaveProp('value', '')
})

test('whoever has no team for a league can found one, and players leave the rest to their captain', async () => {
  await open('owner', {})
  await press('Create a 5-a-side team')
  await see('New team')
  screen.unmount()

  await open('striker', { joined: ['rovers'] })
  await see('Your captain or vice-captain pays the KES 1,500 entry fee to confirm your place.')
  expect(screen.queryByRole('button', { name: /Pay|Withdraw/ })).toBeNull()
})

test('an organiser sees who has paid, and starts without the one that hasn’t', async () => {
  const { send, run, pay, hear } = await open('owner', {
    joined: ['rovers', 'eagles', 'wolves'],
    paid: ['rovers', 'eagles'],
  })
  await see('Needs at least 3 paid teams to start.')
  expect(screen.getAllByText('PAID')).toHaveLength(2)
  await send('owls', 'register')
  await hear()
  await press('Approve owls')
  await see('The league is full (4). Remove a team to approve another.')
  await pay('owls')
  await hear()
  await press('Start season & generate fixtures')
  await see(
    'Registration closes and 3 teams get a full round-robin. 1 unpaid team is left out. Requests and invites still waiting are closed.',
  )
  await press('Start')
  await see('Season in progress')
  await press('Fixtures')
  await see('Round 3')
  await expect(run('cancel')).rejects.toThrow('LEAGUE_STARTED')
})

test('a team is invited once, also when the answer gets lost', async () => {
  await open('owner', {})
  fireEvent.changeText(screen.getByLabelText(/^Team name or @handle/), '@Mpaka_Rovers')
  loseAnswers(/invites$/)
  await press('Send invite')
  await see('INVITED')
  expect(screen.queryByText(/No connection/)).toBeNull()
  expect(await button('Send invite')).toBeDisabled()
})

test('a player follows the season, and opens only the matches of their own team', async () => {
  const teams: TeamKey[] = ['rovers', 'eagles', 'wolves']
  const { id, run, world, hear } = await open('rival', { joined: teams, paid: teams })
  await run('start')
  await hear()
  await press('Fixtures')
  expect(screen.getAllByText(/^UPCOMING/)).toHaveLength(3)
  expect(screen.getAllByRole('button', { name: /^UPCOMING/ })).toHaveLength(2)

  for (const match of fixturesOf(world, leagueWith(world, id))) {
    playOut(world, match, match.scheduledAt)
  }
  await hear()
  await see(/^.+ won KES 2,835$/)
  await see('Paid to each captain’s ZUVO wallet.')
  await press('Table')
  expect(screen.getAllByLabelText(/^\d\. .+: \d points?, 2 played$/)).toHaveLength(3)
  await press('Fixtures')
  fireEvent.press(screen.getAllByRole('button', { name: /^RESULT CONFIRMED/ })[0]!)
  await see('Match day')
})
