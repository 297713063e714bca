import { personWith } from '@sandbox/people/seed'

import {
  chooseHour,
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

const PLACE = 'Mpaka Road Five-a-side'

export const journey: Journey = {
  title: 'A team shares the price of a pitch, a teammate lets himself in, and a sponsor chips in',
  async run({ phone: captain, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    const payAs = (phone: string) => sandbox.answerPrompt('paid', phone)

    await signIn(captain, 'captain')
    await seeTabs(captain)
    await chooseHour(captain, { place: PLACE, hour: '18:00' })
    await press(captain, '👥 Mpaka Rovers')
    await captain.getByRole('radio', { name: /Split with the squad/ }).click()
    await press(captain, 'Select all')
    await captain.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await captain.getByRole('switch', { name: 'Use my ZUVO wallet' }).click()
    await captain.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(captain, 'Check your phone')
    await payAs(personWith('captain').phone)
    await see(captain, 'Booking confirmed!')
    const booking = idIn(captain)

    await see(captain, 'SPLIT PAYMENT')
    await payAs(personWith('keeper').phone)
    await see(captain, /✅ Linet Nekesa/)
    await press(captain, "Waive Asha Wanjiru's share")
    await captain.getByRole('dialog').getByRole('button', { name: 'Waive' }).click()
    await see(captain, /➖ Asha Wanjiru/)
    await press(captain, 'Remind all pending (1)')
    await see(captain, /You just reminded them/)

    const striker = await openPhone()
    await signIn(striker, 'striker')
    await striker.getByRole('tab', { name: 'Community' }).click()
    await striker.getByRole('button', { name: /^Pay KES .* with M-Pesa$/ }).click()
    await see(striker, /for the M-Pesa prompt/)
    await payAs(personWith('striker').phone)
    await see(captain, 'SPLIT PAYMENT · COMPLETE')

    await sandbox.control(`bookings/${booking}/jump`, { to: 'start' })
    await sandbox.control(`bookings/${booking}/arrive`)
    await striker.getByRole('tab', { name: 'Bookings' }).click()
    await see(striker, PLACE)
    await striker
      .getByRole('button', { name: new RegExp(PLACE) })
      .first()
      .click()
    await fill(
      striker,
      'Paste a code',
      await readDoor(striker, { port: sandbox.port, place: PLACE }),
    )
    await press(striker, 'Scan')
    await seeHeading(striker, 'Access granted ✅')

    // For the next game somebody chips in who has no app.
    const next = await openPhone()
    await signIn(next, 'captain')
    await seeTabs(next)
    await chooseHour(next, { place: PLACE, day: /^\w{3}, \d+ \w{3}$/, hour: '11:00' })
    await press(next, '👥 Mpaka Rovers')
    await next.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await press(next, 'Get a sponsor link')
    await press(next, 'Share the link again')
    const message = await next.evaluate(() => navigator.clipboard.readText())
    const sponsor = await openPhone()
    await sponsor.goto(/http\S+/.exec(message)?.[0] ?? '')
    await fill(sponsor, 'Your name', 'Mama Njeri')
    await fill(sponsor, 'Amount (KES)', '500')
    await fill(sponsor, 'M-Pesa number', '0733 111 222')
    await press(sponsor, 'Pay with M-Pesa')
    await payAs('+254733111222')
    await see(next, '• Mama Njeri — KES 500')
    await next.getByRole('switch', { name: 'Use my ZUVO wallet' }).click()
    await next.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(next, 'Check your phone')
    await payAs(personWith('captain').phone)
    await see(next, 'Booking confirmed!')
  },
}
