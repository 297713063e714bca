import type { Page } from 'playwright-core'

import {
  copyTicketCode,
  fill,
  idIn,
  press,
  scanTicket,
  see,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const NIGHT = 'Benga for the borehole'

const pressOne = (phone: Page, name: RegExp) =>
  phone.getByRole('button', { name }).filter({ visible: true }).first().click()

/** The id at the end of the address that a phone shows. */
async function openEvents(phone: Page) {
  await seeTabs(phone)
  await phone.getByRole('tab', { name: 'Events' }).click()
  await pressOne(phone, /List · \d+$/)
}

async function fillTicketType(host: Page, index: number, price: string, quantity: string) {
  await host.getByLabel('Price (KES)', { exact: true }).nth(index).fill(price)
  await host.getByLabel('How many', { exact: true }).nth(index).fill(quantity)
}

/** Two types of ticket, and a goal. */
async function publish(host: Page) {
  await openEvents(host)
  await pressOne(host, /^List an event/)
  await press(host, '🤝 Fundraiser')
  await fill(host, 'Title', NIGHT)
  await fill(host, 'Description', 'Three bands play, and a school gets its water.')
  await host.getByLabel('Map', { exact: true }).filter({ visible: true }).click()
  await fill(host, 'Venue name', 'Lenana Road garden')
  await fillTicketType(host, 0, '1,000', '100')
  await fillTicketType(host, 1, '2,500', '2')
  await host.getByRole('switch', { name: /Accept contributions/ }).click()
  await fill(host, 'Goal (KES, optional)', '20,000')
  await press(host, 'Publish event')
  await see(host, 'Contributions open once ZUVO approves the cause.')
}

async function openNight(phone: Page) {
  await openEvents(phone)
  await press(phone, '🤝 Fundraiser')
  await pressOne(phone, new RegExp(NIGHT))
  await see(phone, 'Tickets')
}

export const journey: Journey = {
  title:
    'An organiser sells tickets for a good cause, lets people in, and has all that the night brought in',
  async run({ phone: host, openPhone, sandbox }) {
    await signIn(host, 'keeper')
    await publish(host)
    await sandbox.control(`activities/${idIn(host)}/cause`)
    await see(host, /^Contributions are paid to your ZUVO wallet/)
    await press(host, '+ Add another date')
    await press(host, 'In 4 weeks')
    await see(host, 'Pick a date')

    const asha = await openPhone()
    await signIn(asha, 'renter')
    await openNight(asha)
    await press(asha, 'Get VIP')
    await press(asha, 'One more')
    await press(asha, 'Hold 2 tickets & pay')
    await see(asha, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(asha, 'GOING ✓')

    const victor = await openPhone()
    await signIn(victor, 'captain')
    await openNight(victor)
    await see(victor, /^Sold out/)
    await pressOne(victor, /Contribute/)
    await press(victor, 'KES 5,000')
    await press(victor, 'Give KES 5,000 with M-Pesa')
    await see(victor, 'Pay KES 5,000')
    await sandbox.answerPrompt('paid')
    await see(victor, 'Thank you!')
    await victor.goBack()
    await see(host, /25% of the goal/)

    // For the later date.
    await victor.getByText('Pick a date').locator('../..').getByRole('button').last().click()
    await press(victor, 'Get Regular')
    await press(victor, 'Hold 1 ticket & pay')
    await see(victor, /^(Check your phone|GOING)/)
    await sandbox.answerPrompt('paid').catch(() => {})
    await see(victor, 'GOING ✓')

    await host.getByRole('tab', { name: 'Profile' }).click()
    await pressOne(host, /^Event sales & payouts/)
    await pressOne(host, new RegExp(`^👥 Guests & check-in: ${NIGHT}`))
    await see(host, 'Asha Wanjiru +1')
    const date = idIn(host)
    await sandbox.control(`activity-dates/${date}/jump`, { to: 'checkin' })
    await press(host, '📷 Scan tickets')
    const code = await copyTicketCode(asha)
    await scanTicket(host, code, /✓ Asha Wanjiru \+1/)
    await scanTicket(
      host,
      await copyTicketCode(victor),
      'That ticket is for a different date or adventure.',
    )
    await scanTicket(host, code, /was already checked in/)
    await press(host, 'Done')
    await see(host, /2 checked in/)

    await sandbox.control(`activity-dates/${date}/jump`, { to: 'payout' })
    // KES 10,000 of tickets and gifts, less 5 %; the ticket for the later date still waits.
    await see(host, 'Paid KES 9,500 to your wallet')
    await host.goBack()
    await see(host, 'KES 950 to be paid out · KES 9,500 paid out · ZUVO’s fees: KES 550')
    await host.goBack()
    await press(host, 'Show balance')
    await see(host, 'KES 9,500')
  },
}
