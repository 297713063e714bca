import { FlashList } from '@shopify/flash-list'
import { act, render, screen } from '@testing-library/react-native'
import { RefreshControl, Text } from 'react-native'

import { List } from './List'
import { PagedList } from './PagedList'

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

test('whoever comes to the end while a list is loaded again gets its next page after that', async () => {
  const fetchNextPage = jest.fn()
  const draw = (now: { isFetching: boolean }) => (
    <PagedList
      pages={[
        {
          data: {},
          error: null,
          refetch: async () => {},
          fetchNextPage,
          ...now,
          hasNextPage: true,
          isFetchingNextPage: false,
          isFetchNextPageError: false,
        },
      ]}
      data={rows}
      keyExtractor={(row) => row.id}
      renderItem={({ item }) => <Text>{item.name}</Text>}
      onRefresh={async () => {}}
      empty={<Text>Nothing</Text>}
    />
  )
  render(draw({ isFetching: true }))
  expect(await screen.findByText('Kilimani pitch')).toBeOnTheScreen()
  screen.UNSAFE_getByType(FlashList).props.onEndReached?.()
  expect(fetchNextPage).not.toHaveBeenCalled()
  screen.rerender(draw({ isFetching: false }))
  screen.rerender(draw({ isFetching: true }))
  screen.rerender(draw({ isFetching: false }))
  expect(fetchNextPage).toHaveBeenCalledTimes(1)
})
