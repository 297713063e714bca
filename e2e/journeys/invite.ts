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
  signIn,
  signUp,
  type Journey,
} from '../journey'

const BARAKA = { name: 'Baraka Mwangi', number: '+254798765433', email: 'baraka@example.com' }
const PLACE = 'Mpaka Road Five-a-side'

const seeCreditInPrice = (phone: Page) => see(phone, /credit/i)

export const journey: Journey = {
  title: 'A friend comes through an invite and books for less; whoever invited them does so next',
  async run({ phone, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await openAt(phone, '/invite/K7M2QX')
    await signUp(phone, sandbox, BARAKA)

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
