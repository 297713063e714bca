import type { Page } from 'playwright-core'

import { seededBookingId } from '@sandbox/bookings/seed'

import {
  asShown,
  exactly,
  openProfile,
  press,
  readReference,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PITCH = 'Mpaka Road Five-a-side'
const BOOKING = seededBookingId('confirmed')

/** The amount in "Earned this month: KES 12,300". */
const shillingsIn = (text: string | null) =>
  Number(/KES\s([\d,]+)/.exec(text ?? '')?.[1]?.replaceAll(',', ''))

const earnedBy = (host: Page) => host.getByLabel(/^Earned this month/).getAttribute('aria-label')

/** What the wallet says is still to come for a booking, which may stand far down. */
async function pendingFor(host: Page, reference: string) {
  await host.getByText('PENDING EARNINGS').hover()
  const line = host.getByText(exactly(reference))
  while (!(await line.isVisible())) {
    await host.mouse.wheel(0, 300)
    await host.waitForTimeout(100)
  }
  return shillingsIn(await line.locator('xpath=../..').textContent())
}

export const journey: Journey = {
  title: 'A renter is let in at a pitch, and its owner sees who is there and what that brings in',
  async run({ phone: owner, openPhone, sandbox }) {
    await sandbox.control(`bookings/${BOOKING}/jump`, { to: 'start' })
    await sandbox.control(`bookings/${BOOKING}/arrive`)
    await signIn(owner, 'owner')
    await openProfile(owner)
    await owner.getByRole('button', { name: /^My listings/ }).click()
    const before = await earnedBy(owner)

    const renter = await openPhone()
    await signIn(renter, 'renter')
    await seeTabs(renter)
    await renter.getByRole('tab', { name: 'Bookings' }).click()
    await renter
      .getByRole('button', { name: new RegExp(`^${PITCH}`) })
      .first()
      .click()
    await press(renter, "📍 I'm here — check in with GPS")
    await renter.getByText('● SESSION ACTIVE').waitFor()
    const reference = await readReference(renter)

    await owner
      .getByRole('button', { name: `${PITCH}: 1 of 1 in use` })
      .getByText(asShown(/Asha Wanjiru · until/))
      .waitFor()
    await owner.getByLabel(before ?? '', { exact: true }).waitFor({ state: 'detached' })
    const after = await earnedBy(owner)

    await owner.getByRole('tab', { name: 'Profile' }).click()
    await owner.getByRole('button', { name: /Open wallet$/ }).click()
    const pending = await pendingFor(owner, reference)
    if (shillingsIn(after) !== shillingsIn(before) + pending) {
      throw new Error(`${before} has become ${after}, but the wallet will be paid ${pending}`)
    }
  },
}
