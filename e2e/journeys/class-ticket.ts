import type { Page } from 'playwright-core'

import { lineOf } from '../connection'
import { asShown, acceptRisk, type Journey, press, see, seeTabs, signIn } from '../journey'

export const journey: Journey = {
  title:
    'Somebody finds a class on the map, joins it with friends, has its code without a connection, and cancels with a refund',
  async run({ phone, openPhone, sandbox }) {
    const line = await lineOf(phone, sandbox)
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Classes' }).click()
    await press(phone, '🧘 Yoga')
    await press(phone, 'Sunrise yoga on the lawn')
    await phone.getByRole('button', { name: /^Sunrise yoga on the lawn, / }).click()
    // The next date may be too close for a refund.
    await phone
      .getByRole('button', { name: /^Join, / })
      .nth(1)
      .click()

    await acceptRisk(phone)
    // More than the wallet has.
    await press(phone, 'One more')
    await press(phone, 'One more')
    await press(phone, 'Hold 3 spots & pay')
    await see(phone, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(phone, 'GOING ✓')

    const seeCode = (shown: Page) => shown.getByRole('button', { name: /Ticket code/ }).waitFor()
    await seeCode(phone)
    await line.cut()
    await phone.reload()
    await seeCode(phone)
    await line.mend()

    // On her other phone the ticket has never been open.
    const other = await openPhone()
    const otherLine = await lineOf(other, sandbox)
    await signIn(other, 'renter')
    await seeTabs(other)
    await other.getByRole('tab', { name: 'Bookings' }).click()
    const row = other.getByText(asShown(/Class · 3 spots/))
    await row.waitFor()
    await otherLine.cut()
    await row.click()
    await seeCode(other)

    await press(phone, 'Cancel ticket')
    await phone.getByRole('dialog').getByRole('button', { name: 'Cancel ticket' }).click()
    await see(phone, 'CANCELLED')
    await see(phone, 'Refunded to wallet')
  },
}
