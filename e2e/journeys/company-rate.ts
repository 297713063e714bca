import { companyId, seedCompanies } from '@sandbox/companies/seed'

import {
  chooseHour,
  fill,
  idIn,
  openOwnPlace,
  openProfile,
  press,
  see,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

export const journey: Journey = {
  title: 'An owner gives a company a rate, its staff pay with it, and scan the code at the door',
  async run({ phone: owner, openPhone, sandbox }) {
    const freight = seedCompanies(0).find(({ id }) => id === companyId('freight'))
    await signIn(owner, 'owner')
    await openProfile(owner)
    await owner.getByRole('button', { name: /^Company rates/ }).click()
    await fill(owner, 'Company reference', freight?.ref.toLowerCase() ?? '')
    await press(owner, 'Find company')
    await press(owner, '20% off')
    await press(owner, PLACE)
    await press(owner, 'Give Mwamba Freight 20% off')
    await owner.getByText('Mwamba Freight · 20% off').waitFor()

    const staff = await openPhone()
    await signIn(staff, 'approver')
    await seeTabs(staff)
    await chooseHour(staff, { place: PLACE, hour: '11:00' })
    await press(staff, '🏢 Mwamba Freight')
    await see(staff, /Mwamba Freight rate: 20% off the rental/)
    await staff.getByRole('button', { name: /^Book & charge Mwamba Freight KES/ }).click()
    await staff.getByText('CONFIRMED', { exact: true }).waitFor()
    const booking = idIn(staff)
    await sandbox.control(`bookings/${booking}/jump`, { to: 'start' })
    await sandbox.control(`bookings/${booking}/arrive`)

    await owner.goBack()
    await owner.getByRole('button', { name: /^My listings/ }).click()
    await openOwnPlace(owner, PLACE)
    await press(owner, '🔳 Check-in QR')
    await press(owner, 'Copy: Check-in code of this place')
    await press(staff, '📷 Scan the QR at the entrance')
    await fill(staff, 'Paste a code', await owner.evaluate(() => navigator.clipboard.readText()))
    await press(staff, 'Scan')
    await staff.getByText('Access granted ✅').waitFor()
  },
}
