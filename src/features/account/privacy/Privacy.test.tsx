import { personId } from '@sandbox/people/seed'
import { createSandbox, fireEvent, loseConnection, openApp, screen, waitFor } from '@test/openApp'
import { press, see } from '@test/person'

import { Privacy } from './Privacy'

const toggle = (label: string) => screen.findByLabelText(label)
const turn = async (label: string, on: boolean) => fireEvent(await toggle(label), 'valueChange', on)

test('switches stand as the server has them, also after a failure', async () => {
  const sandbox = createSandbox()
  await openApp('/privacy', { routes: { privacy: Privacy }, sandbox, as: 'renter' })
  const { record } = sandbox.world.people.get(personId('renter'))!
  const mails = 'Booking and payment updates'
  expect(await toggle(mails)).toHaveProp('on', true)
  expect(screen.queryByText(/^Owner reports/)).toBeNull()
  await turn(mails, false)
  await waitFor(async () => expect(await toggle('Offers and news')).toHaveProp('enabled', true))
  expect(await toggle(mails)).toHaveProp('on', false)
  expect(record.email_prefs).toEqual({ activity: false })

  loseConnection()
  await turn('Offers and news', true)
  await see(/No connection/)
  expect(await toggle('Offers and news')).toHaveProp('on', false)
})

test('new terms are read and accepted, and somebody muted is heard again', async () => {
  const sandbox = createSandbox()
  const { record } = sandbox.world.people.get(personId('keeper'))!
  record.terms_version = '2025-03-01'
  await openApp('/privacy', { routes: { privacy: Privacy }, sandbox, as: 'keeper' })
  await press('Accept the updated terms')
  await waitFor(() => expect(screen.queryByText('Accept the updated terms')).toBeNull())
  expect(record.terms_version).toBe(record.legal_version)
  await press(/^Unmute /)
  await see(/^Nobody\. To block or mute/)
})
