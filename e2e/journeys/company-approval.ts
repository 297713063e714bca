import { chooseHour, press, seeHeading, seeTabs, signIn, type Journey } from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

export const journey: Journey = {
  title: 'Somebody books over their company’s limit, and is in once the approver says yes',
  async run({ phone, openPhone, sandbox }) {
    await signIn(phone, 'booker')
    await seeTabs(phone)
    await chooseHour(phone, { place: PLACE, hour: '11:00' })
    await press(phone, '🏢 Mwamba Freight')
    await press(phone, 'Book & charge Mwamba Freight KES 2,750')
    await seeHeading(phone, 'Send for approval?')
    await press(phone, 'Send for approval')
    await seeHeading(phone, 'Sent for approval')
    await press(phone, 'OK')

    await phone.getByRole('tab', { name: 'Bookings' }).click()
    await phone.getByRole('button', { name: new RegExp(`^${PLACE}.*Pending payment`) }).click()
    await phone.getByText('PENDING PAYMENT', { exact: true }).waitFor()

    const approver = await openPhone()
    await approver.goto(`http://localhost:${sandbox.port}`)
    const request = approver.waitForEvent('popup')
    await approver
      .getByRole('listitem')
      .filter({ hasText: 'Samuel Kiptoo' })
      .filter({ hasText: 'Faith Achieng asks you to approve KES 2,750' })
      .getByRole('link', { name: 'Open link' })
      .click()
    await press(await request, 'Approve')

    await phone.getByText('CONFIRMED', { exact: true }).waitFor()
    await seeHeading(phone, 'Show this at the gate')
  },
}
