import {
  fill,
  type Journey,
  idIn,
  press,
  readDoor,
  see,
  seeHeading,
  seeTabs,
  signIn,
} from '../journey'

const PLACE = 'Brookside Gym'

export const journey: Journey = {
  title:
    'Ten visits to a gym start tomorrow: its door stays shut today, and nine are left after one',
  async run({ phone, sandbox }) {
    await sandbox.makeItAfternoon()
    await signIn(phone, 'captain')
    await seeTabs(phone)
    await press(phone, 'Gym')
    await phone.getByRole('button', { name: /List · \d+$/ }).click()
    await phone.getByRole('button', { name: new RegExp(`^${PLACE}`) }).click()
    await press(phone, 'Buy a pack →')

    await see(phone, /^10 visits to use within 60 days/)
    await press(phone, 'Tomorrow')
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await phone.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await see(phone, 'Booking confirmed!')
    await see(phone, '10 of 10 visits left')

    const booking = idIn(phone)
    await sandbox.control(`bookings/${booking}/arrive`)
    const code = await readDoor(phone, { port: sandbox.port, place: PLACE })
    await press(phone, '📷 Scan the QR at the entrance')
    await fill(phone, 'Paste a code', code)
    await press(phone, 'Scan')
    await see(phone, /You don’t have a booking here starting now/)
    await press(phone, 'Try again')

    await sandbox.control(`bookings/${booking}/jump`, { to: 'start' })
    await fill(phone, 'Paste a code', code)
    await press(phone, 'Scan')
    await seeHeading(phone, 'Access granted ✅')
    await see(phone, `You’re checked in at ${PLACE}. Visit 1 of 10 — 9 left.`)
    await press(phone, 'Done')
    await see(phone, '9 of 10 visits left')
  },
}
