import type { Page } from 'playwright-core'

import { colleagueId, seedColleagues } from '@sandbox/companies/colleagues'
import { companyId } from '@sandbox/companies/seed'
import { listingId } from '@sandbox/listings/place'
import { personWith } from '@sandbox/people/seed'

import {
  asShown,
  fill,
  followNotice,
  openAt,
  press,
  pressRow,
  readReference,
  see,
  seeTabs,
  signInFirst,
} from '../journey'
import { agree, amountIn, besides, checkAmount } from './checks'
import type { Chapter, Day } from './day'

const COMPANY = 'Mwamba Freight'
const ADDRESS = `/company/${companyId('freight')}`
const REASON = 'The league has a court already'
const TOP_UP = 10_000

/** Where Faith wants to go tomorrow at eleven. Only the desk is within her limit. */
const PLACES = {
  court: listingId('kirichwa-tennis'),
  pitch: listingId('kindaruma-five'),
  desk: listingId('school-lane-desks'),
}

/** What the month had come to in the morning, and what the company paid by day, in shillings. */
const books = { morning: { wallet: 0, toppedUp: 0, spent: 0, insights: 0 }, others: 0, faith: 0 }
/** The numbers of what it paid for Faith. */
const refs: string[] = []

const peopleOf = async ({ phoneOf }: Day) => {
  const [samuel, faith] = await Promise.all([phoneOf('approver'), phoneOf('booker')])
  return { samuel, faith }
}

/** Somebody who has asked before the day begins, on a new phone. */
async function colleague({ newPhone, sandbox }: Day, name: string) {
  const { phone: number = '' } = seedColleagues(0).find(({ id }) => id === colleagueId(name)) ?? {}
  const phone = await newPhone()
  await signInFirst(phone, sandbox, { number })
  await seeTabs(phone)
  return phone
}

async function openTab(samuel: Page, tab: string | RegExp) {
  await openAt(samuel, ADDRESS)
  await samuel.getByRole('button', { name: tab }).click()
}

/** What the company's wallet, statement and insights say of this month. */
async function readMonth(samuel: Page) {
  await openTab(samuel, 'Wallet')
  const wallet = await amountIn(besides(samuel, 'COMPANY WALLET'))
  await press(samuel, 'Insights')
  const insights = await amountIn(besides(samuel, 'THIS MONTH'))
  await press(samuel, 'Statement')
  const toppedUp = await amountIn(besides(samuel, 'Topped up'))
  const spent = await amountIn(besides(samuel, 'Spent on bookings'))
  return { wallet, insights, toppedUp, spent }
}

async function chooseEleven(phone: Page, place: string) {
  await openAt(phone, `/listing/${place}`)
  await phone.getByRole('button', { name: 'Tomorrow' }).last().click()
  await pressRow(phone, /^11:00/)
  await press(phone, 'Book now →')
  await see(phone, /^Sun, 1 Aug · 11:00/)
}

async function charge(faith: Page, place: string) {
  await chooseEleven(faith, place)
  await press(faith, `🏢 ${COMPANY}`)
  await pressRow(faith, new RegExp(`^Book & charge ${COMPANY}`))
}

/** What is over her limit. */
async function askFor(faith: Page, place: string) {
  await charge(faith, place)
  await press(faith, 'Send for approval')
  await press(faith, 'OK')
}

/** Gives the price that was approved. */
async function approve(samuel: Page, name: string) {
  const price = await amountIn(samuel.getByRole('heading', { name: new RegExp(` · ${name}$`) }))
  await press(samuel, `Approve & pay ${name}’s request`)
  return price
}

/** Whoever has asked reads it too, at the same price. */
async function seeApproved(phone: Page, title: string, price: number) {
  await phone.getByRole('tab', { name: 'Bookings' }).click()
  await pressRow(phone, new RegExp(`^${title}.*Confirmed`))
  await see(phone, 'CONFIRMED')
  await checkAmount(title, besides(phone, 'Total paid'), price)
}

/** From the link in his mail. */
async function decline(samuel: Page, { sandbox }: Day) {
  const mail = await samuel.context().newPage()
  await mail.goto((await sandbox.linkFor(personWith('approver').email ?? '')).href)
  await fill(mail, 'Reason, if you decline', REASON)
  await press(mail, 'Decline')
  await see(mail, 'Declined. Nothing was paid.')
  await mail.close()
}

/** What Faith's receipts say, in the booking that is open. */
async function keepReceipt(faith: Page) {
  refs.push(await readReference(faith))
  books.faith += await amountIn(besides(faith, 'Total paid'))
}

/** What ZUVO gave back of its fees for Faith's bookings. Of a small one that is nothing. */
async function feesBack(samuel: Page) {
  let sum = 0
  for (const ref of refs) {
    const line = samuel.getByText(asShown(`ZUVO for Business, ${ref}`))
    if (await line.count()) sum += await amountIn(line.locator('../..'))
  }
  return sum
}

export const company: Chapter = {
  '08:00': async (day) => {
    const [{ samuel, faith }, dan, fredrick] = await Promise.all([
      peopleOf(day),
      colleague(day, 'Dan Ouma'),
      colleague(day, 'Fredrick Wekesa'),
    ])
    books.morning = await readMonth(samuel)

    await askFor(faith, PLACES.court)
    await decline(samuel, day)
    await followNotice(faith, `Not approved Kirichwa Road Tennis Courts · “${REASON}”`)
    await see(faith, 'NOT APPROVED')
    await chooseEleven(dan, PLACES.court)

    await askFor(faith, PLACES.pitch)
    await followNotice(samuel, /Faith Achieng asks for KES.*Kindaruma/)
    const pitch = await approve(samuel, 'Faith Achieng')
    await seeApproved(faith, 'Kindaruma Road Five-a-side', pitch)
    await keepReceipt(faith)

    await followNotice(samuel, /Dan Ouma asks for KES/)
    const room = await approve(samuel, 'Dan Ouma')
    await seeApproved(dan, 'Meeting room, Hospital Road', room)

    await openAt(samuel, '/me')
    await pressRow(samuel, /^Mwamba Freight, .*1 approval waiting/)
    await pressRow(samuel, /1 approval waiting/i)
    await press(samuel, 'Approvals (1)')
    const lorry = await approve(samuel, 'Fredrick Wekesa')
    await seeApproved(fredrick, 'Blue flatbed truck, CBD', lorry)
    books.others = room + lorry
  },

  '11:00': async (day) => {
    const { samuel, faith } = await peopleOf(day)
    await openTab(samuel, 'Wallet')
    const before = await amountIn(besides(samuel, 'COMPANY WALLET'))
    await press(samuel, 'KES 10,000')
    await press(samuel, 'Top up KES 10,000')
    await see(samuel, '✓ Top-up received')
    await checkAmount('The wallet', besides(samuel, 'COMPANY WALLET'), before + TOP_UP)

    await charge(faith, PLACES.desk)
    await see(faith, 'CONFIRMED')
    await keepReceipt(faith)
  },

  '22:30': async (day) => {
    const { samuel, faith } = await peopleOf(day)
    const { morning, others } = books
    const paid = others + books.faith
    const night = await readMonth(samuel)
    const discount = paid - (night.insights - morning.insights)
    agree('Topped up', night.toppedUp - morning.toppedUp, TOP_UP)
    agree('Spent on bookings', night.spent - morning.spent, paid)
    agree('In the wallet', night.wallet - morning.wallet, TOP_UP - paid + discount)
    await checkAmount('Closing balance', besides(samuel, 'Closing balance'), night.wallet)

    await press(samuel, 'Wallet')
    await see(samuel, 'RECENT')
    const cost = books.faith - (await feesBack(samuel))
    await press(samuel, 'Statement')
    await checkAmount('For Faith', besides(samuel, 'Faith Achieng · Front desk (2)'), cost)
    await openAt(faith, ADDRESS)
    await checkAmount('Used by Faith', faith.getByText(asShown(/ used of KES/)), cost)
  },
}
