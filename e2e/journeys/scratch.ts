import type { Page } from 'playwright-core'

import { seededBookingId } from '@sandbox/bookings/seed'

import {
  fill,
  type Journey,
  press,
  recordCar,
  see,
  seeHeading,
  seeTabs,
  signIn,
  takePhoto,
} from '../journey'

const CAR = /Silver saloon/
const BOOKING = seededBookingId('car')

async function openCar(phone: Page, side?: RegExp) {
  await seeTabs(phone)
  await phone.getByRole('tab', { name: 'Bookings' }).click()
  if (side) await phone.getByRole('tab', { name: side }).click()
  await phone.getByRole('button', { name: CAR }).first().click()
  await see(phone, 'CONDITION RECORD')
}

/** Walks round the car, and has its renter sign. */
async function record(host: Page, renter: Page, km: string) {
  await host.getByRole('button', { name: /^📸 .* photos$/ }).click()
  await recordCar(host, km)
  await renter.getByRole('button', { name: /^✍️ Review & sign/ }).click()
  await press(renter, '✍️ Sign — these photos are accurate')
  await see(renter, /signed/i)
  await renter.goBack()
  await host.goBack()
}

async function say(phone: Page, text: string) {
  await fill(phone, 'Message', text)
  await press(phone, 'Send')
  await see(phone, text)
}

export const journey: Journey = {
  title: 'A hired car comes back with a scratch, both sides tell of it, and ZUVO shares the cost',
  async run({ phone: renter, openPhone, sandbox }) {
    await sandbox.control(`bookings/${BOOKING}/jump`, { to: 'start' })
    await signIn(renter, 'parent')
    await openCar(renter)
    const host = await openPhone()
    await signIn(host, 'carHost')
    await openCar(host, /^Hosting/)
    await record(host, renter, '47243')

    // Taking the car over has checked its hirer in.
    await see(renter, '● SESSION ACTIVE')
    await press(renter, 'End session')
    await renter.getByRole('dialog').getByRole('button', { name: 'End session' }).click()
    await record(host, renter, '47301')

    await host.getByRole('button', { name: /^Report an issue · / }).click()
    await press(host, '🔧  Damage')
    await fill(host, 'Describe what happened *', 'A long scratch on the driver’s door.')
    await fill(host, 'How much are you claiming? (KES)', '6,000')
    await takePhoto(host, 'Take photo')
    await press(host, 'Submit dispute')
    await see(host, 'SUBMITTED')

    await renter.getByRole('button', { name: 'View dispute' }).click()
    await see(renter, 'A long scratch on the driver’s door.')
    await say(renter, 'Somebody must have touched it in the car park.')

    const staff = await openPhone()
    await signIn(staff, 'staff')
    await staff.getByRole('tab', { name: 'Profile' }).click()
    await press(staff, 'Disputes queue')
    await staff.getByRole('button', { name: /Damage · / }).click()
    await see(staff, 'Somebody must have touched it in the car park.')
    await press(staff, 'split')
    await fill(staff, 'Refund to renter (KES)', '500')
    await fill(staff, 'Compensation to owner (KES)', '3000')
    await fill(staff, 'Reason (shared with both parties)', 'Seen in the photos of the return only.')
    await press(staff, 'Submit decision')

    for (const phone of [staff, host, renter]) await seeHeading(phone, 'Split decision')
    await openWallet(host)
    await see(host, 'Dispute compensation')
    await openWallet(renter)
    await see(renter, 'Dispute refund')
  },
}

async function openWallet(phone: Page) {
  await phone.getByRole('tab', { name: 'Profile' }).click()
  await phone
    .getByRole('button', { name: /wallet/i })
    .first()
    .click()
}
