import type { Page } from 'playwright-core'

import { acceptRisk, press, see, seeTabs, signIn, type Journey } from '../journey'

const CLASS = 'Sunrise yoga on the lawn'

async function openClass(phone: Page) {
  await seeTabs(phone)
  await phone.getByRole('tab', { name: 'Classes' }).click()
  await phone.getByRole('button', { name: /List · \d+$/ }).click()
  await phone.getByRole('button', { name: new RegExp(CLASS) }).click()
}

async function joinNext(phone: Page, how: string) {
  await phone.getByRole('button', { name: /^Join/ }).first().click()
  await acceptRisk(phone)
  await press(phone, how)
  await see(phone, 'GOING ✓')
}

export const journey: Journey = {
  title:
    'A pack and a pass let somebody into classes; a class called off goes back on the pack, and pays others back',
  async run({ phone, openPhone, sandbox }) {
    await signIn(phone, 'captain')
    await openClass(phone)
    await press(phone, 'Get the pack · KES 5,200')
    await see(phone, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(phone, /^✓ 8 of 8 classes left/)
    await joinNext(phone, 'Join with my pack')
    await press(phone, 'See the adventure')
    await see(phone, /^✓ 7 of 8 classes left/)

    await press(phone, 'Get the pass · KES 5,000')
    await see(phone, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(phone, /^✓ Your pass runs until/)

    const other = await openPhone()
    await signIn(other, 'renter')
    await openClass(other)
    await joinNext(other, 'Hold 1 spot & pay')

    const host = await openPhone()
    await signIn(host, 'activityHost')
    await openClass(host)
    await host
      .getByRole('button', { name: /^Manage, / })
      .first()
      .click()
    await press(host, 'Cancel this date')
    await press(host, 'Cancel date')
    await see(host, /CANCELLED/i)

    await see(other, /This date was cancelled/)
    await see(other, 'Refunded to wallet')
    await see(phone, /^✓ 8 of 8 classes left/)
  },
}
