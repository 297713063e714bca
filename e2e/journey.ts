import type { Locator, Page } from 'playwright-core'

import { PASSWORD, personWith, type Role } from '@sandbox/people/seed'

import { ANGLE_LABEL, CAR_ANGLES } from '../src/rules'
import type { ServedSandbox } from './sandbox'

/** One whole road through the app. Its file's name is also its picture's. */
export type Journey = {
  title: string
  /**
   * `phone` shows the app as somebody sees it who has just installed it; `openPhone` gives another
   * person one.
   */
  run: (tools: {
    phone: Page
    sandbox: ServedSandbox
    openPhone: () => Promise<Page>
  }) => Promise<void>
}

/** Presses the button with exactly this name. */
export const press = (phone: Page, name: string) =>
  phone.getByRole('button', { name, exact: true }).filter({ visible: true }).click()

export const fill = (phone: Page, label: string, text: string) =>
  phone.getByLabel(label, { exact: true }).filter({ visible: true }).fill(text)

/** Presses a button that opens the camera, which takes a picture of the phone itself. */
export async function takePhoto(phone: Page, name: string) {
  const camera = phone.waitForEvent('filechooser')
  await press(phone, name)
  const photo = { name: 'photo.jpg', mimeType: 'image/jpeg' }
  const buffer = await phone.screenshot({ type: 'jpeg' })
  await (await camera).setFiles({ ...photo, buffer })
}

/** Takes photos that a form asks for by name, each once the one before is in its place. */
async function takePhotosOf(phone: Page, titles: string[]) {
  for (const title of titles) {
    await takePhoto(phone, `Take ${title}`)
    await phone.getByRole('button', { name: `Retake ${title}`, exact: true }).waitFor()
  }
}

/** Takes all the photos that a new place needs. */
export async function addPlacePhotos(phone: Page, least: number) {
  for (let count = 1; count <= least; count += 1) {
    await press(phone, 'Add photos')
    await takePhoto(phone, 'Take photo')
    await see(phone, new RegExp(`^${count} / ${least} minimum`))
  }
}

/** Walks round a car with its owner's phone, and leaves the rest to the renter. */
export async function recordCar(host: Page, km: string) {
  await takePhotosOf(
    host,
    CAR_ANGLES.map((angle) => ANGLE_LABEL[angle]),
  )
  await fill(host, 'Odometer (km)', km)
  await press(host, 'full')
  await press(host, 'Submit & get renter’s signature')
  await see(host, /^The renter can sign in their ZUVO app/)
}

/** Opens an address of the app: "/wallet". */
export const openAt = (phone: Page, address: string) =>
  phone.goto(new URL(address, phone.url()).href)

/** The id of what is open, which ends its address. */
export const idIn = (phone: Page) => new URL(phone.url()).pathname.split('/').at(-1) ?? ''

/** Fits a text also where it has signs that keep a part of it on one line. */
export const asShown = (text: string | RegExp): RegExp => {
  const isWord = typeof text === 'string'
  const source = isWord ? text.replaceAll(/[$()*+.?[\\\]^{|}]/g, '\\$&') : text.source
  // What was read from another screen has such signs itself.
  const plain = source.replaceAll('\u2060', '').replaceAll('\u00a0', ' ')
  const shown = plain
    .replaceAll(' ', '\\s')
    .replaceAll(/–|(?<=M)-(?=Pesa)|-(?=(?:a-)?side)|(?<=ZV|DSP|\d{4})-(?=\d)/g, '$&\u2060?')
  return new RegExp(shown, isWord ? 'i' : text.flags)
}

/** The same for a text that stands there alone. */
export const exactly = (text: string) => new RegExp(`^${asShown(text).source}$`)

export const seeHeading = (phone: Page, name: string) =>
  phone
    .getByRole('heading', { name: exactly(name) })
    .filter({ visible: true })
    .waitFor()

export const see = (phone: Page, text: string | RegExp) =>
  phone.getByText(asShown(text)).filter({ visible: true }).first().waitFor()

/** The reference on the page of a booking. */
export async function readReference(phone: Page): Promise<string> {
  const line = phone.getByText(asShown(/^Ref: /)).filter({ visible: true })
  return (await line.innerText()).replace('Ref: ', '')
}

/** Opens what somebody was told, which has to stand in their inbox once. */
export async function followNotice(phone: Page, words: string | RegExp) {
  await openAt(phone, '/notifications')
  const notices = phone.getByRole('button', { name: asShown(words) }).filter({ visible: true })
  await notices.first().waitFor()
  if ((await notices.count()) > 1) throw new Error(`Told more than once: ${words}`)
  await notices.click()
}

/** Moves a long list, of which only a part is drawn, until something in it comes up. */
export async function scrollTo(phone: Page, wanted: Locator, { from }: { from: Locator }) {
  await from.first().hover()
  for (let tries = 0; tries < 50 && !(await wanted.isVisible()); tries++) {
    await phone.mouse.wheel(0, 300)
    await phone.waitForTimeout(100)
  }
}

/** Opens a place from My listings. */
export async function openOwnPlace(phone: Page, place: string) {
  const title = phone.getByRole('heading', { name: asShown(place) }).filter({ visible: true })
  await scrollTo(phone, title, { from: phone.getByText('⚙️ Manage · block times · price') })
  await title.click()
}

/** Plays ZUVO: accepts every paper, and the place. */
export async function approvePlace(sandbox: ServedSandbox, id: string, phone: Page) {
  const desk = await phone.context().newPage()
  await desk.goto(`http://localhost:${sandbox.port}/#controls`)
  const accept = desk.getByRole('button', { name: 'Accept', exact: true })
  await accept.first().waitFor()
  for (let left = await accept.count(); left > 0; left -= 1) {
    await accept.first().click()
    await desk.waitForFunction(
      (count) => document.querySelectorAll('[id^="paper-"]').length < count,
      left,
    )
  }
  await desk.close()
  await sandbox.control(`listings/${id}/review`)
}

/** Looks for what a booking will bring its host, in their wallet. */
export async function seePending(phone: Page, amount: string) {
  await openAt(phone, '/wallet')
  const line = phone.getByText(amount, { exact: true }).first()
  await scrollTo(phone, line, { from: phone.getByText('PENDING EARNINGS') })
  await line.waitFor()
}

/** What is printed on the code at the entrance of a place. */
export async function readDoor(phone: Page, { port, place }: { port: number; place: string }) {
  const door = await phone.context().newPage()
  await door.goto(`http://localhost:${port}/sandbox/doors`)
  await door.getByRole('link', { name: place }).click()
  const code = await door.getByRole('button', { name: /^zuvo:/ }).innerText()
  await door.close()
  return code
}

const TABS = ['Explore', 'Bookings', 'Community', 'Messages', 'Profile']

export async function seeTabs(phone: Page, tabs = TABS) {
  for (const name of tabs) await phone.getByRole('tab', { name }).waitFor()
}

async function signInWith(phone: Page, number: string) {
  await fill(phone, 'Email or phone', number)
  await fill(phone, 'Password', PASSWORD)
  await press(phone, 'Sign in')
}

/** Signs in one of the people whom the sandbox starts with. */
export const signIn = (phone: Page, role: Role) => signInWith(phone, personWith(role).phone)

const GRACE = { number: personWith('returning').phone, newEmail: 'grace@example.com' }

/** Signs in somebody whose account has no password yet. Grace has no email either. */
export async function signInFirst(
  phone: Page,
  sandbox: ServedSandbox,
  { number, newEmail }: { number: string; newEmail?: string } = GRACE,
) {
  await signInWith(phone, number)
  await press(phone, 'Send code')
  await see(phone, /^Code sent to/)
  await fill(phone, 'Code', await sandbox.codeFor(number))
  await fill(phone, 'New password', 'mlima2kenya')
  if (newEmail) await fill(phone, 'Your email', newEmail)
  await press(phone, 'Save password & sign in')
}

type Newcomer = { name: string; number: string; email: string }

/** Opens an account from the form for it, up to the tabs. `number` is as the server has it. */
export async function signUp(
  phone: Page,
  sandbox: ServedSandbox,
  { name, number, email }: Newcomer,
) {
  await fill(phone, 'Full name *', name)
  await fill(phone, 'Phone number *', number)
  await fill(phone, 'Email *', email)
  await fill(phone, 'Password *', 'mandazi na chai 7')
  await press(phone, 'Continue')
  await seeHeading(phone, 'Confirm your number')
  await fill(phone, 'Code', await sandbox.codeFor(number))
  await press(phone, 'Create account')
  await seeHeading(phone, 'What are you into?')
  for (const index of [0, 1, 2]) await phone.getByRole('checkbox').nth(index).click()
  await press(phone, 'Continue · 3')
  await seeTabs(phone)
}

/** Photographs an ID for ZUVO, on the page that asks for it. */
export async function sendId(phone: Page) {
  await phone.getByRole('checkbox', { name: 'I agree' }).click()
  await phone.getByRole('button', { name: /^(Take the photos|Try again)$/ }).click()
  await seeHeading(phone, 'Three photos')
  await takePhotosOf(phone, ['Front of your ID', 'Back of your ID', 'Selfie with your ID'])
  await press(phone, 'Send for review')
  await seeHeading(phone, '🔎 Our team is checking your ID')
}

export async function openProfile(phone: Page) {
  await seeTabs(phone)
  await phone.getByRole('tab', { name: 'Profile' }).click()
}

export async function openCommunity(phone: Page) {
  await seeTabs(phone)
  await phone.getByRole('tab', { name: 'Community' }).click()
}

/** Says whom to call in an emergency, as all do who join a hike or a class, and accepts the risk. */
export async function acceptRisk(phone: Page) {
  await fill(phone, 'Emergency contact name', 'Mary Wanjiru')
  await fill(phone, 'Their phone', '0722 000 111')
  await phone.getByRole('checkbox').filter({ visible: true }).click()
}

/** The code on the ticket in front, as its host's scanner reads it. */
export async function copyTicketCode(phone: Page) {
  await press(phone, 'Copy: Ticket code')
  return phone.evaluate(() => navigator.clipboard.readText())
}

/** Scans a ticket, and goes on to the next. */
export async function scanTicket(host: Page, code: string, answer: string | RegExp) {
  await fill(host, 'Paste a code', code)
  await press(host, 'Scan')
  await see(host, answer)
  await press(host, 'Next ticket')
}

/** Presses a row or tile by how its words begin. */
export const pressRow = (phone: Page, name: RegExp) =>
  phone
    .getByRole('button', { name: asShown(name) })
    .filter({ visible: true })
    .click()

/** The owner asks Joseph Maina to run a place, and he accepts. Both start from their profiles. */
export async function takeOnManager(owner: Page, manager: Page, place: string) {
  const { email } = personWith('manager')
  await pressRow(owner, /^My team/)
  await fill(owner, 'Their email', email ?? '')
  await press(owner, place)
  await press(owner, 'Add manager')
  await see(owner, `${email} · invited`)
  await see(owner, `Manager · ${place}`)

  await pressRow(manager, /^Listings I manage, 1 invite waiting/)
  await see(manager, 'Brian Otieno added you as a manager')
  await press(manager, 'Accept')
}

/** From Explore to the last look before booking an hour of a pitch. `day` is as its button says. */
export async function chooseHour(
  phone: Page,
  { place, day = 'Tomorrow', hour }: { place: string; day?: string | RegExp; hour: string },
) {
  await press(phone, 'Pitch')
  await phone.getByRole('button', { name: /List · \d+$/ }).click()
  await phone.getByRole('button', { name: new RegExp(`^${place}`) }).click()
  await phone.getByRole('button', { name: day }).last().click()
  await press(phone, hour)
  await press(phone, 'Book now →')
}

/** The captain of Mpaka Rovers books a pitch for them, and pays for it. */
export async function bookForRovers(
  phone: Page,
  { sandbox, place }: { sandbox: ServedSandbox; place: string },
) {
  await signIn(phone, 'captain')
  await seeTabs(phone)
  await chooseHour(phone, { place, hour: '18:00' })
  await press(phone, '👥 Mpaka Rovers')
  await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()
  await phone.getByRole('switch', { name: 'Use my ZUVO wallet' }).click()
  await phone.getByRole('button', { name: /^Pay KES/ }).click()
  await seeHeading(phone, 'Check your phone')
  await sandbox.answerPrompt('paid')
  await see(phone, 'Booking confirmed!')
}
