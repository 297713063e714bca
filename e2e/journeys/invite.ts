import type { Page } from 'playwright-core'

import {
  chooseHour,
  fill,
  openAt,
  openProfile,
  press,
  pressRow,
  see,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PHONE = '+254798765433'
const PLACE = 'Mpaka Road Five-a-side'

const seeCreditInPrice = (phone: Page) => see(phone, /credit/i)

export const journey: Journey = {
  title: 'A friend comes through an invite and books for less; whoever invited them does so next',
  async run({ phone, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await openAt(phone, '/invite/K7M2QX')
    await fill(phone, 'Full name *', 'Baraka Mwangi')
    await fill(phone, 'Phone number *', PHONE)
    await fill(phone, 'Email *', 'baraka@example.com')
    await fill(phone, 'Password *', 'mandazi na chai 7')
    await press(phone, 'Continue')
    await seeHeading(phone, 'Confirm your number')
    await fill(phone, 'Code', await sandbox.codeFor(PHONE))
    await press(phone, 'Create account')
    await seeHeading(phone, 'What are you into?')
    for (const index of [0, 1, 2]) await phone.getByRole('checkbox').nth(index).click()
    await press(phone, 'Continue · 3')
    await seeTabs(phone)

    await chooseHour(phone, { place: PLACE, hour: '18:00' })
    await seeCreditInPrice(phone)
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await phone.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await see(phone, 'Booking confirmed!')

    const asha = await openPhone()
    await signIn(asha, 'renter')
    await openProfile(asha)
    await pressRow(asha, /^Invite friends/)
    await see(asha, 'YOUR BOOKING CREDIT')
    await fill(asha, 'Promo code', 'safari-300')
    await press(asha, 'Add credit')
    await see(asha, /comes off ZUVO’s fee on your next bookings/)
    await press(asha, 'OK')
    await see(asha, /^KES 500$/)
    await asha.getByRole('tab', { name: 'Explore' }).click()
    await chooseHour(asha, { place: PLACE, hour: '11:00' })
    await seeCreditInPrice(asha)
  },
}
