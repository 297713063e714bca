import type { Page } from 'playwright-core'

import { seededBookingId } from '@sandbox/bookings/seed'

import { chooseHour, press, seeHeading, seeTabs, signIn, type Journey } from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

/** Cancels the open booking, which the schedule and the question say the same of. */
async function cancel(phone: Page, { schedule, refund }: Record<'schedule' | 'refund', string>) {
  await phone.getByText(`${schedule} · you’re here now`).waitFor()
  await press(phone, 'Cancel booking')
  await phone.getByText(`You get ${refund} back to your ZUVO wallet`).waitFor()
  await phone.getByRole('dialog').getByRole('button', { name: 'Cancel booking' }).click()
  await phone.getByText('CANCELLED', { exact: true }).waitFor()
}

export const journey: Journey = {
  title: 'Two bookings are cancelled, in time and late, and the wallet has what was promised',
  async run({ phone, sandbox }) {
    const late = seededBookingId('confirmed')
    await sandbox.control(`bookings/${late}/jump`, { to: 'start' })
    await sandbox.control(`bookings/${late}/move`, { minutes: 30 * 60 })

    await signIn(phone, 'renter')
    await seeTabs(phone)
    await chooseHour(phone, { place: PLACE, day: /^\w{3}, \d+ \w{3}$/, hour: '11:00' })
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await phone.getByRole('button', { name: /^Pay KES.* wallet$/ }).click()
    await seeHeading(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await seeHeading(phone, 'Show this at the gate')
    await cancel(phone, { schedule: 'full rental refund', refund: 'KES 2,500' })

    await phone.getByRole('tab', { name: 'Bookings' }).click()
    await phone.getByRole('button', { name: new RegExp(`^${PLACE}.*Confirmed`) }).click()
    await cancel(phone, { schedule: '70% of the rental back', refund: 'KES 1,750' })

    await phone.getByRole('tab', { name: 'Profile' }).click()
    await phone.getByRole('button', { name: /Open wallet$/ }).click()
    for (const refund of ['+KES 2,500', '+KES 1,750']) {
      const line = phone.getByText('Cancellation refund').locator('../..')
      await line.filter({ hasText: refund }).waitFor()
    }
  },
}
