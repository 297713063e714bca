import { eatSlot } from '@/core/format/dates'
import { teamId } from '@sandbox/teams/seed'
import { teamWith } from '@sandbox/teams/teams'
import { loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { NewPoll } from './NewPoll'

const ROVERS = teamId('rovers')
const routes = { 'team/poll-new': NewPoll, teams: standIn('Community') }

async function open() {
  const { sandbox } = await openApp(`/team/poll-new?teamId=${ROVERS}`, { routes, as: 'captain' })
  const team = teamWith(sandbox.world, ROVERS)!
  team.polls = []
  return { team, sandbox }
}

test('a squad is asked once, also when the answer gets lost', async () => {
  const { team, sandbox } = await open()
  expect(await button('Pick a time')).toBeDisabled()
  await press('18:00')
  loseAnswers(/polls$/)
  await press(/^Ask the squad · /)
  // What has become of it can’t be read either.
  await see(/No connection/)
  useSandbox(sandbox)
  await press(/^Ask the squad · /)
  await see('Community')
  expect(team.polls).toMatchObject([
    { title: 'Game tomorrow 18:00', eventAt: eatSlot(1, 18).getTime() },
  ])
})

test('another day asks for its hour anew', async () => {
  await open()
  await press('18:00')
  await press('Today')
  expect(await button('Pick a time')).toBeDisabled()
  expect(screen.queryByText(/^Ask the squad/)).toBeNull()
})
