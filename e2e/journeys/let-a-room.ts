import { dayLabel } from '../../src/core/format/dates'
import { addDays, eatDateOf } from '../../src/rules'
import {
  addPlacePhotos,
  approvePlace,
  fill,
  idIn,
  openProfile,
  press,
  see,
  seeTabs,
  signIn,
  takePhoto,
  type Journey,
} from '../journey'

const ROOM = 'Quiet room with breakfast'

export const journey: Journey = {
  title: 'Somebody lets a room at home, proves that they may, and a guest finds it',
  async run({ phone, openPhone, sandbox }) {
    await signIn(phone, 'captain')
    await openProfile(phone)
    await press(phone, 'List a space, vehicle or service')
    await phone.getByRole('button', { name: /Stays$/ }).click()
    await press(phone, 'Private room')
    await fill(phone, 'Title *', ROOM)
    await fill(phone, 'Description *', 'A bed, a desk and a view of the jacaranda.')
    await fill(phone, 'Price per night (KES) *', '2,400')
    await press(phone, 'Use my current location')
    await see(phone, /^Pinned at/)
    await phone.getByRole('button', { name: /^Next: / }).click()

    await press(phone, 'Shared with you')
    await fill(phone, 'Cleaning fee (KES)', '2,500')
    await press(phone, 'Save')
    await see(phone, /the cleaning fee can be at most one night’s price/)
    await fill(phone, 'Cleaning fee (KES)', '250')
    await press(phone, 'Save')
    await takePhoto(phone, 'Add a photo of it')
    await see(phone, 'Being checked')
    const id = idIn(phone)
    await press(phone, 'Next: add photos →')
    await addPlacePhotos(phone, 8)
    await press(phone, 'Done — submit for review')
    await approvePlace(sandbox, id, phone)
    await see(phone, '● Live')

    const guest = await openPhone()
    await signIn(guest, 'renter')
    await seeTabs(guest)
    await guest.getByRole('tab', { name: 'Stays' }).click()
    await guest.getByRole('button', { name: /List · \d+$/ }).click()
    await guest.getByRole('button', { name: new RegExp(`^${ROOM}`) }).click()
    await press(guest, dayLabel(addDays(eatDateOf(Date.now()), 3)))
    await see(guest, /^1 night · .+ incl\. cleaning/)
  },
}
