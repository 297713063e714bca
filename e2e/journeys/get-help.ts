import { seededBookingId } from '@sandbox/bookings/seed'

import {
  fill,
  followNotice,
  idIn,
  openAt,
  openProfile,
  press,
  pressRow,
  see,
  signIn,
  type Journey,
} from '../journey'

const BOOKING = seededBookingId('confirmed')

export const journey: Journey = {
  title: 'At the gate one word brings the answer, and what it doesn’t tell is answered by a person',
  async run({ phone, sandbox }) {
    await sandbox.control(`bookings/${BOOKING}/jump`, { to: 'start' })
    await signIn(phone, 'renter')
    await openProfile(phone)
    await pressRow(phone, /^Get help/)
    await fill(phone, 'Search help', 'gate')
    await see(phone, /^Open your booking from 30 minutes before it starts/)

    await press(phone, 'Clear search')
    await pressRow(phone, /^Mpaka Road Five-a-side/)
    await see(phone, 'ABOUT THIS BOOKING')
    await fill(phone, 'Tell us what happened', 'The guard doesn’t know of us. Call 0712 345 678.')
    await press(phone, 'Send to ZUVO support')
    await see(phone, /^⏳ A person will reply by/)
    const id = idIn(phone)

    await phone.getByRole('tab', { name: 'Explore' }).click()
    await sandbox.control(`support/${id}/answer`, { message: 'He does now. Enjoy your game!' })
    await followNotice(phone, /ZUVO support answered/)
    await see(phone, 'He does now. Enjoy your game!')
    await press(phone, '✅ My problem is solved')
    await press(phone, 'Solved')
    await see(phone, 'Marked as solved')

    await openAt(phone, '/help')
    await pressRow(phone, /^Past requests \(2\)/)
    await pressRow(phone, /^The guard doesn’t know of us.*, Solved,/)
  },
}
