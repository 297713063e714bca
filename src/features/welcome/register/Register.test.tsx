import { DeviceEventEmitter, Text } from 'react-native'

import { useAuth } from '@/core/session/AuthProvider'
import { MINUTE_MS } from '@/rules'
import { sendCodes } from '@sandbox/people/oneTimeCodes'
import { personId } from '@sandbox/people/seed'
import { openSandbox } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  cutAnswers,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { useFriendsCode } from '../friendsCode'
import { Register } from './Register'

const routes = {
  '(auth)/register': Register,
  interests: Interests,
}

function Interests() {
  useFriendsCode(useAuth().me?.id)
  return <Text>What are you into?</Text>
}

const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text)

async function fillIn({ email = 'neema@example.com', inviteCode = '' } = {}) {
  await screen.findByText('Create your account')
  type('Full name *', ' Neema Chebet ')
  type('Phone number *', '0798 111 222')
  type('Email *', email)
  type('Password *', 'mlima2kenya')
  type('Invite or promo code (optional)', inviteCode)
  await press('Continue')
}

const people = ({ world }: ReturnType<typeof createSandbox>) => [...world.people.values()]
const codeTo = ({ world }: ReturnType<typeof createSandbox>, to: string) =>
  world.sent.findLast((message) => message.to === to)?.code ?? 'none was sent'

test('an empty form sends nothing and tells each field what it lacks', async () => {
  const { sandbox } = await openApp('/register', { routes })
  await screen.findByText('Create your account')
  type('Phone number *', '07123')
  expect(screen.queryByText(/valid Kenyan mobile number/)).toBeNull()

  await press('Continue')
  for (const problem of [
    /Enter your full name/,
    /Enter a valid Kenyan mobile number/,
    /Email is required/,
    /At least 8 characters/,
  ]) {
    expect(await screen.findByText(problem)).toBeOnTheScreen()
  }
  expect(sandbox.world.sent).toHaveLength(0)
})

test('the code from the phone opens an account, and a friend’s code brings credit', async () => {
  const { sandbox } = await openApp('/register', { routes })
  await fillIn({ inviteCode: 'k7m2qx' })
  await screen.findByText(/6-digit code to \+254 7\*\* \*\*\* 222/)
  const code = codeTo(sandbox, '+254798111222')

  type('Code', code === '000000' ? '111111' : '000000')
  await press('Create account')
  expect(await screen.findByText(/That code isn’t right/)).toBeOnTheScreen()
  expect(screen.getByLabelText('Code')).toHaveDisplayValue('')

  type('Code', `${code.slice(0, 3)} ${code.slice(3)}`)
  await press('Create account')
  expect(await screen.findByText('What are you into?')).toBeOnTheScreen()
  expect(people(sandbox).at(-1)).toMatchObject({
    phone: '+254798111222',
    record: { full_name: 'Neema Chebet' },
    invitedBy: personId('renter'),
    credit: [{ amountCents: 20_000 }],
  })
})

test.each([
  ['K7M2QX', 'friend', true],
  ['K7M2QX', 'friend', false],
  ['safari-300', 'promo', true],
])(
  'the code %s brings its credit once, also when there was no answer',
  async (inviteCode, from, arrives) => {
    jest.useFakeTimers()
    const { sandbox } = await openApp('/register', { routes })
    await fillIn({ inviteCode })
    await screen.findByText('Confirm your number')
    type('Code', codeTo(sandbox, '+254798111222'))
    if (arrives) loseAnswers(/claim$|redeem$/)
    else slowDown(/claim$/, 30_000)
    await press('Create account')
    await pass(6000)
    await screen.findByText('What are you into?')
    useSandbox(sandbox)
    await pass(60_000)
    expect(people(sandbox).at(-1)?.credit).toMatchObject([{ from }])
    expect(screen.queryByText('Your code brought no credit')).toBeNull()
    jest.useRealTimers()
  },
)

test('whoever has mistyped a friend’s code is told so', async () => {
  const { sandbox } = await openApp('/register', { routes })
  await fillIn({ inviteCode: 'K7M2QZ' })
  await screen.findByText('Confirm your number')
  type('Code', codeTo(sandbox, '+254798111222'))
  await press('Create account')
  await screen.findByText('What are you into?')
  await see(/^That code isn’t right — check it with your friend\. You can still enter/)
  await press('OK')
})

test('the form outlives the app behind the message with the code, but for the password', async () => {
  await openApp('/register?code=K7M2QX', { routes })
  await screen.findByDisplayValue('K7M2QX')
  type('Phone number *', '0798 111 222')
  type('Password *', 'mlima2kenya')
  screen.unmount()

  await openApp('/register', { routes })
  expect(await screen.findByDisplayValue('0798 111 222')).toBeOnTheScreen()
  expect(screen.getByLabelText('Invite or promo code (optional)')).toHaveDisplayValue('K7M2QX')
  expect(screen.getByLabelText('Password *')).toHaveDisplayValue('')
})

test('when only the sign-in fails, the next press doesn’t register again', async () => {
  const sandbox = createSandbox()
  let failing = true
  const fetch = async (request: Request) => {
    if (failing && request.url.endsWith('/users/me')) throw new TypeError('Network request failed')
    return sandbox.fetch(request)
  }
  await openApp('/register', { routes, sandbox: { ...sandbox, fetch } })
  await fillIn()
  await screen.findByText('Confirm your number')
  type('Code', codeTo(sandbox, '+254798111222'))
  await press('Create account')
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()

  failing = false
  await press('Create account')
  expect(await screen.findByText('What are you into?')).toBeOnTheScreen()
})

test.each([
  ['', false],
  [', also when the app knows nothing of it', true],
])(
  'an address that another account never confirmed needs the code there, too%s',
  async (_, isCut) => {
    const sandbox = createSandbox()
    const holder = sandbox.world.people.get(personId('renter'))!
    holder.record.email_verified = false
    await openApp('/register', { routes, sandbox })
    if (isCut) cutAnswers(/start$/)
    await fillIn({ email: 'Asha@example.com' })
    if (isCut) {
      await screen.findByText(/No connection/)
      useSandbox(sandbox)
      await press('Continue')
    }
    await screen.findByText('Confirm your number')
    type('Code', codeTo(sandbox, '+254798111222'))
    if (isCut) await press('Create account')
    await screen.findByText(/never confirmed. We sent a code to/)
    expect(screen.getByRole('button', { name: 'Create account' })).toBeDisabled()
    type('Code from the email', codeTo(sandbox, 'asha@example.com'))
    await press('Create account')
    await screen.findByText('What are you into?')
    expect(holder.email).toBeNull()
  },
)

test.each<[string, () => Promise<void>]>([
  ['“Change details”', () => press('Change details')],
  [
    'the phone’s back button',
    async () => act(() => void DeviceEventEmitter.emit('hardwareBackPress')),
  ],
])('%s leads to the form as it was, and on with the same code', async (_, goBack) => {
  const { sandbox } = await openApp('/register', { routes })
  await fillIn()
  await screen.findByText('Confirm your number')
  await goBack()
  expect(screen.getByLabelText('Phone number *')).toHaveDisplayValue('0798 111 222')
  expect(screen.getByLabelText('Password *')).toHaveDisplayValue('mlima2kenya')

  await press('Continue')
  await screen.findByText('Confirm your number')
  type('Code', codeTo(sandbox, '+254798111222'))
  await press('Create account')
  await screen.findByText('What are you into?')
})

test('a code from before the app was closed still serves, and a new one is sent in its place', async () => {
  const sandbox = openSandbox()
  sendCodes(sandbox.world, [
    { kind: 'sms', to: '+254798111222', purpose: 'register:+254798111222' },
  ])
  await openApp('/register', { routes, sandbox })
  await fillIn()
  await screen.findByText('Confirm your number')
  for (const code of sandbox.world.codes) code.used = true
  type('Code', codeTo(sandbox, '+254798111222'))
  await press('Create account')
  await screen.findByText(/Ask for a new one/)
  await press('Send a new code')
  await screen.findByText(/Wait 60s before/)

  sandbox.pass(MINUTE_MS)
  await press('Send a new code')
  await see('Code sent to +254 7** *** 222.')
  type('Code', codeTo(sandbox, '+254798111222'))
  await press('Create account')
  await screen.findByText('What are you into?')
})

test('once a code has run out, nobody is sent back to it as if there were a new one', async () => {
  const { sandbox } = await openApp('/register', { routes })
  await fillIn()
  await screen.findByText('Confirm your number')
  for (const code of sandbox.world.codes) code.used = true
  type('Code', codeTo(sandbox, '+254798111222'))
  await press('Create account')
  await screen.findByText(/no longer works/)

  await press('Change details')
  for (let presses = 0; presses < 2; presses += 1) {
    await press('Continue')
    expect(await screen.findByText(/^⚠️ Wait \d+s before/)).toBeOnTheScreen()
  }
})

test('answers that are cut short lose neither the form nor the account', async () => {
  const { sandbox } = await openApp('/register', { routes })
  cutAnswers(/start$/)
  await fillIn()
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()
  expect(screen.getByLabelText('Full name *')).toHaveDisplayValue(' Neema Chebet ')

  useSandbox(sandbox)
  await press('Continue')
  await screen.findByText('Confirm your number')
  type('Code', codeTo(sandbox, '+254798111222'))
  cutAnswers(/register$/)
  await press('Create account')
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()

  useSandbox(sandbox)
  await press('Create account')
  await screen.findByText('What are you into?')
  expect(people(sandbox).filter(({ phone }) => phone === '+254798111222')).toHaveLength(1)
})
