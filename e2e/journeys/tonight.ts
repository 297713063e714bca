import { seeTabs, signIn, type Journey } from '../journey'

const DAY_MS = 86_400_000
const TWO_IN_NAIROBI_MS = 11 * 3_600_000

export const journey: Journey = {
  title: 'Somebody looks at what is on, and books a pitch that is free today',
  async run({ phone, sandbox }) {
    // Late in the evening nothing is free any more: for the server it is two in the afternoon.
    const clockOffsetMs = (TWO_IN_NAIROBI_MS - (Date.now() % DAY_MS) + DAY_MS) % DAY_MS
    await sandbox.control('controls', { clockOffsetMs })
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Happening' }).click()

    const slot = phone.getByRole('button', { name: /, free at \d\d:\d\d, KES / }).first()
    const [place = ''] = ((await slot.getAttribute('aria-label')) ?? '').split(', free at ')
    await slot.click()
    await phone.getByRole('heading', { name: place }).filter({ visible: true }).waitFor()
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).waitFor()
  },
}
