import type { Page } from 'playwright-core'

import { dayLabel } from '../../src/core/format/dates'
import { addDays, eatDateOf } from '../../src/rules'
import { fill, type Journey, press, see, seeHeading, seeTabs, signIn } from '../journey'

const GARDEN = 'Brookside Garden'
const PLANE = 'Single-engine plane to the Mara'

/** From the Profile tab to the request that waits for an answer. */
async function openRequest(phone: Page, place: string) {
  await phone.getByRole('tab', { name: 'Profile' }).click()
  await phone.getByRole('button', { name: /^Quote requests, Reply within 24 hours/ }).click()
  await phone
    .getByRole('button', { name: new RegExp(place) })
    .filter({ visible: true })
    .click()
  await see(phone, '✓ Free on your calendar')
}

export const journey: Journey = {
  title: 'A couple agrees with a venue on another day and pays, and then asks for a flight',
  async run({ phone, openPhone, sandbox }) {
    const asked = addDays(eatDateOf(Date.now()), 7)
    const agreed = addDays(asked, 1)
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Venues' }).click()
    await phone.getByRole('button', { name: /List · \d+$/ }).click()
    await press(phone, 'Garden')
    await phone.getByRole('button', { name: new RegExp(`^${GARDEN}`) }).click()
    await press(phone, 'Send enquiry →')
    await fill(phone, 'Guests', '80')
    await fill(phone, 'Message to the venue (optional)', 'Is there shade for the guests?')
    await press(phone, 'Send enquiry →')
    await see(phone, 'WAITING FOR QUOTE')

    const venue = await openPhone()
    await signIn(venue, 'venueHost')
    await openRequest(venue, GARDEN)
    await fill(venue, 'Venue hire amount in KES', '90,000')
    await press(venue, 'Send quote · KES 90,000')

    // An open page shows what the other side has done.
    await see(phone, 'QUOTE RECEIVED')
    await press(phone, 'Ask for changes')
    await fill(phone, 'What should change?', 'Could we have the day after?')
    await press(phone, 'Send to the venue')
    await see(phone, /^You asked for changes/)

    await see(venue, 'RENTER ASKED FOR CHANGES')
    await venue.getByRole('button', { name: 'Revise quote' }).first().click()
    await press(venue, 'Propose another time')
    await press(venue, dayLabel(agreed))
    await press(venue, 'Send updated quote · KES 90,000')

    await see(phone, 'UPDATED QUOTE · v2')
    await see(phone, new RegExp(`^${dayLabel(agreed)} · 15:00 – 23:00`))
    await phone.getByRole('button', { name: /^Accept & pay KES/ }).click()
    await phone.getByRole('button', { name: /^Pay KES/ }).click()
    await seeHeading(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await see(phone, 'Booking confirmed!')
    await see(venue, 'BOOKED')

    // The first press leads to the garden's page, the second away from it.
    await phone.getByRole('tab', { name: 'Explore' }).click()
    await phone.getByRole('tab', { name: 'Explore' }).click()
    await phone.getByRole('tab', { name: 'Cars' }).click()
    await press(phone, 'Plane charter')
    await phone.getByRole('button', { name: new RegExp(`^${PLANE}`) }).click()
    await press(phone, 'Request a quote →')
    await fill(phone, 'From', 'Wilson Airport, Nairobi')
    await fill(phone, 'To', 'Keekorok airstrip')
    await fill(phone, 'Passengers', '2')
    await press(phone, 'Request a quote →')
    await see(phone, 'Wilson Airport, Nairobi → Keekorok airstrip')

    const pilot = await openPhone()
    await signIn(pilot, 'pilot')
    await openRequest(pilot, PLANE)
    await fill(pilot, 'Flying time amount in KES', '250000')
    await press(pilot, 'Send quote · KES 250,000')
    await phone.getByRole('button', { name: /^Accept & pay KES/ }).waitFor()
  },
}
