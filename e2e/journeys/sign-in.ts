import { seeTabs, signIn, type Journey } from '../journey'

export const journey: Journey = {
  title: 'Someone signs in with phone number and password, and stays signed in',
  async run({ phone }) {
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.reload()
    await seeTabs(phone)
  },
}
