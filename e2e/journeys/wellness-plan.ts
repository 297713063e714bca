import type { Page } from 'playwright-core'

import { personWith } from '@sandbox/people/seed'

import {
  asShown,
  acceptRisk,
  fill,
  openProfile,
  press,
  pressRow,
  see,
  seeHeading,
  signIn,
  type Journey,
} from '../journey'

const COMPANY = 'Mwamba Freight'
const CLASS = 'Sunrise yoga on the lawn'
const HUSBAND = '+254798765432'

async function openCompany(phone: Page) {
  await openProfile(phone)
  await pressRow(phone, new RegExp(COMPANY))
  await phone
    .getByRole('button', { name: new RegExp(`${COMPANY}.*(Wallet|left for you|wellness)`) })
    .click()
  await seeHeading(phone, `🏢 ${COMPANY}`)
}

/** The company pays for a class out of somebody's plan. */
async function takeClass(phone: Page) {
  await phone.getByRole('tab', { name: 'Explore' }).click()
  await phone.getByRole('tab', { name: 'Classes' }).click()
  await phone.getByRole('button', { name: /List · \d+$/ }).click()
  await phone.getByRole('button', { name: new RegExp(CLASS) }).click()
  await phone.getByRole('button', { name: /^Join/ }).first().click()
  await acceptRisk(phone)
  await press(phone, `🏢 ${COMPANY}`)
  await press(phone, `Charge ${COMPANY} KES 800`)
  await see(phone, 'GOING ✓')
}

export const journey: Journey = {
  title:
    'A whole company gets a wellness plan; an employee and her husband take classes from it, and it learns only what they cost',
  async run({ phone: admin, openPhone, sandbox }) {
    await signIn(admin, 'approver')
    await openCompany(admin)
    await press(admin, 'Wellness')
    await press(admin, 'Give everyone this plan: Upper Hill')
    await press(admin, 'Give everyone')
    await see(admin, /^4\d people on this plan$/)

    const employee = await openPhone()
    await signIn(employee, 'booker')
    await openCompany(employee)
    await press(employee, '+ Add a dependant')
    await fill(employee, 'Their phone number', HUSBAND)
    await press(employee, 'Add')
    await see(employee, 'Spouse / partner · invited, not joined yet')

    const husband = await openPhone()
    await press(husband, 'New to ZUVO? Create an account')
    await fill(husband, 'Full name *', 'Paul Achieng')
    await fill(husband, 'Phone number *', HUSBAND)
    await fill(husband, 'Email *', 'paul.achieng@example.com')
    await fill(husband, 'Password *', 'chai na mandazi 7')
    await press(husband, 'Continue')
    await seeHeading(husband, 'Confirm your number')
    await fill(husband, 'Code', await sandbox.codeFor(HUSBAND))
    await press(husband, 'Create account')
    for (const index of [0, 1, 2]) await husband.getByRole('checkbox').nth(index).click()
    await press(husband, 'Continue · 3')
    await see(employee, 'Paul Achieng')

    await takeClass(employee)
    await takeClass(husband)

    await admin.reload()
    await press(admin, 'Wellness')
    // Colleagues take classes, too: how many by now depends on the day of the month.
    await see(admin, /· (<3|[3-9]|\d\d) people$/)
    if (await admin.getByText(asShown(/· [012] people$/)).count())
      throw new Error('Few enough to be told')
    await press(admin, 'Insights')
    await see(admin, new RegExp(`^${personWith('booker').record.full_name} · .*Wellness plan$`))
    if (await admin.getByText(CLASS).count()) throw new Error('The company reads where they went')
  },
}
