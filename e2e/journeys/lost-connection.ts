import { lineOf } from '../connection'
import {
  chooseHour,
  fill,
  idIn,
  press,
  see,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

/** Pay asks every three seconds; the rest is for a slow machine to draw what it hears. */
const FOUND_WITHIN_MS = 3000 + 5000

export const journey: Journey = {
  title: 'The connection comes and goes: places, choices, money and the way in are kept',
  async run({ phone, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    const line = await lineOf(phone, sandbox)
    const home = new URL('/', phone.url()).href
    const seeNoConnection = () => see(phone, /No connection/)

    // Explore, started without a connection.
    await signIn(phone, 'renter')
    const places = phone.getByRole('button', { name: /List · \d+$/ })
    await places.waitFor()
    await phone.waitForFunction(() => JSON.stringify(localStorage).includes('nearby'))
    await line.cut()
    await phone.goto(home)
    await places.waitFor()
    await phone.getByRole('tab', { name: 'Cars' }).click()
    await seeNoConnection()
    await line.mend()
    await press(phone, 'Try again')
    await places.waitFor()
    await phone.getByRole('tab', { name: 'Sports' }).click()

    // The review, cut off while it asks for the price, and again while it holds the time.
    await line.cutDuring('/bookings/quote')
    await chooseHour(phone, { place: PLACE, hour: '11:00' })
    await seeNoConnection()
    await line.mend()
    await press(phone, 'Try again')
    await press(phone, '💳 Card')
    await line.cut()
    const payByCard = phone.getByRole('button', { name: /^Confirm & pay KES [\d,]+ by card/ })
    await payByCard.click()
    await seeNoConnection()
    await payByCard.waitFor()
    await line.mend()
    await press(phone, '📱 M-Pesa')
    await phone.getByRole('button', { name: /^Confirm & pay KES/ }).click()

    // Pay: the prompt goes out, but the phone never hears of it.
    await line.cutDuring('/initiate')
    const payRest = phone.getByRole('button', {
      name: 'Pay KES 1,500 with M-Pesa + KES 1,250 wallet',
    })
    await payRest.click()
    await seeNoConnection()
    await sandbox.answerPrompt('paid')
    await line.mend()
    await phone.getByText('✅ Booking confirmed!').waitFor({ timeout: FOUND_WITHIN_MS })
    const prompts = await sandbox.prompts()
    if (prompts.length !== 1) throw new Error(`${prompts.length} prompts for one booking`)

    // The gate, with an app that was closed and finds no server.
    const booking = idIn(phone)
    await sandbox.control(`bookings/${booking}/jump`, { to: 'start' })
    await sandbox.control(`bookings/${booking}/arrive`)
    await see(phone, /^Refreshes in/)
    await line.cut()
    await phone.reload()
    await seeHeading(phone, 'Show this at the gate')
    await press(phone, 'Copy: Check-in code')

    const gate = await openPhone()
    await signIn(gate, 'owner')
    await seeTabs(gate)
    await gate.goto(new URL('/owner/scan', home).href)
    await fill(gate, 'Paste a code', await phone.evaluate(() => navigator.clipboard.readText()))
    await press(gate, 'Scan')
    await gate.getByText('Asha Wanjiru checked in').waitFor()
  },
}
