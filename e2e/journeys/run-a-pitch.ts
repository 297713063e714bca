import type { Page } from 'playwright-core'

import { DOW_LABEL } from '../../src/rules'
import {
  chooseHour,
  openOwnPlace,
  openProfile,
  press,
  pressRow,
  see,
  seeTabs,
  signIn,
  takeOnManager,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

const openHours = (phone: Page) => phone.getByRole('tab', { name: 'Hours & prices' }).click()

async function seeRental(renter: Page, amount: string) {
  await renter.getByRole('button', { name: /^How this is calculated/ }).click()
  await see(renter, amount)
}

/** For every day of the week, so that tomorrow is one of them. */
async function addPrice(phone: Page, change: string, earlier: number) {
  await press(phone, '+ Weekly price')
  for (const day of DOW_LABEL) {
    const chip = phone.getByRole('button', { name: day, exact: true })
    if ((await chip.getAttribute('aria-selected')) !== 'true') await chip.click()
  }
  for (let hour = 0; hour < earlier; hour++) await press(phone, 'From earlier')
  for (let hour = 0; hour < earlier; hour++) await press(phone, 'To earlier')
  await press(phone, change)
  await press(phone, 'Add price')
}

export const journey: Journey = {
  title:
    'An owner blocks a weekly hour and sets prices, a manager the hours, and the quote follows',
  async run({ phone, openPhone }) {
    const manager = await openPhone()
    await signIn(phone, 'owner')
    await signIn(manager, 'manager')
    await openProfile(phone)
    await openProfile(manager)
    await takeOnManager(phone, manager, PLACE)

    await phone.goBack()
    await pressRow(phone, /^My listings/)
    await openOwnPlace(phone, PLACE)
    await phone.getByRole('button', { name: /^Tomorrow/ }).click()
    await press(phone, '12:00, free')
    await press(phone, 'Club training')
    await press(phone, 'Weekly · 4 weeks')
    await press(phone, '🚫 Block')
    await see(phone, 'Blocked 4 times (weekly).')
    await press(phone, 'OK')
    await see(phone, 'Club training · repeats weekly')

    // Both open the hours before either saves.
    await pressRow(manager, new RegExp(PLACE))
    await openHours(manager)
    await openHours(phone)
    await addPrice(phone, '+25%', 0)
    await addPrice(phone, '−20%', 11)
    await press(phone, 'Save hours & prices')
    await see(phone, 'Saved — applies to new bookings.')
    for (const day of DOW_LABEL) await press(manager, `${day}: Closes earlier`)
    await press(manager, 'Save hours & prices')
    await see(manager, 'Saved — applies to new bookings.')
    await see(manager, /^−20% · KES 2,000\/hr$/)

    const renter = await openPhone()
    await signIn(renter, 'renter')
    await seeTabs(renter)
    await chooseHour(renter, { place: PLACE, hour: '18:00 · +25%' })
    await seeRental(renter, 'KES 3,125')
    await renter.goBack()
    await renter.getByRole('button', { name: '12:00 · FULL' }).waitFor()
    if (await renter.getByRole('button', { name: /^22:00/ }).count()) {
      throw new Error('Renters are offered an hour after the manager closes')
    }
    await press(renter, '08:00 · −20%')
    await press(renter, 'Book now →')
    await seeRental(renter, 'KES 2,000')
  },
}
