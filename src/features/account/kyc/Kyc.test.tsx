import { checksOf } from '@sandbox/identity/checks'
import {
  createSandbox,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { Kyc } from './Kyc'

const routes = { kyc: Kyc, me: standIn('Profile') }
const open = (sandbox = createSandbox()) => openApp('/kyc', { routes, sandbox, as: 'newcomer' })

const agree = async () => fireEvent.press(await screen.findByRole('checkbox', { name: 'I agree' }))

async function take(photo: string) {
  await press(`Take ${photo}`)
  await pass(100)
}

test('photos of an ID survive a lost line and a later visit, and are sent together', async () => {
  const { sandbox } = await open()
  expect(await button('Take the photos')).toBeDisabled()
  await agree()
  await press('Take the photos')
  await take('Front of your ID')

  loseConnection()
  await take('Back of your ID')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Try again')
  await pass(100)
  expect(await button('Send for review')).toBeDisabled()
  screen.unmount()

  await open(sandbox)
  await take('Selfie with your ID')
  loseAnswers(/kyc\/status/)
  await press('Send for review')
  await see(/^We’ll notify you /)
  const [check] = checksOf(sandbox.world)
  expect(Object.keys(check!.photos)).toEqual(['front', 'back', 'selfie'])
})

test('starting again brings back the form, and no failure', async () => {
  await open()
  await agree()
  await press('Take the photos')
  await press('Start again')
  expect(await button('Take the photos')).toBeDisabled()
  expect(screen.queryByText('Please try again')).toBeNull()
})

test('without an answer nobody is told to verify', async () => {
  await open({
    ...createSandbox(),
    fetch: async () => {
      throw new TypeError('Network request failed')
    },
  })
  await pass(5000)
  await see(/^No connection/)
  expect(screen.queryByText('Verify your identity')).toBeNull()
})
