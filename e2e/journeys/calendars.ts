import { EXAMPLE_PATH } from '@sandbox/calendars/published'

import {
  chooseHour,
  fill,
  openOwnPlace,
  openProfile,
  press,
  see,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

export const journey: Journey = {
  title: 'A booking on another site blocks its hours here, and that site reads what is booked here',
  async run({ phone, openPhone, sandbox }) {
    await signIn(phone, 'owner')
    await openProfile(phone)
    await phone.getByRole('button', { name: /^My listings/ }).click()
    await openOwnPlace(phone, PLACE)
    await press(phone, '📅 Calendar sync')
    await press(phone, 'Booking.com')
    await fill(phone, 'Calendar link', `https://example.com${EXAMPLE_PATH}`)
    await press(phone, 'Link calendar')
    await see(phone, 'Read now · 1 busy time blocked')
    const consent = phone.context().waitForEvent('page')
    await press(phone, 'Connect Google Calendar')
    const google = await consent
    await press(google, 'Allow')
    await see(google, 'Connected.')
    await google.close()
    // A browser without a window never hides a page, so it doesn't tell either that one is back.
    await phone.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
    await see(phone, /^Connected as .+ · 3 busy times blocked/)
    const url = await phone.getByText(/\/calendars\/.+\.ics$/).textContent()

    const renter = await openPhone()
    await signIn(renter, 'renter')
    await seeTabs(renter)
    await chooseHour(renter, { place: PLACE, hour: '11:00' })
    await renter.goBack()
    await renter.getByRole('button', { name: '20:00 · FULL' }).waitFor()
    await press(renter, '11:00')
    await press(renter, 'Book now →')
    await renter.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await renter.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(renter, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await seeHeading(renter, 'Show this at the gate')

    await phone.goBack()
    await phone.getByRole('button', { name: /^Tomorrow/ }).click()
    await see(phone, /20:00–22:00 · Blocked/)
    await see(phone, 'Booking.com')
    await press(phone, '13:00, free')
    await press(phone, 'Club training')
    await press(phone, '🚫 Block')
    await phone.getByRole('button', { name: '13:00, blocked' }).waitFor()

    const calendar = await fetch(`http://localhost:${sandbox.port}${new URL(url ?? '').pathname}`)
    const text = await calendar.text()
    for (const wanted of ['SUMMARY:ZUVO booking ZV-', 'SUMMARY:Blocked: Club training']) {
      if (!text.includes(wanted)) throw new Error(`"${wanted}" isn’t in the calendar:\n${text}`)
    }
    if (text.includes('Booking.com')) throw new Error('What was read elsewhere is told back')
  },
}
