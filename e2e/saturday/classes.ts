import type { Page } from 'playwright-core'

import {
  asShown,
  acceptRisk,
  copyTicketCode,
  fill,
  followNotice,
  openAt,
  press,
  pressRow,
  scanTicket,
  see,
} from '../journey'
import { amountIn, besides, checkAmount, ofMonth } from './checks'
import type { Chapter, Day } from './day'

const CLASS = 'Saturday stretch for stiff backs'
const TODAY = 'Sat, 31 Jul · 18:30'
const NEXT = 'Sat, 7 Aug · 18:30'

const WAIT = 'Join the waitlist'

/** What the month had come to in the morning, and what was paid by day, in shillings. */
const books = { lilian: 0, esther: 0, moses: 0, naomi: 0, price: 0, pack: 0, forToday: 0 }
/** Where the class is. */
let address = ''

async function peopleOf({ phoneOf }: Day) {
  const [naomi, lilian, esther, moses] = await Promise.all([
    phoneOf('activityHost'),
    phoneOf('stayHost'),
    phoneOf('carHost'),
    phoneOf('gatekeeper'),
  ])
  return { naomi, lilian, esther, moses }
}

async function monthOf(phone: Page, what: 'Spent' | 'Earned') {
  await openAt(phone, '/insights')
  return amountIn(ofMonth(phone, what))
}

/** A class on Saturdays for two, and a pack of them. */
async function publish(naomi: Page) {
  await openAt(naomi, '/adventure/new?kind=class')
  await press(naomi, '🧘 Yoga')
  await fill(naomi, 'Title', CLASS)
  await fill(naomi, 'Description', 'An hour on the floor, for all who sit all week.')
  await press(naomi, 'Every week')
  await press(naomi, '18:30')
  await naomi.getByLabel('Map', { exact: true }).filter({ visible: true }).click()
  await fill(naomi, 'Place name', 'Mpaka Road studio, 2nd floor')
  await fill(naomi, 'Price per person (KES)', '1,050')
  await fill(naomi, 'Max people', '2')
  await press(naomi, 'Publish class')
  await press(naomi, 'Set up a class pack')
  await fill(naomi, 'Classes', '4')
  await fill(naomi, 'Price (KES)', '3,600')
  await fill(naomi, 'Use within (days)', '60')
  await press(naomi, 'Save pack')
  await see(naomi, /^KES\s3,600 · 0 running/)
  address = new URL(naomi.url()).pathname
}

async function join(phone: Page, date: string, how = 'Hold 1 spot & pay') {
  await openAt(phone, address)
  await press(phone, `${how === WAIT ? 'Waitlist' : 'Join'}, ${date}`)
  await acceptRisk(phone)
  await press(phone, how)
  await see(phone, how === WAIT ? 'WAITLIST' : 'GOING ✓')
}

async function buyPack(phone: Page) {
  await openAt(phone, address)
  const button = phone.getByRole('button', { name: /^Get the pack/ })
  const price = await amountIn(button)
  await button.click()
  await see(phone, /^✓ 4 of 4 classes left/)
  return price
}

/** Today's is the first of somebody's bookings. */
async function openTicket(phone: Page) {
  await phone.getByRole('tab', { name: 'Bookings' }).click()
  await phone.getByText('18:30 · Class').filter({ visible: true }).first().click()
}

async function manage(naomi: Page, date: string) {
  await openAt(naomi, address)
  await press(naomi, `Manage, ${date}`)
}

/** A line of the wallet, with its amount. */
const lineOf = (phone: Page, title: string) => besides(phone, title, '../..')

export const classes: Chapter = {
  '08:00': async (day) => {
    const { naomi, lilian, esther, moses } = await peopleOf(day)
    await Promise.all([
      monthOf(lilian, 'Spent').then((spent) => (books.lilian = spent)),
      monthOf(esther, 'Spent').then((spent) => (books.esther = spent)),
      monthOf(moses, 'Spent').then((spent) => (books.moses = spent)),
      monthOf(naomi, 'Earned').then((earned) => (books.naomi = earned)),
    ])
    await publish(naomi)

    await Promise.all([join(lilian, TODAY), join(esther, TODAY)])
    books.price = await amountIn(besides(lilian, 'Paid'))
    // Next week Lilian pays for one class, and Esther for four.
    await Promise.all([
      join(moses, TODAY, WAIT),
      join(lilian, NEXT),
      buyPack(esther).then((price) => (books.pack = price)),
    ])
    await join(esther, NEXT, 'Join with my pack')
    await see(esther, '🎫 Joined with your class pack')
  },

  '11:00': async (day) => {
    const { naomi, lilian, moses } = await peopleOf(day)
    await openTicket(lilian)
    await press(lilian, 'Cancel ticket')
    await see(lilian, /^You get KES\s0 back/)
    await lilian.getByRole('dialog').getByRole('button', { name: 'Cancel ticket' }).click()
    await see(lilian, 'CANCELLED')

    await followNotice(moses, `A place opened for you ${CLASS} · ${TODAY}`)
    await see(moses, 'Held until 13:00.')
    await pressRow(moses, /^Pay KES/)
    await see(moses, 'GOING ✓')

    await manage(naomi, TODAY)
    await see(naomi, 'Moses Kilonzo')
    await see(naomi, /^2\/2 going/)
  },

  '15:00': async (day) => {
    const { naomi, lilian, esther } = await peopleOf(day)
    await manage(naomi, NEXT)
    await fill(naomi, 'Reason (told to everyone)', 'The studio has no water')
    await press(naomi, 'Cancel this date')
    await press(naomi, 'Cancel date')
    await see(naomi, 'CANCELLED · The studio has no water')

    const news = `This date is cancelled ${CLASS} · ${NEXT} The studio has no water`
    await Promise.all([followNotice(lilian, news), followNotice(esther, news)])
    await checkAmount('Back for Lilian', besides(lilian, 'Refunded to wallet'), books.price)
    await see(esther, '🎫 This class is back on your pack')
    await press(esther, 'See the adventure')
    await see(esther, /^✓ 4 of 4 classes left/)
  },

  '18:00': async (day) => {
    const { naomi, moses } = await peopleOf(day)
    await manage(naomi, TODAY)
    books.forToday = await amountIn(naomi.getByText(asShown(/^You’ll earn/)))
    await press(naomi, 'Check in Esther Chebet')
    await see(naomi, /1 checked in/)
    await press(naomi, '📷 Scan tickets')
    await openTicket(moses)
    await scanTicket(naomi, await copyTicketCode(moses), /✓ Moses Kilonzo/)
    await see(moses, /CHECKED IN/)
    await press(naomi, 'Done')
    await see(naomi, /2 checked in/)
  },

  '20:30': async (day) => {
    const { naomi, moses } = await peopleOf(day)
    await followNotice(moses, `How was it? ${CLASS} · ${TODAY}`)
    await press(moses, '5 stars')
    await fill(moses, 'Comment (optional)', 'I can touch my toes. Both of them.')
    await press(moses, 'Post review')
    await see(moses, 'Your review · ★★★★★')

    // It is over, and she can still look up who came.
    await manage(naomi, TODAY)
    await see(naomi, 'Esther Chebet')
    await naomi.goBack()
    await see(naomi, 'I can touch my toes. Both of them.')
  },

  '22:30': async (day) => {
    const { naomi, lilian, esther, moses } = await peopleOf(day)
    const { price, pack, forToday } = books
    const checkSpent = async (phone: Page, spent: number) => {
      await openAt(phone, '/insights')
      await checkAmount('Spent in July', ofMonth(phone, 'Spent'), spent)
    }
    const checkLilian = async () => {
      // Too late to have today’s class back, and in time for the other one.
      await checkSpent(lilian, books.lilian + price)
      await openAt(lilian, '/wallet')
      await checkAmount('Back in the wallet', lineOf(lilian, 'Cancellation refund'), price)
    }
    const checkNaomi = async () => {
      await openAt(naomi, '/insights')
      await checkAmount('Earned in July', ofMonth(naomi, 'Earned'), books.naomi + forToday)
      await openAt(naomi, '/wallet')
      await checkAmount('Still to come', lineOf(naomi, `${CLASS} · ${TODAY}`), forToday)
    }
    await Promise.all([
      checkLilian(),
      checkSpent(esther, books.esther + price + pack),
      checkSpent(moses, books.moses + price),
      checkNaomi(),
    ])
  },
}
