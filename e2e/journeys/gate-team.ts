import { seededBookingId } from '@sandbox/bookings/seed'
import { personWith } from '@sandbox/people/seed'

import {
  fill,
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

export const journey: Journey = {
  title: 'An owner takes on a manager and a gate attendant, who run the place and let a renter in',
  async run({ phone: owner, openPhone, sandbox }) {
    const [maina, ruth] = [personWith('manager'), personWith('attendant')]
    await signIn(owner, 'owner')
    await openProfile(owner)
    const manager = await openPhone()
    await signIn(manager, 'manager')
    await openProfile(manager)
    await takeOnManager(owner, manager, PLACE)
    await pressRow(manager, new RegExp(PLACE))
    await press(manager, '❚❚ Pause')
    await manager.getByRole('dialog').getByRole('button', { name: 'Pause' }).click()
    await see(manager, '❚❚ Paused')
    await press(manager, '▶ Resume')
    await see(manager, '● Live')

    await owner.goBack()
    await pressRow(owner, /^My team/)
    await see(owner, maina.record.full_name)
    await owner.goBack()
    await pressRow(owner, /^My listings/)
    await openOwnPlace(owner, PLACE)
    await press(owner, '👷 Attendants')
    await fill(owner, 'Their phone number', ruth.phone.replace('+254', '0'))
    await press(owner, 'Add attendant')
    await see(owner, /on ZUVO as Ruth Akinyi/)

    const booking = seededBookingId('confirmed')
    await sandbox.control(`bookings/${booking}/jump`, { to: 'start' })
    await sandbox.control(`bookings/${booking}/arrive`)
    const gate = await openPhone()
    await signIn(gate, 'attendant')
    await openProfile(gate)
    await pressRow(gate, /^Gate attendant, 1 gate/)
    await pressRow(gate, new RegExp(`^${PLACE}`))
    await see(gate, /· Asha Wanjiru/)
    await see(gate, /not checked in yet$/)

    const renter = await openPhone()
    await signIn(renter, 'renter')
    await seeTabs(renter)
    await renter.goto(new URL(`/booking/${booking}`, renter.url()).href)
    await press(renter, 'Copy: Check-in code')
    await press(gate, '📷 Scan booking QR')
    await fill(gate, 'Paste a code', await renter.evaluate(() => navigator.clipboard.readText()))
    await press(gate, 'Scan')
    await see(gate, 'Asha Wanjiru checked in')
    await gate.getByRole('button', { name: /Tap to scan again/ }).click()
    await press(gate, 'Close scanner')
    await see(gate, /checked in \d\d:\d\d$/)
  },
}
