import { fireEvent, render, screen } from '@testing-library/react-native'

import type { MatchPlayer } from '@/core/api/records/match'

import { PlayerPicker } from './PlayerPicker'

const playerCalled = (name: string, nth: number): MatchPlayer => ({
  memberId: name,
  name,
  handle: nth < 4 ? `${name.split(' ')[0]?.toLowerCase()}_ke` : null,
  role: nth === 0 ? 'captain' : 'player',
  jerseyNumber: nth === 6 ? null : nth + 5,
  checkedIn: false,
  injured: false,
})
const SQUAD = [
  'Victor Barasa',
  'Juma Hamisi',
  'Linet Nekesa',
  'Asha Wanjiru',
  'Ali Noor',
  'Tim Hall',
]

const found = () => screen.queryAllByRole('radio').map(({ props }) => props.accessibilityLabel)

test('a long squad can be searched by name, handle or shirt number', () => {
  const onSelect = jest.fn()
  const squad = SQUAD.map(playerCalled)
  const list = (players: MatchPlayer[]) => (
    <PlayerPicker title="Who?" players={players} selected={null} onSelect={onSelect} />
  )
  const { rerender } = render(list(squad))
  expect(screen.queryByLabelText('Search Who?')).toBeNull()
  rerender(list([...squad, playerCalled('Omar Ali', 6)]))
  const search = screen.getByLabelText('Search Who?')
  for (const [typed, names] of [
    ['ha', ['Juma Hamisi', 'Tim Hall']],
    [' @JU', ['Juma Hamisi']],
    ['1', []],
    ['10', ['Tim Hall']],
    ['ali', ['Ali Noor', 'Omar Ali']],
  ] as const) {
    fireEvent.changeText(search, typed)
    expect(found().map((label) => label.split(',')[0])).toEqual(names)
  }
  fireEvent.changeText(search, ' zed ')
  expect(screen.getByText('No player matches “zed”.')).toBeOnTheScreen()
})
