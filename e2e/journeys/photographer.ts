import { dayLabel } from '../../src/core/format/dates'
import { addDays, eatDateOf } from '../../src/rules'
import { fill, type Journey, press, see, seeHeading, seeTabs, signIn } from '../journey'

const PROVIDER = 'Musyoka Photography, Westlands'

export const journey: Journey = {
  title: 'A photographer is ordered home and paid in two parts, comes, and hands over the pictures',
  async run({ phone, openPhone, sandbox }) {
    const day = dayLabel(addDays(eatDateOf(Date.now()), 7))

    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Services' }).click()
    await phone.getByRole('button', { name: /List · \d+$/ }).click()
    await phone.getByRole('button', { name: new RegExp(`^${PROVIDER}`) }).click()

    await phone.getByRole('button', { name: /^Family portrait/ }).click()
    await press(phone, 'At my place (+KES 500)')
    await fill(phone, 'Your address', 'Othaya Road, gate 4')
    await press(phone, '📍 Use my current location')
    await see(phone, /drag the pin onto your gate or door$/)
    await press(phone, day)
    await press(phone, '14:00')
    await see(phone, 'KES 8,500')
    await press(phone, 'Book →')

    await see(phone, `Family portrait · 1 h 30 min · ${day} 14:00`)
    await see(phone, 'Travel to you')
    await press(phone, 'Confirm & pay KES 2,550 deposit →')
    await phone.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await see(phone, 'Booking confirmed!')
    const { pathname } = new URL(phone.url())
    const booking = `bookings/${pathname.split('/').pop()}`

    await sandbox.control(`${booking}/jump`, { to: 'balance' })
    await press(phone, 'Pay KES 5,950 with M-Pesa')
    await see(phone, /^Check your phone — enter your/)
    await sandbox.answerPrompt('paid')
    await see(phone, 'Balance paid ✓')

    const photographer = await openPhone()
    await signIn(photographer, 'photographer')
    await seeTabs(photographer)
    await photographer.goto(new URL(pathname, photographer.url()).href)
    await see(photographer, 'Othaya Road, gate 4')
    await sandbox.control(`${booking}/jump`, { to: 'start' })
    await sandbox.control(`${booking}/arrive`)
    await press(photographer, '📍 I’ve arrived')
    await see(phone, 'ACTIVE')
    await press(photographer, 'Done — end the appointment')
    await press(photographer, 'End session')

    await fill(photographer, 'Link to the photos / files', 'https://example.com/album')
    await press(photographer, 'Mark as delivered')
    await press(phone, 'All good — confirm delivery')
    await see(photographer, /The provider has been paid\.$/)
    await see(phone, /The provider has been paid\.$/)
  },
}
