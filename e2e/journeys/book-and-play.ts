import { fill, press, seeHeading, seeTabs, signIn, type Journey } from '../journey'

export const journey: Journey = {
  title: 'A renter finds a pitch, pays at the second try, is let in, plays on, and both review',
  async run({ phone, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await signIn(phone, 'renter')
    await seeTabs(phone)

    await press(phone, 'Pitches')
    await press(phone, 'Filters')
    await press(phone, '★ 4.5+')
    await phone.getByRole('button', { name: /^Show \d+ places?$/ }).click()
    await phone.getByRole('button', { name: /^Kindaruma Road Five-a-side, KES/ }).click()
    await phone.getByRole('button', { name: /^Kindaruma Road Five-a-side.* away/ }).click()

    await press(phone, 'Tomorrow')
    await press(phone, '6:00pm')
    await press(phone, 'Book now →')
  },
}
