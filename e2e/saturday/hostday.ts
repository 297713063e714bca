import type { Page } from 'playwright-core'

import {
  asShown,
  fill,
  followNotice,
  idIn,
  openAt,
  openProfile,
  press,
  pressRow,
  readReference,
  scrollTo,
  see,
  seeHeading,
  seeTabs,
  signIn,
  takeOnManager,
} from '../journey'
import { amountIn, besides, checkAmount, ofMonth, openReceipt } from './checks'
import type { Chapter, Day } from './day'

const COURT = 'Wood Avenue Basketball Court'
const QUESTION = 'Can we use the balls at the desk?'
const ANSWER = 'Yes, Joseph gives you one.'
const COMPLAINT = 'One of the hoops was broken, so we had half of the court.'
const REPLY = 'It broke in the hour before, and nobody could mend it.'
const REASON = 'They could use half of the court, so half of the rental goes back.'

/** What was paid by day, in shillings, and what it was for. Each hour adds to it. */
const bill = { overtime: 0, hour: 0, more: 0, refund: 0, spentBefore: 0, booking: '' }

/** Presses a button that names a price, and gives that. */
async function pressPrice(phone: Page, name: RegExp): Promise<number> {
  const button = phone.getByRole('button', { name }).filter({ visible: true })
  const price = await amountIn(button)
  await button.click()
  return price
}

/** Opens what somebody has been told of, from their inbox. There may be more about other bookings. */
async function openNews(phone: Page, title: string, about = `${COURT} · Sat, 31 Jul · 15:00`) {
  await followNotice(phone, new RegExp(`${title}.*${about}`))
}

const openBooking = (phone: Page) => openAt(phone, `/booking/${bill.booking}`)

async function spentThisMonth(kevin: Page) {
  await openAt(kevin, '/insights')
  return ofMonth(kevin, 'Spent')
}

/** Kevin pays for having stayed too long yesterday, and may book that court again. */
async function bookAgain({ phoneOf }: Day) {
  const [kevin, brian] = await Promise.all([phoneOf('latecomer'), phoneOf('owner')])
  bill.spentBefore = await amountIn(await spentThisMonth(kevin))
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
  bill.booking = idIn(kevin)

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
  await joseph.getByText(asShown(/^15:00–16:00 · Kevin Mutua/)).click()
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
  bill.refund = (await amountIn(besides(kevin, 'Rental'))) / 2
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
  await checkAmount('Claimed, as Brian reads it', besides(brian, 'Claimed'), bill.refund)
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
  const share = await amountIn(wangari.getByText(asShown(/owner share/)), 'owner share')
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
  await checkAmount(
    `The refund, as ${who} reads it`,
    besides(phone, 'Refund to renter'),
    bill.refund,
  )
}

async function checkKevin(kevin: Page) {
  const paid = bill.hour + bill.more
  await readDecision(kevin, 'Kevin')
  await openBooking(kevin)
  await checkAmount('Kevin’s booking', besides(kevin, 'Total paid'), paid)
  await checkAmount('Its refund', besides(kevin, 'Refunded to wallet'), bill.refund)

  const receipt = await openReceipt(kevin)
  await checkAmount('Kevin’s receipt', besides(receipt, 'Total'), paid)
  await checkAmount('The refund on it', besides(receipt, 'Refunded'), bill.refund)
  await receipt.close()

  await openAt(kevin, '/wallet')
  const line = kevin.getByText('Dispute refund').locator('../..')
  await checkAmount('Kevin’s wallet', line, bill.refund)
  const spent = bill.spentBefore + bill.overtime + paid - bill.refund
  await checkAmount('Kevin’s insights', await spentThisMonth(kevin), spent)
}

async function checkBrian(brian: Page, share: number) {
  await readDecision(brian, 'Brian')
  await openBooking(brian)
  const reference = await readReference(brian)
  await openAt(brian, '/wallet')
  const line = brian.getByText(asShown(new RegExp(`^${reference} · `)))
  await scrollTo(brian, line, { from: brian.getByText('PENDING EARNINGS') })
  await checkAmount('What Brian has earned', line.locator('../..'), share - bill.refund)

  await openAt(brian, '/owner/listings')
  const insights = brian.getByRole('button', { name: /Insights/ })
  const court = brian
    .locator('div', { has: brian.getByRole('heading', { name: COURT }) })
    .filter({ has: insights })
    .last()
  await scrollTo(brian, court, { from: brian.getByText('⚙️ Manage · block times · price') })
  const month = await amountIn(court.getByText('This month').locator('..'))
  await court.getByRole('button', { name: /Insights/ }).click()
  await seeHeading(brian, 'Insights')
  await checkAmount('The court’s insights', besides(brian, 'This month'), month)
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
