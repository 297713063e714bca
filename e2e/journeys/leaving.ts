import type { Page } from 'playwright-core'

import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { PASSWORD, personWith } from '@sandbox/people/seed'

import { fill, openAt, press, see, seeHeading, seeTabs, signIn, type Journey } from '../journey'

/** Does at M-Pesa's desk what the button says with the payout that waits there. */
async function settlePayout(phone: Page, port: number, answer: string) {
  const desk = await phone.context().newPage()
  await desk.goto(`http://localhost:${port}/#controls`)
  await desk.locator('#payouts').getByRole('button', { name: answer, exact: true }).click()
  await desk.close()
}

export const journey: Journey = {
  title: 'A photographer has his earnings at the second try, and deletes his account',
  async run({ phone, openPhone, sandbox }) {
    const { port } = sandbox
    await sandbox.control('controls', { promptsWait: true })
    const other = await openPhone()
    for (const one of [phone, other]) {
      await signIn(one, 'photographer')
      await seeTabs(one)
    }

    await openAt(phone, '/withdraw')
    await press(phone, 'Text me a code')
    await phone.getByLabel('Code', { exact: true }).waitFor()
    await fill(phone, 'Code', await sandbox.codeFor(personWith('photographer').phone))
    await press(phone, 'Confirm')
    await fill(phone, 'Amount (KES)', '2,000')
    await press(phone, 'Withdraw KES 1,970')
    await seeHeading(phone, 'Sending to M-Pesa…')
    await settlePayout(phone, port, 'M-Pesa is full')
    await seeHeading(phone, 'Payout failed')
    await press(phone, 'Done')
    await openAt(phone, '/withdraw')
    await see(phone, 'KES 18,450')
    await fill(phone, 'Amount (KES)', '2000')
    await press(phone, 'Withdraw KES 1,970')
    await settlePayout(phone, port, 'Send')
    await seeHeading(phone, 'Sent to M-Pesa')

    const renter = await openPhone()
    await signIn(renter, 'renter')
    await seeTabs(renter)
    const booking = `/booking/${otherBookingId('portrait')}`
    await openAt(phone, '/delete-account')
    await see(phone, /You have a booking that hasn’t finished/)
    await openAt(phone, booking)
    await press(phone, 'Cancel booking')
    await see(phone, 'Cancel this booking?')
    await phone.getByRole('button', { name: 'Cancel booking', exact: true }).last().click()
    await see(phone, /^CANCELLED/)

    // The last job was done, but its pictures are still to come.
    await openAt(phone, `/booking/${otherBookingId('delivery')}`)
    await fill(phone, 'Link to the photos / files', 'https://example.com/album')
    await press(phone, 'Mark as delivered')
    await see(phone, /^Delivered /)
    await sandbox.control(`bookings/${otherBookingId('delivery')}/jump`, { to: 'payout' })

    await openAt(phone, '/delete-account')
    await phone.getByRole('button', { name: /^Withdraw KES [\d,]+ to M-Pesa$/ }).click()
    await see(phone, /^Withdrawal sent\./)
    await settlePayout(phone, port, 'Send')
    await fill(phone, 'Your password', PASSWORD)
    await fill(phone, 'Type DELETE to confirm', 'delete')
    await press(phone, 'Delete my account')
    await press(phone, 'Delete')
    await see(phone, 'Account deleted')
    await see(other, 'Your account was closed')

    await openAt(renter, booking)
    await see(renter, 'Hosted by Deleted user')
    await seeHeading(renter, 'Photography')
    await see(renter, 'CANCELLED BY OWNER')
    await see(renter, 'Refunded to wallet')
  },
}
