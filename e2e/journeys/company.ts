import type { Page } from 'playwright-core'

import { personWith } from '@sandbox/people/seed'

import {
  chooseHour,
  fill,
  followNotice,
  openAt,
  openProfile,
  press,
  pressRow,
  see,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'
import type { ServedSandbox } from '../sandbox'

const COMPANY = 'Shah Events Ltd'
const PLACE = 'Mpaka Road Five-a-side'
const AMINA = 'amina@work.example'

/** Two of its lines can’t be read. */
const SHEET = `email,name,department,role,per_booking_limit,monthly_limit
${AMINA},Amina Otieno,Sales,booker,1000,
${personWith('approver').email},Samuel Kiptoo,Finance,finance,,
grace at work,Grace,Sales,booker,,
peter@work.example,Peter,Sales,boss,,`

/** What ZUVO decides on the sandbox’s page. */
async function decide(phone: Page, { port }: ServedSandbox, decision: RegExp) {
  const desk = await phone.context().newPage()
  await desk.goto(`http://localhost:${port}/#controls`)
  const card = desk.locator('.booking').filter({ hasText: COMPANY })
  await card.getByRole('button', { name: decision }).click()
  await card.getByRole('button', { name: decision }).waitFor({ state: 'detached' })
  await desk.close()
}

async function openCompany(phone: Page) {
  await openProfile(phone)
  await pressRow(phone, new RegExp(`${COMPANY}, `))
  await pressRow(phone, new RegExp(`🏢 ${COMPANY}`))
}

async function topUp(meera: Page, sandbox: ServedSandbox) {
  await press(meera, 'Wallet')
  await press(meera, 'KES 5,000')
  await press(meera, 'Top up KES 5,000')
  await see(meera, /^Check your phone/)
  await sandbox.answerPrompt('paid')
  await see(meera, '✓ Top-up received')

  await press(meera, '💳 Card')
  const opened = meera.waitForEvent('popup')
  await pressRow(meera, /^Pay KES [\d,]+ by card$/)
  const page = await opened
  await pressRow(page, /^Pay KES/)
  // The page may be gone before the press has ended.
  await Promise.all([page.waitForEvent('close'), press(page, 'Close').catch(() => {})])
  await see(meera, 'KES 10,000')
}

async function joinByLink(amina: Page, sandbox: ServedSandbox) {
  await openAt(amina, (await sandbox.linkFor(AMINA)).pathname)
  await fill(amina, 'Phone number (M-Pesa)', '0798 111 222')
  await fill(amina, 'Password', 'mlima2kenya')
  await press(amina, `Create account & join ${COMPANY}`)
  await see(amina, 'YOU CAN SPEND THIS MONTH')
}

async function askForPitch(amina: Page) {
  await amina.getByRole('tab', { name: 'Explore' }).click()
  await chooseHour(amina, { place: PLACE, day: /^\w{3}, \d+ \w{3}$/, hour: '11:00' })
  await press(amina, `🏢 ${COMPANY}`)
  await pressRow(amina, new RegExp(`^Book & charge ${COMPANY}`))
  await press(amina, 'Send for approval')
  await press(amina, 'OK')
}

export const journey: Journey = {
  title: 'A company is opened, filled with money and people, pays for one of them, and is closed',
  async run({ phone: meera, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await signIn(meera, 'venueHost')
    await openProfile(meera)
    await pressRow(meera, /^ZUVO for Business/)
    await press(meera, 'Open a company account')
    await fill(meera, 'Company name *', COMPANY)
    await fill(meera, 'KRA PIN', 'P051234567X')
    await press(meera, 'Open company account')
    await seeHeading(meera, 'ZUVO is checking this company')
    await decide(meera, sandbox, /^Approve/)
    await topUp(meera, sandbox)

    const samuel = await openPhone()
    await signIn(samuel, 'approver')
    await seeTabs(samuel)
    await press(meera, 'People')
    await pressRow(meera, /^Invite many by email/)
    await fill(meera, 'Emails or sheet', SHEET)
    await press(meera, 'Invite everyone')
    await see(meera, '2 invited · 2 skipped: line 4 (not an email), line 5 (unknown role)')
    await followNotice(samuel, new RegExp(`${COMPANY} invites you`))
    await press(samuel, `Join ${COMPANY}`)

    const amina = await openPhone()
    await joinByLink(amina, sandbox)
    await askForPitch(amina)
    await followNotice(samuel, /Amina Otieno asks for KES/)
    await press(samuel, 'Approvals (1)')
    await press(samuel, 'Approve & pay Amina Otieno’s request')
    await see(samuel, '✓ APPROVED')

    // All three count the same.
    await press(samuel, 'Statement')
    const line = samuel.getByText('Amina Otieno · Sales (1)').locator('..')
    const [spent = 'what she has spent'] = /KES.+/.exec(await line.innerText()) ?? []
    await press(samuel, 'Insights')
    await see(samuel, 'Who books most')
    await see(samuel, spent)
    await pressRow(samuel, /^Amina Otieno · 1 · Sales/)
    await seeHeading(samuel, 'What they book')
    await see(samuel, spent)

    // Neither with money in it nor with a booking to come.
    await openCompany(meera)
    await press(meera, 'Settings')
    await see(meera, /^The wallet still has KES/)
    await decide(meera, sandbox, /^Send KES/)
    await press(meera, 'Delete company')
    await meera.getByRole('dialog').getByRole('button', { name: 'Delete company' }).click()
    await see(meera, /^⚠️ There are upcoming bookings/)

    await amina.getByRole('tab', { name: 'Bookings' }).click()
    await pressRow(amina, new RegExp(`^${PLACE}.*Confirmed`))
    await press(amina, 'Cancel booking')
    await amina.getByRole('dialog').getByRole('button', { name: 'Cancel booking' }).click()
    await see(amina, 'CANCELLED')
    await decide(meera, sandbox, /^Send KES/)
    await press(meera, 'Delete company')
    await meera.getByRole('dialog').getByRole('button', { name: 'Delete company' }).click()
    await seeHeading(meera, 'Company deleted')
    await press(meera, 'OK')
    await pressRow(meera, /^ZUVO for Business/)
  },
}
