import { personId, type Role } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import { nameOf, teamWith } from '@sandbox/teams/teams'
import { act, createSandbox, fireEvent, loseAnswers, openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { MemberScreen } from './MemberScreen'

const ROVERS = teamId('rovers')
const routes = { 'team/member': MemberScreen, teams: standIn('The community') }

const type = async (label: string, text: string) => {
  const field = await screen.findByLabelText(label)
  await act(async () => fireEvent.changeText(field, text))
}

/** Somebody of Mpaka Rovers opens the place of another one, or their own. */
async function opened(as: Role, name: string) {
  const sandbox = createSandbox()
  const team = teamWith(sandbox.world, ROVERS)!
  const place = team.members.find((one) => nameOf(sandbox.world, one) === name)!
  const address = `/team/member?teamId=${ROVERS}&memberId=${place.id}`
  await openApp(address, { routes, as, sandbox })
  const roleOf = (role: Role) =>
    team.members.find((member) => member.personId === personId(role))?.role
  return { team, place, roleOf }
}

test('players set their own shirt and position, and nothing else', async () => {
  const { place } = await opened('striker', 'Juma Hamisi')
  await see('Juma Hamisi (you)')
  expect(screen.queryByRole('button', { name: /Make captain|Remove/ })).toBeNull()
  await type('Jersey number', '1x')
  await see(/0–99/)
  expect(await button('Save')).toBeDisabled()

  await type('Jersey number', '1')
  await press('Save')
  await see(/already has that number/)
  await type('Jersey number', '07')
  await press('Save')
  await see(/already has that number/)
  await type('Jersey number', '0')
  await press('Striker')
  await type('Or type a position', ' Left back ')
  await press('Save')
  await see('The community')
  expect(place).toMatchObject({ jerseyNumber: 0, position: 'Left back' })
})

test('the captain hands over, once it is sure, also when the answer gets lost', async () => {
  const { roleOf } = await opened('captain', 'Linet Nekesa')
  await press('Vice-captain')
  await screen.findByRole('button', { name: 'Vice-captain', selected: true })
  await press('Make captain')
  await see('Make Linet Nekesa captain?')
  await press('Cancel')
  expect(roleOf('keeper')).toBe('vice_captain')
  loseAnswers(/members/, 'PATCH')
  await press('Make captain')
  await press('Hand over')
  await see('The community')
  expect([roleOf('keeper'), roleOf('captain')]).toEqual(['captain', 'vice_captain'])
})

test('somebody without an account can’t be captain, but can be taken out', async () => {
  const { team, place } = await opened('captain', 'Baraka Odhiambo')
  await see(/once they have a ZUVO account/)
  expect(await button('Make captain')).toBeDisabled()
  loseAnswers(/members/, 'DELETE')
  await press('Remove from squad')
  await press('Remove')
  await see('The community')
  expect(team.members).not.toContain(place)
})

test('an invitation can only be taken back', async () => {
  const { team, place } = await opened('captain', 'Daniel Kimani')
  await see('Player · invite pending')
  expect(screen.queryByLabelText('Jersey number')).toBeNull()
  await press('Cancel invite')
  await press('Keep')
  expect(team.members).toContain(place)
})
