import { useState } from 'react'

import { fireEvent, loseConnection, openApp, screen, useSandbox } from '@test/openApp'
import { pass, press, see } from '@test/person'

import { HandleField, TeamHandleField } from './HandleField'

function Invite() {
  const [player, setPlayer] = useState('')
  const [opponent, setOpponent] = useState('')
  return (
    <>
      <HandleField allowPhone kind="user" label="Player" value={player} onChange={setPlayer} />
      <TeamHandleField
        label="Opponent"
        filter={{ format: '5-a-side' }}
        value={opponent}
        onChange={setOpponent}
      />
    </>
  )
}

async function open() {
  const { sandbox } = await openApp('/invite', { routes: { invite: Invite }, as: 'renter' })
  const [player, opponent] = [
    await screen.findByLabelText('Player'),
    screen.getByLabelText('Opponent'),
  ]
  return { sandbox, player, opponent }
}

test('somebody picked by name stays until their handle is changed', async () => {
  const { player } = await open()
  fireEvent.changeText(player, 'Otieno')
  await see('Searching…')
  await press('Brian Otieno, @otieno_pitches')
  expect(player).toHaveProp('value', 'otieno_pitches')
  fireEvent.changeText(player, '@Otieno_Pitches')
  await see('✓ Brian Otieno')
  fireEvent.changeText(player, '@Otieno_Pitche')
  await press('Brian Otieno, @otieno_pitches')
  await press('Clear person')
  expect(player).toHaveProp('value', '')
  expect(screen.queryByText('✓ Brian Otieno')).toBeNull()
})

test('a number is nobody’s name, and only a whole answer says that there is nobody', async () => {
  const { player, opponent, sandbox } = await open()
  for (const number of ['0712 345 678', '+254 712']) {
    fireEvent.changeText(player, number)
    expect(screen.queryByText('Searching…')).toBeNull()
  }
  fireEvent.changeText(player, '07a')
  await see('Nobody matches “07a”. Not on ZUVO yet? Use their phone number instead.')

  fireEvent.changeText(opponent, 'x')
  await pass(1000)
  expect(screen.queryByText(/public team/)).toBeNull()
  fireEvent.changeText(opponent, '@Xyz')
  await see(
    'No 5-a-side public team matches “xyz”. Private teams can’t be found — ask their captain for the exact handle.',
  )
  loseConnection()
  fireEvent.changeText(opponent, 'mpaka')
  await see(/Couldn’t load teams: No connection/)
  useSandbox(sandbox)
  await press('Try again')
  await press('Mpaka Rovers, @mpaka_rovers')
  await see('@mpaka_rovers · 5-a-side football')
})
