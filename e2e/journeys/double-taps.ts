import type { Locator, Page } from 'playwright-core'

import { chooseHour, press, seeHeading, seeTabs, signIn, type Journey } from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

const middleOf = async (button: Locator) => {
  await button.scrollIntoViewIfNeeded()
  const box = await button.boundingBox()
  if (!box) throw new Error('The button isn’t on the screen')
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 }
}

/** Two taps of a finger, the second on whatever lies there by then. */
async function tapTwice(phone: Page, button: Locator, gapMs: number) {
  const { x, y } = await middleOf(button)
  await phone.touchscreen.tap(x, y)
  await phone.waitForTimeout(gapMs)
  await phone.touchscreen.tap(x, y)
}

export const journey: Journey = {
  title: 'A finger that taps twice opens one booking, cancels none and pays for none',
  async run({ phone, sandbox }) {
    await signIn(phone, 'renter')
    await seeTabs(phone)

    const bookings = phone.getByRole('tab', { name: 'Bookings' })
    await bookings.click()
    const row = phone.getByRole('button', { name: new RegExp(`^${PLACE}.*Confirmed`) })
    await tapTwice(phone, row, 150)
    await seeHeading(phone, 'Show this at the gate')

    const cancel = phone.getByRole('button', { name: 'Cancel booking' }).first()
    const confirm = phone.getByRole('dialog').getByRole('button', { name: 'Cancel booking' })
    await cancel.click()
    const asked = await middleOf(confirm)
    await press(phone, 'Keep booking')
    await confirm.waitFor({ state: 'detached' })
    for (const gapMs of [150, 400]) {
      // Where the question will have its own button.
      const { y } = await middleOf(cancel)
      await phone.mouse.wheel(0, y - asked.y)
      await phone.waitForTimeout(300)
      await tapTwice(phone, cancel, gapMs)
      await confirm.waitFor()
      await press(phone, 'Keep booking')
      await confirm.waitFor({ state: 'detached' })
    }
    await phone.getByText('CONFIRMED', { exact: true }).waitFor()

    await phone.goBack()
    await row.waitFor()
    await phone.getByRole('tab', { name: 'Explore' }).click()
    await chooseHour(phone, { place: PLACE, hour: '18:00' })
    await tapTwice(phone, phone.getByRole('button', { name: /^Confirm & pay KES/ }), 400)
    await phone.getByRole('button', { name: / with M-Pesa \+ KES 1,250 wallet$/ }).waitFor()
    const prompts = await sandbox.prompts()
    if (prompts.length > 0) throw new Error('The second tap paid')
  },
}
