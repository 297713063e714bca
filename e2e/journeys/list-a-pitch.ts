import {
  addPlacePhotos,
  fill,
  idIn,
  openProfile,
  press,
  see,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PITCH = 'Acacia Yard Five-a-side'

export const journey: Journey = {
  title: 'Somebody lists a first pitch, mends what ZUVO sends back, and a renter books it',
  async run({ phone, openPhone, sandbox }) {
    await signIn(phone, 'captain')
    await openProfile(phone)
    await press(phone, 'List a space, vehicle or service')
    await fill(phone, 'Title *', 'Pitch')
    await fill(phone, 'Description *', 'Short turf with lights, behind the old mill.')
    await fill(phone, 'Per hour (KES)', '2,400')
    await press(phone, 'Use my current location')
    await see(phone, /^Pinned at/)
    await press(phone, 'Next: add photos →')

    await phone.getByText('0 / 4 minimum — add 4 more').waitFor()
    await addPlacePhotos(phone, 4)
    const id = idIn(phone)
    await press(phone, 'Done — submit for review')

    await phone.getByText('Waiting for ZUVO review — usually within a day').waitFor()
    await press(phone, '⚙️ Manage · block times · price')
    await phone.getByText('WITH ZUVO FOR REVIEW').waitFor()
    await sandbox.control(`listings/${id}/review`, {
      reasons: ['title'],
      note: 'Whose pitch is it?',
    })
    await see(phone, /^ZUVO SENT THIS BACK/)
    await phone.getByText('Whose pitch is it?').waitFor()
    await phone.getByRole('tab', { name: 'Details' }).click()
    await fill(phone, 'Title', PITCH)
    await press(phone, 'Save & resubmit for review')
    await phone.getByText('WITH ZUVO FOR REVIEW').waitFor()
    await sandbox.control(`listings/${id}/review`)
    await phone.getByText('● Live').filter({ visible: true }).waitFor()

    const renter = await openPhone()
    await signIn(renter, 'renter')
    await seeTabs(renter)
    await press(renter, 'Pitch')
    await renter.getByRole('button', { name: /List · \d+$/ }).click()
    await renter.getByRole('button', { name: new RegExp(`^${PITCH}`) }).click()
    await press(renter, 'Tomorrow')
    await renter.getByRole('button', { name: /^18:00/ }).click()
    await press(renter, 'Book now →')
    await renter.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await renter.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(renter, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await seeHeading(renter, 'Show this at the gate')
  },
}
