import { lineOf } from '../connection'
import { fill, type Journey, press, see, seeTabs, signIn } from '../journey'

export const journey: Journey = {
  title:
    'Somebody finds a class on the map, joins it with friends, has its code without a connection, and cancels with a refund',
  async run({ phone, sandbox }) {
    const line = await lineOf(phone, sandbox)
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Classes' }).click()
    await press(phone, '🧘 Yoga')
    await press(phone, 'Sunrise yoga on the lawn')
    await phone.getByRole('button', { name: /^Sunrise yoga on the lawn, / }).click()
    await phone.getByRole('button', { name: /^Join/ }).first().click()

    await fill(phone, 'Emergency contact name', 'Mary Wanjiru')
    await fill(phone, 'Their phone', '0722 000 111')
    await phone.getByRole('checkbox').click()
    // More than the wallet has.
    await press(phone, 'One more')
    await press(phone, 'One more')
    await press(phone, 'Hold 3 spots & pay')
    await see(phone, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(phone, 'GOING ✓')

    const code = phone.getByRole('button', { name: /Ticket code/ })
    await code.waitFor()
    await line.cut()
    await phone.reload()
    await code.waitFor()
    await line.mend()

    await press(phone, 'Cancel ticket')
    await phone.getByRole('dialog').getByRole('button', { name: 'Cancel ticket' }).click()
    await see(phone, 'CANCELLED')
    await see(phone, 'Refunded to wallet')
  },
}
