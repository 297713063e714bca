import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'
import { Text } from 'react-native'

import { SearchField } from './SearchField'
import { useRested } from './useRested'

function Search() {
  const [text, setText] = useState('')
  const query = useRested(text.trim())
  return (
    <>
      <SearchField value={text} onChangeText={setText} />
      <Text>Asked for “{query}”</Text>
    </>
  )
}

test('a search waits until typing rests, and is over at once when the field is emptied', () => {
  jest.useFakeTimers()
  render(<Search />)
  const type = (text: string) => fireEvent.changeText(screen.getByLabelText('Search'), text)
  const rest = (ms: number) => act(() => jest.advanceTimersByTime(ms))
  const asked = (text: string) => expect(screen.getByText(`Asked for “${text}”`)).toBeOnTheScreen()

  type('kas')
  rest(200)
  type('kasarani ')
  rest(200)
  asked('')
  rest(100)
  asked('kasarani')

  fireEvent.press(screen.getByRole('button', { name: 'Clear search' }))
  asked('')
  rest(0)
  // The old search doesn't come back with the first letter of a new one.
  type('y')
  asked('')
})
