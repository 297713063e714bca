import type { Page } from 'playwright-core'

import {
  asShown,
  chooseHour,
  exactly,
  fill,
  followNotice,
  openAt,
  press,
  pressRow,
  readReference,
  readDoor,
  scrollTo,
  see,
  seeHeading,
} from '../journey'
import { amountIn, checkAmount, ofMonth, openReceipt } from './checks'
import type { Chapter } from './day'

const PITCH = 'Mpaka Road Five-a-side'
const PITCH_AT = { lat: -1.2659, lng: 36.8062, accuracy: 10 }
const TEAM = 'Mpaka Rovers'
const GAME = `${TEAM} vs Parklands Eagles`
const RESULT = `${TEAM} 2 – 1 Parklands Eagles`

/** What was paid by day, in shillings, for the reckoning at night. */
const paid = { total: 0, own: 0, share: 0, earned: 0 }
const spentBefore = { victor: 0, juma: 0 }
const booking = { ref: '', path: '' }

const button = (phone: Page, name: string | RegExp) => phone.getByRole('button', { name })

/** Copies the code that a phone shows, which another one reads with its camera. */
async function copyCode(phone: Page, name: string) {
  await press(phone, `Copy: ${name}`)
  return phone.evaluate(() => navigator.clipboard.readText())
}

async function scan(phone: Page, code: string) {
  await fill(phone, 'Paste a code', code)
  await press(phone, 'Scan')
}

/** Puts this phone at the pitch. All others stay where they are. */
const goToPitch = (phone: Page) =>
  phone
    .context()
    .route('**/sandbox/position', (route) =>
      route.fulfill({ json: PITCH_AT, headers: { 'access-control-allow-origin': '*' } }),
    )

/** Opens tonight's match as a player does: from the top of the community. */
async function openMatch(phone: Page) {
  await openAt(phone, '/teams')
  await pressRow(phone, new RegExp(`^.*${GAME}.*18:00`, 's'))
}

async function logGoal(phone: Page, scorer: RegExp) {
  await press(phone, '⚽ Goal')
  await phone.getByRole('radiogroup').first().getByRole('radio', { name: scorer }).click()
  await press(phone, 'Save goal')
  await seeHeading(phone, 'Match log')
}

/** A line about tonight's booking in a wallet. */
const lineOf = (phone: Page, title: string) =>
  phone
    .getByText(exactly(title))
    .locator('../..')
    .filter({ hasText: asShown(booking.ref) })

/** The same in Brian's, which is long. */
async function findInWallet(brian: Page, title: string) {
  await openAt(brian, '/wallet')
  const line = lineOf(brian, title)
  await scrollTo(brian, line.first(), { from: brian.getByText('PENDING EARNINGS') })
  return line
}

/** The amounts of the payments that a printed receipt lists. */
async function readReceipt(victor: Page) {
  const receipt = await openReceipt(victor)
  const payments = receipt.getByRole('heading', { name: 'Payments' }).locator('~ table tr')
  await payments.first().waitFor()
  const amounts: number[] = []
  for (const payment of await payments.all()) amounts.push(await amountIn(payment))
  await receipt.close()
  return amounts
}

/** Two teams meet: who books is paid back, all are let in, and both captains agree on the score. */
export const match: Chapter = {
  '08:00': async ({ phoneOf }) => {
    const victor = await phoneOf('captain')
    const juma = await phoneOf('striker')
    for (const phone of [victor, juma]) await openAt(phone, '/insights')
    spentBefore.victor = await amountIn(ofMonth(victor, 'Spent'))
    spentBefore.juma = await amountIn(ofMonth(juma, 'Spent'))

    await openAt(victor, '/')
    await chooseHour(victor, { place: PITCH, day: 'Today', hour: '18:00' })
    await press(victor, `👥 ${TEAM}`)
    await victor.getByRole('radio', { name: /Split with the squad/ }).click()
    for (const name of ['Juma Hamisi', 'Linet Nekesa']) {
      await victor.getByRole('checkbox', { name }).click()
    }
    paid.total = await amountIn(button(victor, /^Confirm & pay KES/))
    await button(victor, /^Confirm & pay KES/).click()
    await button(victor, /^Pay KES .* from my wallet$/).click()
    await see(victor, 'Booking confirmed!')
    booking.path = new URL(victor.url()).pathname
    booking.ref = await readReference(victor)
    await see(victor, 'SPLIT PAYMENT · COMPLETE')
    paid.own = await amountIn(victor.getByText('You (paid)').locator('..'))
  },

  '11:00': async ({ phoneOf }) => {
    const [victor, juma, linet] = [
      await phoneOf('captain'),
      await phoneOf('striker'),
      await phoneOf('keeper'),
    ]
    paid.share = (paid.total - paid.own) / 2
    const share = `KES ${paid.share}`
    await followNotice(victor, /All shares are paid/)
    await see(victor, 'SPLIT PAYMENT · COMPLETE')
    for (const phone of [juma, linet]) {
      await followNotice(phone, `Your share of the game: ${share}`)
      await see(phone, 'YOUR TEAMS')
      await followNotice(phone, `${TEAM}: are you in?`)
      await seeHeading(phone, `Game at ${PITCH}`)
      await button(phone, '✅ In').first().click()
    }
    await openAt(juma, '/insights')
    await checkAmount('Juma’s July', ofMonth(juma, 'Spent'), spentBefore.juma + paid.share)

    await openAt(victor, '/teams')
    await pressRow(victor, new RegExp(`^${TEAM}`))
    await see(victor, '2 in')
    await press(victor, '+ New match')
    await fill(victor, 'Their team', 'parklands')
    await pressRow(victor, /^Parklands Eagles, /)
    await pressRow(victor, new RegExp(`^📅 .+ · ${PITCH}$`))
    await press(victor, 'Create match')
    await see(victor, /^Check-in opens 17:45/)
  },

  '18:00': async ({ phoneOf, sandbox }) => {
    const [victor, juma, linet, collins, brian] = [
      await phoneOf('captain'),
      await phoneOf('striker'),
      await phoneOf('keeper'),
      await phoneOf('rival'),
      await phoneOf('owner'),
    ]
    for (const phone of [juma, brian]) await goToPitch(phone)

    paid.earned = await amountIn(await findInWallet(brian, booking.ref))

    // Brian lets Victor in, and Juma reads the code at the entrance.
    await openAt(victor, booking.path)
    await openAt(brian, '/bookings?tab=hosting')
    await button(brian, new RegExp(`${PITCH}.*18:00`, 's'))
      .first()
      .click()
    await press(brian, "Scan renter's QR")
    await scan(brian, await copyCode(victor, 'Check-in code'))
    await see(brian, 'Victor Barasa checked in')
    await openAt(juma, '/bookings')
    await button(juma, new RegExp(PITCH)).first().click()
    await scan(juma, await readDoor(juma, { port: sandbox.port, place: PITCH }))
    await seeHeading(juma, 'Access granted ✅')

    await openMatch(victor)
    await press(victor, 'Show team QR')
    const code = await copyCode(victor, 'Team QR')
    await press(victor, 'Done')
    for (const phone of [juma, linet]) {
      await openMatch(phone)
      await press(phone, '📷 Scan team QR to check in')
      await scan(phone, code)
      await see(phone, 'You’re checked in ✅')
    }
    await pressRow(victor, /^Victor.*, not checked in/)
    await followNotice(collins, GAME)
    for (const name of ['Collins', 'Felix', 'Ian']) {
      await pressRow(collins, new RegExp(`^${name}.*, not checked in`))
    }

    await press(victor, '⚽ Kick off')
    await see(collins, /^● LIVE/)
    await logGoal(victor, /^Juma/)
    await logGoal(collins, /^Felix/)
    await logGoal(victor, /^Juma/)
    await see(collins, '2 – 1')
    await press(victor, 'End match')
    await victor.getByRole('dialog').getByRole('button', { name: 'End match' }).click()
    await see(victor, 'Enter the result')
  },

  '20:30': async ({ phoneOf }) => {
    const [victor, juma, linet, collins] = [
      await phoneOf('captain'),
      await phoneOf('striker'),
      await phoneOf('keeper'),
      await phoneOf('rival'),
    ]
    await press(victor, '✅ Confirm 2–1 result')
    await see(victor, /^Waiting for Parklands Eagles/)
    await followNotice(collins, new RegExp(`${RESULT}.*That’s what ${TEAM} say`, 's'))
    await press(collins, '✅ Confirm 2–1 result')
    await see(collins, '🎉 Result confirmed')

    await followNotice(victor, new RegExp(`${RESULT}.*the result is confirmed`, 's'))
    await press(victor, '📤 Share result cards')
    await press(victor, `📣 Post to ZUVO Wall as ${TEAM}`)
    await press(victor, 'OK')
    for (const phone of [juma, linet, collins]) {
      await openAt(phone, '/teams')
      await see(phone, new RegExp(`^⚽ ${TEAM} beat Parklands Eagles 2–1`))
    }
  },

  '22:30': async ({ phoneOf }) => {
    const [victor, brian] = [await phoneOf('captain'), await phoneOf('owner')]
    await openAt(victor, '/insights')
    await checkAmount('Victor’s July', ofMonth(victor, 'Spent'), spentBefore.victor + paid.own)
    await openAt(victor, '/wallet')
    await checkAmount('What Victor paid', lineOf(victor, 'Used on a booking'), paid.total)
    await checkAmount('What he got back', lineOf(victor, 'Teammate share'), paid.share)
    await openAt(victor, booking.path)
    const receipt = await readReceipt(victor)
    if (String(receipt) !== String([paid.own, paid.share, paid.share])) {
      throw new Error(`The receipt lists payments of KES ${receipt.join(', ')}`)
    }
    await checkAmount('What Brian earned', await findInWallet(brian, 'Earnings'), paid.earned)
  },
}
