import { Linking } from 'react-native'

import type { ReferralSummary } from '@/core/api/records/referral'
import { t } from '@/core/i18n/language'
import { personId } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import {
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'
import { sandboxWhere } from '@test/sandboxWhere'

import { Invite } from './Invite'
import { inviteText } from './sharing'

const routes = { invite: Invite }
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

const referral: ReferralSummary = {
  code: 'K7M2QX',
  link: 'https://zuvo.example/invite/K7M2QX',
  enabled: true,
  welcomeCents: 20_000,
  rewardCents: 20_000,
  invited: 0,
  rewarded: 0,
  earnedCents: 0,
  creditCents: 0,
  creditExpiringCents: 0,
  canEnterCode: false,
}

test('the invite names whoever sends it, and the code only while it is worth something', () => {
  const link = 'https://zuvo.example/invite/K7M2QX'
  const [body, code] = [/^Book pitches/, 'Use my code K7M2QX for KES 200 off']
  expect(inviteText({ referral, t, fullName: '  Asha   Wanjiru ' })).toMatch(/^Asha invited you/)
  expect(inviteText({ referral, t, fullName: ' ' })).toMatch(body)
  expect(inviteText({ referral, t })).toContain(code)
  expect(inviteText({ referral: { ...referral, enabled: false }, t })).not.toContain('K7M2QX for')
  expect(inviteText({ referral: { ...referral, welcomeCents: 0 }, t })).not.toContain('my code')
  expect(inviteText({ referral, t })).toMatch(new RegExp(` ${link}$`))
})

test('a newcomer gets credit for a friend’s code, and a reason for each that is no good', async () => {
  await openApp('/invite?code=k7m-2q', { routes, as: 'newcomer' })
  expect(await screen.findByLabelText('Invite code')).toHaveDisplayValue('k7m-2q')
  expect(screen.getByRole('button', { name: 'Get KES 200 credit' })).toBeDisabled()
  await type('Invite code', 'ZZZZZZ')
  await press('Get KES 200 credit')
  await see(/check it with your friend/)
  await type('Invite code', 'k7m-2qx')
  await press('Get KES 200 credit')
  await see('Asha Wanjiru invited you — KES 200 comes off ZUVO’s fee on your first bookings.')
  await press('OK')
  await see('YOUR BOOKING CREDIT')
  expect(screen.queryByText('Got a friend’s code?')).toBeNull()
})

test.each([
  ['MASHUJAA200', 'That code has ended.'],
  ['KWANZA1000', 'That code has been fully used.'],
  ['KARIBU500', 'That code is for people booking for the first time.'],
])('%s is refused: %s', async (code, reason) => {
  await openApp('/invite', { routes, as: 'renter' })
  await type('Promo code', code)
  await press('Add credit')
  await see(new RegExp(reason))
  expect(screen.getByLabelText('Promo code')).toHaveDisplayValue(code)
})

test('a second promo code can be typed while the first is looked up', async () => {
  await openApp('/invite', { routes, as: 'renter' })
  await type('Promo code', 'SAFARI300')
  slowDown(/redeem$/, 300)
  await press('Add credit')
  await type('Promo code', 'KARIBU500')
  await see('Credit added 🎁')
  await press('OK')
  expect(screen.getByLabelText('Promo code')).toHaveDisplayValue('KARIBU500')
})

test('a promo code whose answer got lost counts once, and isn’t told as refused', async () => {
  const { sandbox } = await openApp('/invite', { routes, as: 'renter' })
  await type('Promo code', 'safari-300')
  loseAnswers(/credits\/redeem/)
  await press('Add credit')
  await waitFor(() => expect(screen.getByRole('button', { name: 'Add credit' })).toBeEnabled())
  useSandbox(sandbox)
  await press('Add credit')
  await see('Credit added 🎁')
  await press('OK')
  expect(sandbox.world.people.get(personId('renter'))?.credit).toHaveLength(1)
})

test.each([
  ['long ago isn’t told as new', true, /You’ve already used that code/],
  ['just then is, also to whoever has left and come back', false, 'Credit added 🎁'],
])('a promo code that was used %s', async (_, isOld, told) => {
  const sandbox = createSandbox()
  const asha = sandbox.world.people.get(personId('renter'))!
  const code = 'SAFARI300'
  if (isOld) await appWith(sandbox, asha)('POST', '/credits/redeem', { code })
  const open = () => openApp('/invite', { routes, sandbox, as: 'renter' })
  await open()
  await type('Promo code', code)
  cutDuring(/redeem$/)
  await press('Add credit')
  await see(/No connection/)
  screen.unmount()
  await open()
  await type('Promo code', code)
  await press('Add credit')
  await see(told)
  expect(asha.credit).toHaveLength(1)
})

test('shares where WhatsApp isn’t installed by its page on the web', async () => {
  const sandbox = sandboxWhere('/v1/referrals/me', () => Response.json(referral))
  jest.spyOn(Linking, 'canOpenURL').mockResolvedValue(false)
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true)
  await openApp('/invite', { routes, sandbox, as: 'renter' })
  await press('Share on WhatsApp')
  await waitFor(() => expect(open).toHaveBeenCalledWith(expect.stringMatching(/^https:\/\/wa\.me/)))
})
