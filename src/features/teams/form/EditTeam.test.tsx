import { teamId } from '@sandbox/teams/seed'
import { teamWith } from '@sandbox/teams/teams'
import { act, fireEvent, loseAnswers, openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { EditTeam } from './EditTeam'

const ROVERS = teamId('rovers')
const routes = { 'team/edit': EditTeam, teams: standIn('The community') }

const type = async (label: string, text: string) => {
  const field = await screen.findByLabelText(label)
  await act(async () => fireEvent.changeText(field, text))
}

async function opened() {
  const { sandbox } = await openApp(`/team/edit?teamId=${ROVERS}`, { routes, as: 'captain' })
  const team = teamWith(sandbox.world, ROVERS)!
  await screen.findByLabelText('Team name')
  return team
}

test('a new handle is asked about first, and results keep the sport', async () => {
  const team = await opened()
  await see('🔒 Your team has results, so its sport stays.')
  expect(await button('🏀 Basketball')).toBeDisabled()
  const save = await button('Save changes')
  expect(save).toBeDisabled()
  await type('Handle', 'Mpaka_Rovers')
  expect(save).toBeDisabled()

  await type('Handle', 'rovers_ke')
  await type('Home area (optional)', ' ')
  await press('Save changes')
  await see('Change @mpaka_rovers to @rovers_ke?')
  await press('Keep old handle')
  expect(team.handle).toBe('mpaka_rovers')
  await press('Save changes')
  await press('Change')
  await see('The community')
  expect(team).toMatchObject({ name: 'Mpaka Rovers', handle: 'rovers_ke', homeArea: null })
})

test('what got through without an answer is saved, and what another manager has changed stays', async () => {
  const team = await opened()
  team.homeArea = 'Kileleshwa'
  loseAnswers(/\/teams\//, 'PATCH')
  await type('Team name', 'Mpaka Road Rovers')
  await press('Save changes')
  await see('The community')
  expect(team).toMatchObject({ name: 'Mpaka Road Rovers', homeArea: 'Kileleshwa' })
})
