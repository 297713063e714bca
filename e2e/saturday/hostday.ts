import type { Page } from 'playwright-core'

import {
  fill,
  openAt,
  openProfile,
  press,
  pressRow,
  scrollTo,
  see,
  seeHeading,
  seeTabs,
  signIn,
  takeOnManager,
} from '../journey'
import type { Chapter, Day } from './day'

const COURT = 'Wood Avenue Basketball Court'
const QUESTION = 'Can we use the balls at the desk?'
const ANSWER = 'Yes, Joseph gives you one.'
const COMPLAINT = 'One of the hoops was broken, so we had half of the court.'
const REPLY = 'It broke in the hour before, and nobody could mend it.'
const REASON = 'They could use half of the court, so half of the rental goes back.'

/** What was paid by day, in shillings, and what it was for. Each hour adds to it. */
const bill = { overtime: 0, hour: 0, more: 0, refund: 0, spentBefore: 0, booking: '' }

/** The amount in "Pay KES 1,050 with M-Pesa"; the last one of several. */
function kesIn(text: string | null): number {
  const amount = text?.match(/KES\W*\d[\d,]*/g)?.at(-1)
  if (!amount) throw new Error(`No amount in "${text}"`)
  return Number(amount.replace(/\D/g, ''))
}

/** Presses a button that names a price, and gives that. */
async function pressPrice(phone: Page, name: RegExp): Promise<number> {
  const button = phone.getByRole('button', { name }).filter({ visible: true })
  const price = kesIn(await button.innerText())
  await button.click()
  return price
}

/** The amount beside or below a label. */
const besides = async (phone: Page, label: string | RegExp) =>
  kesIn(
    await phone
      .getByText(label, { exact: true })
      .filter({ visible: true })
      .first()
      .locator('..')
      .innerText(),
  )

function agree(what: string, found: number, expected: number) {
  if (found !== expected) throw new Error(`${what}: KES ${found} in place of ${expected}`)
}

/** Opens what somebody has been told of, from their inbox. There may be more about other bookings. */
async function openNews(phone: Page, title: string, about = `${COURT} · Sat, 31 Jul · 15:00`) {
  await openAt(phone, '/notifications')
  await pressRow(phone, new RegExp(`${title}.*${about}`))
}

const openBooking = (phone: Page) => openAt(phone, `/booking/${bill.booking}`)

async function spentThisMonth(kevin: Page) {
  await openAt(kevin, '/insights')
  return besides(kevin, 'Spent in Jul')
}

/** Kevin pays for having stayed too long yesterday, and may book that court again. */
async function bookAgain({ phoneOf }: Day) {
  const [kevin, brian] = await Promise.all([phoneOf('latecomer'), phoneOf('owner')])
  bill.spentBefore = await spentThisMonth(kevin)
  await kevin.getByRole('tab', { name: 'Bookings' }).click()
  await pressRow(kevin, /^Overtime to pay/)
  bill.overtime = await pressPrice(kevin, /^Pay KES/)
  await openNews(brian, 'overtime paid', COURT)
  await see(brian, `Includes KES ${bill.overtime} overtime (25 min).`)

  await kevin.getByRole('link', { name: new RegExp(COURT) }).click()
  await press(kevin, '15:00')
  await press(kevin, 'Book now →')
  await kevin.getByRole('button', { name: /^Confirm & pay KES/ }).click()
  bill.hour = await pressPrice(kevin, /^Pay KES/)
  await seeHeading(kevin, 'Show this at the gate')
  bill.booking = new URL(kevin.url()).pathname.split('/').at(-1) ?? ''

  await openNews(brian, 'New booking')
  await see(brian, '15:00 – 16:00')
  await press(kevin, '💬 Message the owner')
  await fill(kevin, 'Message', QUESTION)
  await press(kevin, 'Send')
  await brian.getByRole('tab', { name: 'Messages' }).click()
  await pressRow(brian, new RegExp(`^${COURT}.*1 unread$`))
  await see(brian, QUESTION)
  await fill(brian, 'Message', ANSWER)
  await press(brian, 'Send')
  await see(kevin, ANSWER)
}

async function findHelp({ phoneOf }: Day) {
  const [brian, joseph] = await Promise.all([phoneOf('owner'), phoneOf('manager')])
  await Promise.all([openAt(brian, '/me'), openProfile(joseph)])
  await takeOnManager(brian, joseph, COURT)
  await see(brian, 'Joseph Maina')
}

/** Joseph lets Kevin in, who plays half an hour longer than he meant to. */
async function play({ phoneOf, sandbox }: Day) {
  const [kevin, joseph] = await Promise.all([phoneOf('latecomer'), phoneOf('manager')])
  await sandbox.control(`bookings/${bill.booking}/arrive`)
  await openAt(joseph, '/team')
  await pressRow(joseph, new RegExp(COURT))
  await joseph.getByText(/^15:00–16:00 · Kevin Mutua/).click()
  await press(joseph, "Scan renter's QR")
  await openBooking(kevin)
  await press(kevin, 'Copy: Check-in code')
  await fill(joseph, 'Paste a code', await kevin.evaluate(() => navigator.clipboard.readText()))
  await press(joseph, 'Scan')
  await see(joseph, 'Kevin Mutua checked in')

  bill.more = await pressPrice(kevin, /^\+30 min/)
  await press(kevin, 'Pay with M-Pesa')
  await see(kevin, 'Started 15:00 · ends 16:30 · extended ✓')
  const brian = await phoneOf('owner')
  await openNews(brian, 'Booking extended')
  await see(brian, 'Started 15:00 · ends 16:30')
}

async function complain({ phoneOf }: Day) {
  const kevin = await phoneOf('latecomer')
  await openNews(kevin, 'Session complete')
  bill.refund = (await besides(kevin, 'Rental')) / 2
  await pressRow(kevin, /^Report an issue/)
  await press(kevin, '📋 Not as described')
  await fill(kevin, 'Describe what happened *', COMPLAINT)
  await fill(kevin, 'How much are you claiming? (KES)', `${bill.refund}`)
  await press(kevin, 'Submit dispute')
  await see(kevin, 'Decision expected by')
}

async function reply({ phoneOf }: Day) {
  const brian = await phoneOf('owner')
  await openNews(brian, 'An issue was reported')
  await see(brian, COMPLAINT)
  agree('Claimed, as Brian reads it', await besides(brian, 'Claimed'), bill.refund)
  await fill(brian, 'Message', REPLY)
  await press(brian, 'Send')
  await see(brian, /^You · 20:3\d$/)
}

/** Gives Brian's part of the rental, as Wangari sees it. */
async function decide(wangari: Page): Promise<number> {
  await openProfile(wangari)
  await pressRow(wangari, /^Disputes queue/)
  await pressRow(wangari, new RegExp(COURT))
  await see(wangari, REPLY)
  const share = kesIn(await wangari.getByText(/owner share/).innerText())
  await press(wangari, 'split')
  await fill(wangari, 'Refund to renter (KES)', `${bill.refund}`)
  await fill(wangari, 'Reason (shared with both parties)', REASON)
  await press(wangari, 'Submit decision')
  await see(wangari, 'Split decision')
  return share
}

async function readDecision(phone: Page, who: string) {
  await openNews(phone, 'Dispute decided', REASON)
  await see(phone, REASON)
  agree(`The refund, as ${who} reads it`, await besides(phone, 'Refund to renter'), bill.refund)
}

async function checkKevin(kevin: Page) {
  const paid = bill.hour + bill.more
  await readDecision(kevin, 'Kevin')
  await openBooking(kevin)
  agree('Kevin’s booking', await besides(kevin, 'Total paid'), paid)
  agree('Its refund', await besides(kevin, 'Refunded to wallet'), bill.refund)

  const opened = kevin.waitForEvent('popup')
  await press(kevin, 'View / print receipt')
  const receipt = await opened
  agree('Kevin’s receipt', await besides(receipt, 'Total'), paid)
  agree('The refund on it', await besides(receipt, 'Refunded'), bill.refund)
  await receipt.close()

  await openAt(kevin, '/wallet')
  const line = kevin.getByText('Dispute refund').locator('../..')
  agree('Kevin’s wallet', kesIn(await line.innerText()), bill.refund)
  const spent = bill.spentBefore + bill.overtime + paid - bill.refund
  agree('Kevin’s insights', await spentThisMonth(kevin), spent)
}

async function checkBrian(brian: Page, share: number) {
  await readDecision(brian, 'Brian')
  await openBooking(brian)
  const reference = (await brian.getByText(/^Ref: /).innerText()).replace('Ref: ', '')
  await openAt(brian, '/wallet')
  const line = brian.getByText(new RegExp(`^${reference} · `))
  await scrollTo(brian, line, { from: brian.getByText('PENDING EARNINGS') })
  const earned = kesIn(await line.locator('../..').innerText())
  agree('What Brian has earned', earned, share - bill.refund)

  await openAt(brian, '/owner/listings')
  const insights = brian.getByRole('button', { name: /Insights/ })
  const court = brian
    .locator('div', { has: brian.getByRole('heading', { name: COURT }) })
    .filter({ has: insights })
    .last()
  await scrollTo(brian, court, { from: brian.getByText('⚙️ Manage · block times · price') })
  const month = kesIn(await court.getByText('This month').locator('..').innerText())
  await court.getByRole('button', { name: /Insights/ }).click()
  await seeHeading(brian, 'Insights')
  agree('The court’s insights', await besides(brian, 'This month'), month)
}

async function settle({ phoneOf, newPhone }: Day) {
  const [kevin, wangari, brian] = await Promise.all([
    phoneOf('latecomer'),
    phoneOf('staff'),
    newPhone(),
  ])
  await signIn(brian, 'owner')
  await seeTabs(brian)
  const share = await decide(wangari)
  await Promise.all([checkKevin(kevin), checkBrian(brian, share)])
}

/** Brian Otieno's day with his courts, and Kevin Mutua's at one of them. */
export const hostday: Chapter = {
  '08:00': bookAgain,
  '11:00': findHelp,
  '15:00': play,
  '18:00': complain,
  '20:30': reply,
  '22:30': settle,
}
