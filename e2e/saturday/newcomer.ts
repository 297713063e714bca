import type { Page } from 'playwright-core'

import {
  chooseHour,
  fill,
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
type Money = { spent: number; balance: number; credit: number }

let rehema: Page
let flat: Purchase
let pitch: Purchase
/** What Asha had in the morning. */
let morning: Money

/** The first shillings in a text: "KES 1,250 available" is 1250. */
const shillingsIn = (text: string) => Number(/KES\s([\d,]+)/.exec(text)?.[1]?.replaceAll(',', ''))

const amountIn = async (phone: Page, text: RegExp) =>
  shillingsIn(await phone.getByText(text).filter({ visible: true }).first().innerText())

/** What stands in a card with this caption. */
const amountUnder = async (phone: Page, caption: string) =>
  shillingsIn(
    await phone
      .getByText(caption, { exact: true })
      .filter({ visible: true })
      .locator('..')
      .innerText(),
  )

/** What somebody has spent this month, and has left to spend, as their phone tells it. */
async function moneyOf(phone: Page): Promise<Money> {
  await openAt(phone, '/insights')
  const spent = await amountIn(phone, /^July 2027 · KES/)
  await openAt(phone, '/invite')
  await see(phone, 'Have a promo code?')
  const hasCredit = await phone.getByText('YOUR BOOKING CREDIT').isVisible()
  const credit = hasCredit ? await amountUnder(phone, 'YOUR BOOKING CREDIT') : 0
  await openAt(phone, '/wallet')
  await see(phone, 'AVAILABLE BALANCE')
  const eye = phone.getByRole('button', { name: 'Show balance' })
  if (await eye.isVisible()) await eye.click()
  const balance = await amountUnder(phone, 'AVAILABLE BALANCE')
  return { spent, balance, credit }
}

/** The deposit in the wallet that comes back after the stay. */
const heldFor = async (phone: Page) =>
  shillingsIn(
    await phone
      .locator('div', { hasText: 'Returned after the session ends' })
      .filter({ hasText: 'KES' })
      .last()
      .innerText(),
  )

async function receiptTotal(phone: Page, place: string) {
  await openAt(phone, '/bookings')
  await pressRow(phone, new RegExp(place))
  const opening = phone.waitForEvent('popup')
  await press(phone, 'View / print receipt')
  const receipt = await opening
  const total = await receipt.getByRole('row', { name: /^Total/ }).innerText()
  await receipt.close()
  return shillingsIn(total)
}

function compare<Figures extends object>(whose: string, shown: Figures, expected: Figures) {
  const [is, should] = [shown, expected].map((figures) => JSON.stringify(figures))
  if (is !== should) throw new Error(`${whose}: ${is}, and not ${should}`)
}

/** Follows a notice in the inbox, where it has to stand once. */
async function followNotice(phone: Page, words: string) {
  await openAt(phone, '/notifications')
  const notices = phone.getByRole('button', { name: words }).filter({ visible: true })
  await notices.first().waitFor()
  if ((await notices.count()) > 1) throw new Error(`Told more than once: ${words}`)
  await notices.click()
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
  const credit = await amountIn(phone, /booking credit applied/)
  const price = await amountIn(phone, /^Confirm & pay KES/)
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
    morning = await moneyOf(asha)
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
    compare('Asha', await moneyOf(asha), {
      spent: morning.spent + pitch.price,
      balance: Math.max(0, morning.balance - pitch.price),
      credit: morning.credit + CREDIT - pitch.credit,
    })

    const night = await moneyOf(rehema)
    const deposit = await heldFor(rehema)
    compare('Rehema', night, {
      spent: flat.price - deposit,
      balance: 0,
      credit: CREDIT - flat.credit,
    })
    compare('Her receipt', { total: await receiptTotal(rehema, FLAT) }, { total: flat.price })
  },
}
