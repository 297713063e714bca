import { act, render, screen } from '@testing-library/react-native'
import { RefreshControl, Text } from 'react-native'

import { List } from './List'

const rows = [{ id: 'a', name: 'Kilimani pitch' }]

test('the spinner of a pull goes when the refresh has failed', async () => {
  let fail = () => {}
  const refresh = () => new Promise((_, reject) => (fail = () => reject(new Error('offline'))))
  render(
    <List
      data={rows}
      keyExtractor={(row) => row.id}
      renderItem={({ item }) => <Text>{item.name}</Text>}
      onRefresh={refresh}
    />,
  )
  expect(await screen.findByText('Kilimani pitch')).toBeOnTheScreen()

  const pull = () => screen.UNSAFE_getByType(RefreshControl).props
  await act(async () => void pull().onRefresh())
  expect(pull().refreshing).toBe(true)
  await act(async () => fail())
  expect(pull().refreshing).toBe(false)
})
