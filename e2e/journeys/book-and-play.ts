import type { Page } from 'playwright-core'

import { fill, type Journey, idIn, press, see, seeHeading, seeTabs, signIn } from '../journey'

const PLACE = 'Kindaruma Road Five-a-side'

const stars = (phone: Page, question: string, count: number) =>
  phone
    .getByRole('group', { name: question })
    .getByRole('button', { name: `${count} stars` })
    .click()

export const journey: Journey = {
  title: 'A renter finds a pitch, pays at the second try, is let in, plays on, and both review',
  async run({ phone, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await signIn(phone, 'renter')
    await seeTabs(phone)

    await press(phone, 'Pitch')
    await press(phone, 'Filters')
    await press(phone, 'Under KES 2,500')
    await phone.getByRole('button', { name: /^Show \d+ places?$/ }).click()
    await phone.getByRole('button', { name: new RegExp(`^${PLACE}, KES`) }).click()
    await phone.getByRole('button', { name: new RegExp(`^${PLACE}.* away`) }).click()

    await press(phone, 'Tomorrow')
    await phone.getByRole('button', { name: /^18:00/ }).click()
    await press(phone, 'Book now →')
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()

    await phone.getByRole('switch', { name: 'Use my ZUVO wallet' }).click()
    await phone.getByRole('button', { name: /^Pay KES [\d,]+ with M-Pesa$/ }).click()
    await see(phone, 'Check your phone')
    await sandbox.answerPrompt('wrong_pin')
    await see(phone, 'Wrong M-Pesa PIN')
    await press(phone, 'Try again')
    await see(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')

    await see(phone, 'Booking confirmed!')
    await seeHeading(phone, 'Show this at the gate')
    const booking = idIn(phone)
    await sandbox.control(`bookings/${booking}/jump`, { to: 'start' })
    await sandbox.control(`bookings/${booking}/arrive`)

    const gate = await openPhone()
    await signIn(gate, 'owner')
    await gate.getByRole('tab', { name: 'Bookings' }).click()
    await gate.getByRole('tab', { name: /^Hosting/ }).click()
    await gate.getByRole('button', { name: new RegExp(PLACE) }).click()
    await press(gate, "Scan renter's QR")

    await press(phone, 'Copy: Check-in code')
    await fill(gate, 'Paste a code', await phone.evaluate(() => navigator.clipboard.readText()))
    await press(gate, 'Scan')
    await see(gate, 'Asha Wanjiru checked in')

    await see(phone, '● SESSION ACTIVE')
    await phone.getByRole('button', { name: /^\+30 min/ }).click()
    await press(phone, 'Pay with M-Pesa')
    await see(phone, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(phone, '● SESSION EXTENDED')

    await press(phone, 'End session')
    await phone.getByRole('dialog').getByRole('button', { name: 'End session' }).click()
    await see(phone, '⭐ REVIEW THIS SPACE')
    await stars(phone, 'How was it overall?', 5)
    await stars(phone, 'Was it as described?', 4)
    await press(phone, 'Submit review')
    await see(phone, /^Goes live when they review too/)

    await gate.getByRole('button', { name: /Tap to scan again/ }).click()
    await press(gate, 'Close scanner')
    await see(gate, '⭐ REVIEW YOUR RENTER')
    await stars(gate, 'How was this renter?', 5)
    await press(gate, 'Submit review')
    await see(gate, 'Published')
    await see(phone, 'The host rated you')
  },
}
