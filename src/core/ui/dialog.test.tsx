import { act, fireEvent, render, screen } from '@testing-library/react-native'
import { Modal } from 'react-native'

import { Phone } from '@test/Phone'

import { ask, DialogHost, tell } from './dialog'
import { Pressable } from './Pressable'

const deletion = {
  title: 'Delete this photo?',
  buttons: [
    { key: 'keep', label: 'Keep', style: 'cancel' },
    { key: 'delete', label: 'Delete', style: 'destructive' },
  ],
} as const

const press = async (name: string) => {
  await act(async () => fireEvent.press(screen.getByRole('button', { name })))
}

test('questions wait for the host and for each other, and each gets its own answer', async () => {
  const first = ask(deletion)
  const second = tell('Saved')
  render(<DialogHost />, { wrapper: Phone })

  expect(screen.getByText('Delete this photo?')).toBeOnTheScreen()
  expect(screen.queryByText('Saved')).toBeNull()

  await press('Delete')
  await expect(first).resolves.toBe('delete')
  expect(screen.getByText('Saved')).toBeOnTheScreen()

  await press('OK')
  await expect(second).resolves.toBeUndefined()
  expect(screen.queryByRole('button')).toBeNull()
})

test.each([
  ['the back button', () => screen.UNSAFE_getByType(Modal).props.onRequestClose()],
  ['a tap beside it', () => fireEvent.press(screen.UNSAFE_getAllByType(Pressable)[0]!)],
])('%s puts a question away without an answer', async (_, leave) => {
  render(<DialogHost />, { wrapper: Phone })
  let answer: Promise<string | null> | undefined
  await act(async () => {
    answer = ask(deletion)
  })
  await act(async () => leave())
  await expect(answer).resolves.toBeNull()
  expect(screen.queryByText('Delete this photo?')).toBeNull()
})
