import type { Page } from 'playwright-core'

import {
  asShown,
  chooseHour,
  fill,
  followNotice,
  openAt,
  openProfile,
  press,
  pressRow,
  see,
  seeHeading,
  sendId,
  signUp,
} from '../journey'
import type { ServedSandbox } from '../sandbox'
import { amountIn, checkAmount, ofMonth, openReceipt } from './checks'
import type { Chapter } from './day'

const NAME = 'Rehema Nasimiyu'
const WHO = { name: NAME, number: '+254798765411', email: 'rehema@example.com' }
const FLAT = 'Riverside Flat with a Balcony'
const PITCH = 'Rhapta Road Turf'
const TEAM = 'Mpaka Rovers'

const GAME = 'Game tomorrow 20:00'
const GREETING = 'Rehema here. See you tomorrow!'

/** What an invite brings each of the two, in shillings. */
const CREDIT = 200

type Purchase = { price: number; credit: number }

let rehema: Page
let flat: Purchase
let pitch: Purchase
/** What Asha had spent, and had in her wallet, before the day began. */
let before: { spent: number; balance: number }

async function spentBy(phone: Page) {
  await openAt(phone, '/insights')
  return ofMonth(phone, 'Spent')
}

async function balanceOf(phone: Page) {
  await openAt(phone, '/wallet')
  await see(phone, 'AVAILABLE BALANCE')
  const eye = phone.getByRole('button', { name: 'Show balance' })
  if (await eye.isVisible()) await eye.click()
  return phone.getByText('AVAILABLE BALANCE').locator('..')
}

/** Checks what is left of the credit that an invite brought. */
async function checkCredit(phone: Page, used: number) {
  await openAt(phone, '/invite')
  await see(phone, 'Have a promo code?')
  const card = phone.getByText('YOUR BOOKING CREDIT').locator('..')
  if (used < CREDIT) await checkAmount('Credit', card, CREDIT - used)
  else if (await card.isVisible()) throw new Error('Credit is left, though all of it was used')
}

async function checkReceipt(phone: Page, place: string, total: number) {
  await openAt(phone, '/bookings')
  await pressRow(phone, new RegExp(place))
  const receipt = await openReceipt(phone)
  await checkAmount('Receipt', receipt.getByRole('row', { name: /^Total/ }), total)
  await receipt.close()
}

/** Plays ZUVO, who looks at the photos. */
async function approveId(phone: Page, { port }: ServedSandbox) {
  const desk = await phone.context().newPage()
  await desk.goto(`http://localhost:${port}/#controls`)
  await desk
    .locator('.booking', { hasText: `ID of ${NAME}` })
    .getByRole('button', { name: 'Approve' })
    .click()
  await desk.getByText(`ID of ${NAME}`).waitFor({ state: 'detached' })
  await desk.close()
}

/** Pays what the last look at a booking says, with credit taken off. */
async function payForLess(phone: Page): Promise<Purchase> {
  const credit = await amountIn(phone.getByText(asShown(/booking credit applied/)))
  const price = await amountIn(phone.getByText(asShown(/^Confirm & pay KES/)))
  await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
  await phone.getByRole('button', { name: /^Pay KES/ }).click()
  await see(phone, 'Booking confirmed!')
  return { price, credit }
}

/** Says on the team's page that somebody will play, as so many then do. */
async function sayIn(phone: Page, count: number) {
  const question = phone
    .locator('div')
    .filter({ has: phone.getByRole('heading', { name: GAME }) })
    .filter({ has: phone.getByRole('button', { name: '✅ In' }) })
    .last()
  await question.getByRole('button', { name: '✅ In' }).click()
  await question.getByText(`${count} in`, { exact: true }).waitFor()
}

/** Somebody new comes through Asha's invite, and is in Victor's team by the evening. */
export const newcomer: Chapter = {
  '08:00': async ({ phoneOf, newPhone, sandbox }) => {
    const asha = await phoneOf('renter')
    before = {
      spent: await amountIn(await spentBy(asha)),
      balance: await amountIn(await balanceOf(asha)),
    }
    await openProfile(asha)
    await pressRow(asha, /^Invite friends/)
    await pressRow(asha, /^Your code \w+\. Tap to copy the link/)
    await see(asha, 'Link copied')
    const link = await asha.getByText(/^https:.*\/invite\//).innerText()
    await press(asha, 'OK')

    rehema = await newPhone()
    await openAt(rehema, new URL(link).pathname)
    await signUp(rehema, sandbox, WHO)
  },

  '11:00': async ({ phoneOf, sandbox }) => {
    await rehema.getByRole('tab', { name: 'Stays' }).click()
    await rehema.getByRole('button', { name: /List · \d+$/ }).click()
    await pressRow(rehema, new RegExp(`^${FLAT}`))
    await press(rehema, 'Fri, 6 Aug')
    await press(rehema, 'Reserve →')
    await press(rehema, 'I agree to the house rules')
    await press(rehema, 'Verify my ID →')
    await sendId(rehema)
    await press(rehema, 'Done')
    await seeHeading(rehema, '🪪 ID in review')
    await approveId(rehema, sandbox)

    // The booking has waited where it was left, and hears of the check by itself.
    flat = await payForLess(rehema)

    const asha = await phoneOf('renter')
    await followNotice(asha, `KES ${CREDIT} booking credit for you 🎁`)
    await see(asha, 'YOUR BOOKING CREDIT')
    await openAt(asha, '/')
    await chooseHour(asha, { place: PITCH, hour: '10:00' })
    pitch = await payForLess(asha)
  },

  '15:00': async ({ phoneOf }) => {
    await rehema.getByRole('tab', { name: 'Community' }).click()
    await press(rehema, 'Search people, teams, companies and tags')
    await fill(rehema, 'Search the community', 'Mpaka')
    await pressRow(rehema, new RegExp(`^${TEAM}`))
    await fill(rehema, 'Note to the captain (optional)', 'Right wing, free most evenings')
    await press(rehema, '🙋 Ask to join')
    await see(rehema, '⏳ REQUEST SENT')

    const victor = await phoneOf('captain')
    await followNotice(victor, `${NAME} wants to join ${TEAM}`)
    await see(victor, '“Right wing, free most evenings”')
    await press(victor, `Approve ${NAME}`)
    // Her page has waited for it.
    await press(rehema, '💬 Team chat')
    await press(victor, '+ Ask the squad')
    await press(victor, '20:00')
    await pressRow(victor, /^Ask the squad · /)
    await seeHeading(victor, GAME)
  },

  '18:00': async ({ phoneOf }) => {
    await fill(rehema, 'Message', GREETING)
    await press(rehema, 'Send')
    await openAt(rehema, '/teams')
    await pressRow(rehema, new RegExp(`^${TEAM}, \\d+ players$`))
    await sayIn(rehema, 1)

    const asha = await phoneOf('renter')
    await followNotice(asha, `${NAME} · ${TEAM}`)
    await see(asha, GREETING)
  },

  '20:30': async ({ phoneOf }) => {
    const asha = await phoneOf('renter')
    await followNotice(asha, GAME)
    await sayIn(asha, 2)
    await see(asha, NAME)
  },

  '22:30': async ({ phoneOf }) => {
    const asha = await phoneOf('renter')
    const left = Math.max(0, before.balance - pitch.price)
    await checkAmount('Asha spent', await spentBy(asha), before.spent + pitch.price)
    await checkAmount('Asha’s wallet', await balanceOf(asha), left)
    await checkCredit(asha, pitch.credit)
    await checkReceipt(asha, PITCH, pitch.price)

    const deposit = rehema.getByText('Returned after the session ends').locator('../..')
    await checkAmount('Rehema’s wallet', await balanceOf(rehema), 0)
    const held = await amountIn(deposit)
    await checkAmount('Rehema spent', await spentBy(rehema), flat.price - held)
    await checkCredit(rehema, flat.credit)
    await checkReceipt(rehema, FLAT, flat.price)
  },
}
