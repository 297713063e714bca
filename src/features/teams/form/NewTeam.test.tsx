import { forgetForm } from '@/core/forms/keptForms'
import { allTeams } from '@sandbox/teams/teams'
import { fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { NewTeam } from './NewTeam'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const routes = { 'team/new': NewTeam, 'team/[id]': standIn('Its page') }

const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

const isOn = (name: string) =>
  expect(screen.getByRole('button', { name, selected: true })).toBeOnTheScreen()

const opened = async (address = '/team/new') => {
  await forgetForm('team football 5-a-side')
  const app = await openApp(address, { routes, as: 'renter' })
  const before = allTeams(app.sandbox.world).length
  const founded = () => allTeams(app.sandbox.world).slice(before)
  await screen.findByLabelText('Team name')
  return { ...app, founded }
}

test('a team gets the handle of its name, and opens once it is founded', async () => {
  const { founded } = await opened()
  expect(await button('Create team')).toBeDisabled()
  await type('Team name', '12 ')
  expect(screen.getByLabelText('Handle')).toHaveProp('value', '')
  await see('Give it a handle, too.')
  await type('Team name', '12 Stars FC!')
  await see(/\/t\/stars_fc$/)
  await see(/\/t\/stars_fc ✓ available$/)
  await press('🏀 Basketball')
  isOn('3x3')
  await press('Semi-open')
  await see('Anyone can find your team; only members see the squad.')
  await press('Create team')
  await see('Its page')
  expect(founded()).toMatchObject([
    {
      name: '12 Stars FC!',
      handle: 'stars_fc',
      sport: 'basketball',
      format: '3x3',
      homeArea: null,
      visibility: 'semi_open',
    },
  ])
})

test('a handle that is typed stays, and has to be free', async () => {
  const { founded } = await opened()
  await type('Team name', 'Red Lions')
  await type('Handle', 'r')
  await see(/3–30 letters, numbers or _/)
  await type('Handle', '@Mpaka_Rovers')
  expect(screen.queryByText(/That handle is taken/)).toBeNull()
  await see(/That handle is taken/)
  expect(await button('Create team')).toBeDisabled()

  await type('Handle', '@Red_Lions')
  await type('Team name', 'Red Lions of Ruiru')
  await see(/\/t\/red_lions/)
  await press('Create team')
  await see('Its page')
  expect(founded()).toMatchObject([{ name: 'Red Lions of Ruiru', handle: 'red_lions' }])
})

test.each([
  ['sport=hockey&format=7-a-side', ['🏑 Hockey', '5-a-side']],
  ['sport=chess&format=7-a-side', ['⚽ Football', '7-a-side']],
])('for %s it starts with %p', async (wanted, choices) => {
  await opened(`/team/new?${wanted}`)
  choices.forEach(isOn)
})

test('after a lost answer the next press finds the team, and puts right what has changed', async () => {
  const { sandbox, founded } = await opened()
  await type('Team name', 'Red Lions')
  await see(/✓ available/)
  loseAnswers(/\/teams$/)
  await press('Create team')
  await see(/connection/)
  expect(founded()).toHaveLength(1)

  useSandbox(sandbox)
  // Their own first try mustn't stand in their way.
  await type('Home area (optional)', 'Ruiru')
  await pass(1000)
  expect(screen.queryByText(/That handle is taken/)).toBeNull()
  await press('Create team')
  await see('Its page')
  expect(founded()).toMatchObject([{ name: 'Red Lions', homeArea: 'Ruiru' }])
})
