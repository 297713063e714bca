import { fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'

import { AmountField } from './AmountField'

const COMPLAINT = /Enter a whole number of shillings\.$/

function Form() {
  const [price, setPrice] = useState('')
  return <AmountField label="Price" value={price} onChangeText={setPrice} />
}

test('complains of what is no amount, but not while one is being typed', () => {
  render(<Form />)
  const field = screen.getByLabelText('Price')
  fireEvent(field, 'focus')
  for (const text of ['1', '1,', '1,5', '1,500', '1,500.', '1,500.0']) {
    fireEvent.changeText(field, text)
    expect(screen.queryByText(COMPLAINT)).toBeNull()
  }
  fireEvent.changeText(field, '1,500.5')
  expect(screen.getByText(COMPLAINT)).toBeOnTheScreen()

  fireEvent.changeText(field, '12,50')
  expect(screen.queryByText(COMPLAINT)).toBeNull()
  fireEvent(field, 'blur')
  expect(screen.getByText(COMPLAINT)).toBeOnTheScreen()
})
