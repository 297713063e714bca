import { fill, press, see, seeTabs, signIn, type Journey } from '../journey'

const CLASS = 'Sunrise yoga on the lawn'

export const journey: Journey = {
  title: 'A pack of classes and a monthly pass are bought, and let somebody in without paying',
  async run({ phone, sandbox }) {
    await signIn(phone, 'captain')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Classes' }).click()
    await phone.getByRole('button', { name: /List · \d+$/ }).click()
    await phone.getByRole('button', { name: new RegExp(CLASS) }).click()

    const joinOnce = async (covered: string | RegExp, how: string) => {
      await phone.getByRole('button', { name: /^Join/ }).first().click()
      await see(phone, covered)
      await fill(phone, 'Emergency contact name', 'Mary Wanjiru')
      await fill(phone, 'Their phone', '0722 000 111')
      await phone.getByRole('checkbox').click()
      await press(phone, how)
      await see(phone, 'GOING ✓')
    }

    await press(phone, 'Get the pack · KES 5,200')
    await see(phone, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(phone, /^✓ 8 of 8 classes left/)
    await joinOnce(/Uses 1 class from your pack/, 'Join with my pack')
    await press(phone, 'See the adventure')
    await see(phone, /^✓ 7 of 8 classes left/)

    await press(phone, 'Get the pass · KES 5,000')
    await see(phone, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(phone, /^✓ Your pass runs until/)
  },
}
