import type { Page } from 'playwright-core'

import { listingId } from '@sandbox/listings/place'
import { personWith } from '@sandbox/people/seed'

import {
  fill,
  openProfile,
  press,
  pressRow,
  see,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const CHEAP = { key: 'lenana-badminton', title: 'Lenana Road Badminton Hall' }
const DEAR = { key: 'closed-today', title: 'Ojijo Road Squash Courts' }
const SON = '+254700123456'
const PASSWORD = 'padel and 7 samosas'
const TEEN_TABS = ['Explore', 'Bookings', 'Profile']

async function saveCard(phone: Page) {
  const opened = phone.waitForEvent('popup')
  await press(phone, 'Save a card')
  const page = await opened
  await press(page, 'Save card')
  await seeHeading(page, 'Card saved')
  await page.close()
  await see(phone, /^VISA •••• 4010/)
}

async function openAccount(phone: Page, codeFor: (phone: string) => Promise<string>) {
  await press(phone, 'Open an account for my child (13–17)')
  await fill(phone, 'Your child’s phone number', SON)
  await press(phone, 'Send a code to their phone')
  await see(phone, 'Ask your child to read it out.')
  await phone.getByLabel(/^Code sent to/).fill(await codeFor(SON))
  await fill(phone, 'Their full name', 'Kip Chebet')
  await fill(phone, 'Date of birth (YYYY-MM-DD)', '2012-04-23')
  await fill(phone, 'A first password for them', PASSWORD)
  await phone.getByRole('switch', { name: 'I agree' }).click()
  await press(phone, 'Open the account')
  await seeHeading(phone, 'Account opened')
  await press(phone, 'OK')
}

/** From the link to a place to the last look before booking an hour of tomorrow. */
async function chooseHour(son: Page, { key }: typeof CHEAP, hour: string) {
  await son.goto(new URL(`/listing/${listingId(key)}`, son.url()).href)
  await son.getByRole('button', { name: 'Tomorrow' }).last().click()
  await pressRow(son, new RegExp(`^${hour}`))
  await press(son, 'Book now →')
}

/** Books it on his mother. */
async function book(son: Page, place: typeof CHEAP, hour: string) {
  await chooseHour(son, place, hour)
  await pressRow(son, /^Confirm · Esther Chebet pays KES/)
  await pressRow(son, /^Esther Chebet pays KES/)
}

export const journey: Journey = {
  title: 'Esther pays for Daniel and her son within limits, approves more, and ends it',
  async run({ phone, openPhone, sandbox }) {
    await signIn(phone, 'carHost')
    await openProfile(phone)
    await pressRow(phone, /^Family/)
    await saveCard(phone)

    await press(phone, 'Add an adult')
    await fill(phone, 'Their phone number', personWith('newcomer').phone)
    await press(phone, 'Send invite')
    await see(phone, 'INVITED')
    const daniel = await openPhone()
    await signIn(daniel, 'newcomer')
    await openProfile(daniel)
    await pressRow(daniel, /^Family/)
    await see(daniel, 'Esther Chebet wants to pay for your bookings')
    await press(daniel, 'Accept')
    await see(daniel, 'ESTHER CHEBET PAYS')
    await see(phone, 'Daniel Kimani')

    await openAccount(phone, sandbox.codeFor)
    const son = await openPhone()
    await fill(son, 'Email or phone', SON)
    await fill(son, 'Password', PASSWORD)
    await press(son, 'Sign in')
    await seeTabs(son, TEEN_TABS)
    await book(son, CHEAP, '20:00')
    await see(son, '✅ Booking confirmed!')

    await book(son, DEAR, '14:00')
    await seeHeading(son, 'Waiting for Esther Chebet')
    await see(phone, /^Kip Chebet asks you to pay KES/)
    await press(phone, 'Approve')
    await press(phone, 'Pay with M-Pesa')
    await seeHeading(phone, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await see(son, '✅ Booking confirmed!')
    await phone.getByText('Check your phone').waitFor({ state: 'detached' })

    await press(phone, 'Monthly statement')
    await see(phone, new RegExp(` · ${CHEAP.title} · KES`))
    await see(phone, new RegExp(` · ${DEAR.title} · KES`))
    await phone.goBack()

    await pressRow(phone, /^Kip Chebet/)
    await press(phone, 'Pause for now')
    await phone.getByRole('button', { name: 'Resume' }).waitFor()
    await chooseHour(son, CHEAP, '07:00')
    await see(son, /^Your family can’t pay for this one/)

    await press(phone, 'Close their account')
    await press(phone, 'Close account')
    await seeHeading(son, 'Your account was closed')
    await press(son, 'OK')
    await son.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
    await see(phone, 'PEOPLE YOU PAY FOR (1/6)')
  },
}
