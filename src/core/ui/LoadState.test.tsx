import { fireEvent, render, screen } from '@testing-library/react-native'
import { Text } from 'react-native'

import { LoadState } from './LoadState'

const failure = new Error('socket hang up')

test.each([
  { has: 'a failure and nothing cached', data: undefined, error: failure, shows: 'failure' },
  { has: 'a failure and content from before', data: ['Pitch'], error: failure, shows: 'content' },
  { has: 'a failure after an empty reply', data: [], error: failure, shows: 'failure' },
  { has: 'an empty reply', data: [], error: null, shows: 'empty' },
  { has: 'no reply yet', data: undefined, error: null, shows: 'spinner' },
])('with $has it shows the $shows', ({ data, error, shows }) => {
  const refetch = jest.fn()
  render(
    <LoadState<string[]> query={{ data, error, refetch }} empty={<Text>Nothing nearby</Text>}>
      {(places) => <Text>{places.join()}</Text>}
    </LoadState>,
  )
  const retry = screen.queryByRole('button', { name: 'Try again' })
  expect({
    content: screen.queryByText('Pitch') !== null,
    empty: screen.queryByText('Nothing nearby') !== null,
    failure: retry !== null,
    spinner: screen.queryByLabelText('Loading') !== null,
  }).toEqual({ content: false, empty: false, failure: false, spinner: false, [shows]: true })

  if (retry) {
    fireEvent.press(retry)
    expect(refetch).toHaveBeenCalledTimes(1)
  }
})
