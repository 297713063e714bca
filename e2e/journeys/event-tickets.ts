import { asShown, type Journey, press, see, seeTabs, signIn } from '../journey'

export const journey: Journey = {
  title: 'Somebody buys two tickets of one type for a concert, and finds them under Bookings',
  async run({ phone, sandbox }) {
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Events' }).click()
    await phone.getByRole('button', { name: /List · \d+$/ }).click()
    await press(phone, '🎤 Concert')
    const concert = phone
      .getByText(asShown(/^From KES/))
      .filter({ visible: true })
      .first()
    await concert.click()
    await phone
      .getByRole('button', { name: /^Get (?!tickets)/ })
      .first()
      .click()
    await press(phone, 'One more')
    await press(phone, 'Hold 2 tickets & pay')
    await see(phone, /^(Check your phone|GOING)/)
    await sandbox.answerPrompt('paid').catch(() => {})
    await see(phone, 'GOING ✓')
    await see(phone, 'Show this at the entrance — it covers your whole group.')
    await phone.getByRole('tab', { name: 'Bookings' }).click()
    await see(phone, /Event · 2 spots/)
  },
}
