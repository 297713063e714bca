import type { Page } from 'playwright-core'

import { listingId } from '@sandbox/listings/place'

import {
  asShown,
  fill,
  followNotice,
  idIn,
  openAt,
  press,
  pressRow,
  recordCar,
  see,
  seeTabs,
  signIn,
} from '../journey'
import { amountIn, checkAmount, ofMonth, openReceipt } from './checks'
import type { Chapter, Day } from './day'

const CAR = listingId('silver-saloon')
const PARKING = listingId('muthithi-parking')
const REMARK = 'A small dent on the boot'

/** Zawadi's limit for a month, in shillings. */
const LIMIT = 6000

/** What was paid by day, in shillings, and where. Each hour adds to it. */
const paid = { car: 0, deposit: 0, court: 0, parking: 0 }
const spentBefore = { byWanjiku: 0, forZawadi: 0, forRuth: 0 }
const booking = { car: '', court: '', parking: '' }
let court = ''

const lineOf = (phone: Page, label: string) => phone.getByText(label, { exact: true }).locator('..')

const statementOf = (phone: Page, name: string) =>
  phone.getByRole('heading', { name: new RegExp(`^${name} · KES`) })

/** Takes somebody's phone to a place. The sandbox's own position would move everybody's. */
async function standAt(phone: Page, place: string, { sandbox }: Day) {
  const reply = await fetch(`http://localhost:${sandbox.port}/v1/listings/${place}`)
  const { latitude, longitude } = (await reply.json()) as Record<'latitude' | 'longitude', number>
  const json = { lat: latitude, lng: longitude, accuracy: 10 }
  await phone.route('**/sandbox/position', (route) => route.fulfill({ json }))
}

async function checkIn(phone: Page, [id, place]: [booking: string, place: string], day: Day) {
  await standAt(phone, place, day)
  await openAt(phone, `/booking/${id}`)
  await press(phone, "📍 I'm here — check in with GPS")
  await see(phone, '● SESSION ACTIVE')
}

/** From a place's page to the last look before booking some hours of today. */
async function chooseHours(phone: Page, hour: string, length: string) {
  await phone.getByRole('button', { name: 'Today' }).last().click()
  await pressRow(phone, new RegExp(`^${hour}`))
  await press(phone, length)
  await press(phone, 'Book now →')
}

/** Gives the booking's id. */
async function seeConfirmed(phone: Page) {
  await see(phone, '✅ Booking confirmed!')
  return idIn(phone)
}

async function hireCar({ phoneOf }: Day) {
  const wanjiku = await phoneOf('parent')
  await openAt(wanjiku, '/insights')
  spentBefore.byWanjiku = await amountIn(ofMonth(wanjiku, 'Spent'))
  await openAt(wanjiku, '/family/statement')
  spentBefore.forZawadi = await amountIn(statementOf(wanjiku, 'Zawadi Njeri'))
  spentBefore.forRuth = await amountIn(statementOf(wanjiku, 'Ruth Akinyi'))

  await openAt(wanjiku, `/listing/${CAR}`)
  await press(wanjiku, 'By the hour')
  await chooseHours(wanjiku, '11:00', '8 hrs')
  await pressRow(wanjiku, /^Confirm & pay KES/)
  await pressRow(wanjiku, /^Pay KES/)
  booking.car = await seeConfirmed(wanjiku)
  paid.deposit = await amountIn(lineOf(wanjiku, 'Deposit (held)'))
  paid.car = (await amountIn(lineOf(wanjiku, 'Total paid'))) - paid.deposit
}

/** Nobody has answered Zawadi's last request, so she asks for the same court today. */
async function askForCourt(zawadi: Page) {
  await followNotice(zawadi, /Not approved in time/)
  await see(zawadi, 'NOT APPROVED')
  await zawadi.getByRole('heading', { name: 'Chui Padel' }).click()
  await see(zawadi, 'Choose a time')
  court = idIn(zawadi)
  await chooseHours(zawadi, '15:00', '3 hrs')
  await pressRow(zawadi, /^Confirm · Wanjiku Njeri pays KES/)
  await pressRow(zawadi, /^Wanjiku Njeri pays KES/)
  await see(zawadi, 'Waiting for Wanjiku Njeri')
}

/** Esther has another phone for her cars. */
async function takeEsthersPhone({ newPhone }: Day) {
  const phone = await newPhone()
  await signIn(phone, 'carHost')
  await seeTabs(phone)
  return phone
}
let esthers: Promise<Page> | undefined

/** With the car's photos in front of her, Wanjiku hears of Zawadi's wish, and comes back to them. */
async function pickUpCar(day: Day) {
  const [wanjiku, zawadi, esther] = await Promise.all([
    day.phoneOf('parent'),
    day.phoneOf('teen'),
    (esthers = takeEsthersPhone(day)),
  ])
  await openAt(esther, `/booking/${booking.car}`)
  await pressRow(esther, /^📸 .* photos$/)
  await recordCar(esther, '47243')
  await followNotice(wanjiku, /Check the photos and sign/)
  await fill(wanjiku, 'Your remark (optional)', REMARK)

  const wish = wanjiku.getByText(asShown(/^Zawadi Njeri asks for KES/)).locator('..')
  await Promise.all([
    wish.getByRole('button', { name: 'Open', exact: true }).click(),
    askForCourt(zawadi),
  ])
  await press(wanjiku, 'Approve')
  await press(wanjiku, 'Pay with Visa •••• 4010')
  booking.court = await seeConfirmed(zawadi)
  paid.court = await amountIn(lineOf(zawadi, 'Total paid'))

  await wanjiku.goBack()
  await press(wanjiku, '✍️ Sign with my remark')
  await see(esther, `Renter’s remark: “${REMARK}”`)
  // Who signs for a car has it.
  await openAt(wanjiku, `/booking/${booking.car}`)
  await see(wanjiku, '● SESSION ACTIVE')
}

async function parkOnWanjiku({ phoneOf }: Day) {
  const ruth = await phoneOf('attendant')
  await openAt(ruth, `/listing/${PARKING}`)
  await chooseHours(ruth, '15:00', '3 hrs')
  await press(ruth, '👨‍👧 Wanjiku Njeri pays')
  await pressRow(ruth, /^Confirm · Wanjiku Njeri pays KES/)
  await pressRow(ruth, /^Wanjiku Njeri pays KES/)
  booking.parking = await seeConfirmed(ruth)
  paid.parking = await amountIn(lineOf(ruth, 'Total paid'))
}

async function bringCarBack(day: Day) {
  const wanjiku = await day.phoneOf('parent')
  const esther = await (esthers ?? takeEsthersPhone(day))
  await openAt(wanjiku, `/booking/${booking.car}`)
  await press(wanjiku, 'End session')
  await wanjiku.getByRole('dialog').getByRole('button', { name: 'End session' }).click()
  await see(wanjiku, '✓ Session complete')

  await followNotice(esther, /Take the return photos/)
  await recordCar(esther, '47301')
  await pressRow(wanjiku, /^✍️ Review & sign/)
  await press(wanjiku, '✍️ Sign — these photos are accurate')
  await see(esther, /^SIGNED BY RENTER/)
  await openAt(esther, `/booking/${booking.car}`)
  await press(esther, 'Release deposit & payout now')
  await press(esther, 'Release')
  await openAt(wanjiku, `/booking/${booking.car}`)
  await see(wanjiku, /deposit was returned to your ZUVO wallet/)
}

/** All that was paid, as each of them sees it. */
async function countMoney({ phoneOf }: Day) {
  const [wanjiku, zawadi] = await Promise.all([phoneOf('parent'), phoneOf('teen')])
  const forZawadi = spentBefore.forZawadi + paid.court
  const forRuth = spentBefore.forRuth + paid.parking
  await openAt(wanjiku, '/family/statement')
  await checkAmount('Spent for Zawadi', statementOf(wanjiku, 'Zawadi Njeri'), forZawadi)
  await checkAmount('Spent for Ruth', statementOf(wanjiku, 'Ruth Akinyi'), forRuth)
  await checkAmount(
    'Spent for both',
    wanjiku.getByText(asShown(/^KES [\d,]+ paid$/)),
    forZawadi + forRuth,
  )
  await openAt(zawadi, '/family')
  await checkAmount(
    'Left for Zawadi',
    zawadi.getByText(asShown(/left this month$/)),
    LIMIT - forZawadi,
  )

  const today = paid.car + paid.court + paid.parking
  await openAt(wanjiku, '/insights')
  await checkAmount('Spent', ofMonth(wanjiku, 'Spent'), spentBefore.byWanjiku + today)
  await openAt(wanjiku, `/booking/${booking.car}`)
  const receipt = await openReceipt(wanjiku)
  await checkAmount('On the receipt', lineOf(receipt, 'Total'), paid.car + paid.deposit)
  await checkAmount('Refunded on the receipt', lineOf(receipt, 'Refunded'), paid.deposit)
  await receipt.close()

  await openAt(wanjiku, '/wallet')
  await press(wanjiku, 'Show balance')
  await checkAmount('In the wallet', lineOf(wanjiku, 'AVAILABLE BALANCE'), paid.deposit)
}

/** Wanjiku hires a car. Zawadi plays and Ruth parks on her money. */
export const family: Chapter = {
  '08:00': hireCar,
  '11:00': async (day) => void (await Promise.all([pickUpCar(day), parkOnWanjiku(day)])),
  '15:00': async (day) => {
    const [zawadi, ruth] = await Promise.all([day.phoneOf('teen'), day.phoneOf('attendant')])
    await Promise.all([
      checkIn(zawadi, [booking.court, court], day),
      checkIn(ruth, [booking.parking, PARKING], day),
    ])
  },
  '18:00': bringCarBack,
  '22:30': countMoney,
}
