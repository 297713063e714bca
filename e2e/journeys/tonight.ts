import { seeHeading, seeTabs, signIn, type Journey } from '../journey'

export const journey: Journey = {
  title: 'Somebody looks at what is on, and books a pitch that is free today',
  async run({ phone, sandbox }) {
    await sandbox.makeItAfternoon()
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Happening' }).click()

    const slot = phone.getByRole('button', { name: /, free at \d\d:\d\d, KES / }).first()
    const [place = ''] = ((await slot.getAttribute('aria-label')) ?? '').split(', free at ')
    await slot.click()
    await seeHeading(phone, place)
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).waitFor()
  },
}
