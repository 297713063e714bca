import {
  asShown,
  chooseHour,
  idIn,
  press,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

export const journey: Journey = {
  title: 'A hold runs out while paying; the same time is found again, and wallet and M-Pesa pay it',
  async run({ phone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await chooseHour(phone, { place: PLACE, hour: '18:00' })

    const time = phone.getByText(asShown(/ · 18:00 – 19:00$/)).filter({ visible: true })
    const payHalf = phone.getByRole('button', { name: / with M-Pesa \+ KES 1,250 wallet$/ })
    const chosen = await time.textContent()
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    await payHalf.click()
    await seeHeading(phone, 'Check your phone')
    const held = idIn(phone)
    await sandbox.control(`bookings/${held}/jump`, { to: 'hold_nearly_over' })
    await seeHeading(phone, 'Slot released')

    await phone.getByRole('tab', { name: 'Bookings' }).click()
    await press(phone, 'Try again')
    await phone
      .getByText(chosen ?? '')
      .filter({ visible: true })
      .waitFor()
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
    // The wallet has its part back from the first try.
    await payHalf.click()
    await seeHeading(phone, 'Check your phone')
    await phone.getByText('KES 1,250 from your ZUVO wallet ✓').waitFor()
    await sandbox.answerPrompt('paid')
    await seeHeading(phone, 'Show this at the gate')
    await phone
      .getByText(chosen ?? '')
      .filter({ visible: true })
      .waitFor()
  },
}
