import type { Page } from 'playwright-core'

import { PASSWORD, PEOPLE } from '../sandbox/seeds/people'
import type { ServedSandbox } from './sandbox'

/** One whole road through the app. Its file's name is also its picture's. */
export type Journey = {
  title: string
  /** `phone` shows the app as somebody sees it who has just installed it. */
  run: (tools: { phone: Page; sandbox: ServedSandbox }) => Promise<void>
}

export const TABS = ['Explore', 'Bookings', 'Community', 'Messages', 'Profile']

/** Waits until all five tabs are there, in the language they are given in. */
export async function seeTabs(phone: Page, tabs = TABS) {
  for (const name of tabs) await phone.getByRole('tab', { name }).waitFor()
}

type Person = (typeof PEOPLE)[number]

/** Signs one of the sandbox's people in, as they would do it. */
export async function signIn(phone: Page, role: Person['role'], password = PASSWORD) {
  const person = PEOPLE.find((someone) => someone.role === role)
  await phone.getByLabel('Email or phone').fill(person?.phone.replace('+254', '0') ?? role)
  await phone.getByLabel('Password', { exact: true }).fill(password)
  await phone.getByRole('button', { name: 'Sign in', exact: true }).click()
}
