import { dayLabel } from '../../src/core/format/dates'
import { addDays, eatDateOf } from '../../src/rules'
import { type Journey, idIn, press, see, seeHeading, seeTabs, signIn } from '../journey'

const PLACE = 'Riverside Flat with a Balcony'

export const journey: Journey = {
  title: 'A guest picks nights at a flat, agrees to its rules and pays, and learns how to arrive',
  async run({ phone, sandbox }) {
    const checkIn = addDays(eatDateOf(Date.now()), 4)
    const checkOut = addDays(checkIn, 3)

    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Stays' }).click()
    await phone.getByRole('button', { name: /List · \d+$/ }).click()
    await phone.getByRole('button', { name: new RegExp(`^${PLACE}`) }).click()

    await press(phone, dayLabel(checkIn))
    await see(phone, '2-night minimum')
    await see(phone, /^2 nights · 2 guests · incl\. cleaning/)
    await press(phone, 'Nights: one more')
    await see(phone, /^3 nights · 2 guests/)
    await press(phone, 'Reserve →')

    await see(phone, new RegExp(`^${dayLabel(checkIn)} from 2 pm → ${dayLabel(checkOut)} by 10 am`))
    await press(phone, 'I agree to the house rules')
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await phone.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')

    await see(phone, 'Booking confirmed!')
    await see(phone, /^The address, how to get in and who to call show here from/)
    const booking = idIn(phone)
    await sandbox.control(`bookings/${booking}/jump`, { to: 'way_in' })
    await see(phone, 'Riverside Drive, Westlands, Nairobi')
    await phone.getByRole('button', { name: '📞 Call Lilian Atieno' }).waitFor()
  },
}
