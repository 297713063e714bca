import type { Page } from 'playwright-core'

import { acceptRisk, press, see, seeTabs, signIn, type Journey } from '../journey'

const RIDE = 'Friday night ride'

async function askForAPlace(phone: Page, spots: number, how: string) {
  await seeTabs(phone)
  await phone.getByRole('tab', { name: 'Adventures' }).click()
  await phone.getByRole('button', { name: /List · \d+$/ }).click()
  await phone.getByRole('button', { name: new RegExp(RIDE) }).click()
  await phone.getByRole('button', { name: /^Join/ }).last().click()
  await acceptRisk(phone)
  for (let more = 1; more < spots; more += 1) await press(phone, 'One more')
  await press(phone, how)
}

export const journey: Journey = {
  title:
    'Somebody waits for a full ride; another cancels, and the place is offered, paid and taken',
  async run({ phone, openPhone }) {
    const first = await openPhone()
    await signIn(first, 'captain')
    await askForAPlace(first, 2, 'Hold 2 spots & pay')
    await see(first, 'GOING ✓')

    await signIn(phone, 'renter')
    await askForAPlace(phone, 1, 'Join the waitlist')
    await see(phone, /^You’re on the waitlist/)

    await press(first, 'Cancel ticket')
    await first.getByRole('dialog').getByRole('button', { name: 'Cancel ticket' }).click()
    await see(first, 'CANCELLED')

    await see(phone, 'A spot opened for you 🎉')
    await press(phone, 'Pay KES 300 from my wallet')
    await see(phone, 'GOING ✓')
  },
}
