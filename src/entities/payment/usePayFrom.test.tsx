import { Text } from 'react-native'

import { storage } from '@/core/device/storage'
import { useSavedCache } from '@/core/start/useSavedCache'
import type { Role } from '@sandbox/people/seed'
import { fireEvent, openApp, screen, waitFor } from '@test/openApp'
import { pass } from '@test/person'

import { usePayFrom } from './usePayFrom'

const KEY = 'zuvo.pay.otherNumber'

/** The picker, and below it what a paying screen gets from it, once the app knows who this is. */
const PayScreen = () => (useSavedCache() ? <Picker /> : null)

function Picker() {
  const { picker, ...given } = usePayFrom()
  return (
    <>
      {picker}
      <Text testID="given">{JSON.stringify(given)}</Text>
    </>
  )
}

const payFrom = (): Omit<ReturnType<typeof usePayFrom>, 'picker'> =>
  JSON.parse(screen.getByTestId('given').props.children)

const openAs = async (as: Role) => {
  await openApp('/pay', { routes: { pay: PayScreen }, as })
  await screen.findByText(/Pesa prompt goes to/)
}
const open = async (stored?: string) => {
  if (stored) await storage.set(KEY, stored)
  else await storage.remove(KEY)
  await openAs('renter')
}
const field = () => screen.findByLabelText('Pay from this M-Pesa number')

test('another phone pays once its number is whole, and is remembered until it is taken back', async () => {
  await open()
  const own = payFrom().to
  expect(payFrom()).toMatchObject({ body: {}, valid: true })

  fireEvent.press(screen.getByRole('button', { name: 'Change' }))
  expect(payFrom()).toMatchObject({ body: {}, valid: false, to: own })

  fireEvent.changeText(await field(), '0612 345 678')
  expect(screen.getByText(/Enter a Kenyan mobile number/)).toBeTruthy()
  fireEvent.changeText(await field(), '0722 000 111')
  expect(payFrom()).toMatchObject({ body: { phone: '+254722000111' }, valid: true })
  expect(payFrom().to).toMatch(/^\+254.*111$/)
  expect(await storage.get(KEY)).toBe('+254722000111')

  fireEvent.press(screen.getByRole('button', { name: 'Use my number' }))
  expect(payFrom()).toMatchObject({ body: {}, valid: true, to: own })
  expect(await storage.get(KEY)).toBeNull()
})

test('the next payment starts with the remembered phone', async () => {
  await open('+254722000111')
  await waitFor(() => expect(payFrom().body).toEqual({ phone: '+254722000111' }))
})

test('the next person on the same phone pays from their own', async () => {
  await open('+254722000111')
  await waitFor(() => expect(payFrom().body).toEqual({ phone: '+254722000111' }))
  screen.unmount()
  await openAs('keeper')
  await pass(1_000)
  expect(payFrom()).toMatchObject({ body: {}, to: expect.stringMatching(/003$/) })
})

test('rubbish in storage doesn’t keep anybody from paying', async () => {
  await open('{"a":')
  await waitFor(() => expect(payFrom()).toMatchObject({ body: {}, valid: true }))
  expect(screen.queryByLabelText('Pay from this M-Pesa number')).toBeNull()
})
