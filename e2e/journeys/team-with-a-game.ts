import type { Page } from 'playwright-core'

import {
  asShown,
  bookForRovers,
  press,
  pressRow,
  see,
  seeHeading,
  signIn,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

/** The card that asks who will play there. */
const pollOf = (phone: Page, game: string | RegExp) =>
  phone
    .locator('div')
    .filter({ visible: true, has: phone.getByRole('heading', { name: asShown(game) }) })
    .filter({ has: phone.getByRole('button', { name: /See who/ }) })
    .last()

export const journey: Journey = {
  title: 'A pitch for a team asks its squad, who count on it: the captain can’t delete the team',
  async run({ phone: victor, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await bookForRovers(victor, { sandbox, place: PLACE })

    // Whoever plays is asked, and sees what is booked for them.
    const linet = await openPhone()
    await signIn(linet, 'keeper')
    await linet.getByRole('tab', { name: 'Community' }).click()
    await pressRow(linet, /^Mpaka Rovers/)
    await pollOf(linet, PLACE).getByRole('button', { name: '✅ In' }).click()
    await pollOf(linet, PLACE).getByText('1 in').waitFor()
    await seeHeading(linet, 'Team bookings')

    await victor.getByRole('tab', { name: 'Community' }).click()
    await pressRow(victor, /^Mpaka Rovers/)
    await pollOf(victor, PLACE).getByText('1 in').waitFor()
    await press(victor, 'Delete team')
    await victor.getByRole('dialog').getByRole('button', { name: 'Delete team' }).click()
    await see(victor, /booking that isn’t finished\. Cancel it or wait/)

    // Called off, it keeps nobody waiting.
    await victor.getByRole('tab', { name: 'Bookings' }).click()
    await press(victor, 'Cancel booking')
    await victor.getByRole('dialog').getByRole('button', { name: 'Cancel booking' }).click()
    await pollOf(linet, `Called off: Game at ${PLACE}`).getByText('Poll closed').waitFor()
  },
}
