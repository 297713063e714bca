import type { Locator, Page } from 'playwright-core'

import { lineOf } from '../connection'
import { fill, press, pressRow, see, seeTabs, signIn, type Journey } from '../journey'

const PLACE = 'Mpaka Road Five-a-side'
const QUESTION = 'Are there bibs at the pitch?'
const ANSWER = 'Yes, ten of them.'
const OFFLINE = 'Then we bring only the ball.'

const FIELD = 'Message'

const messages = (phone: Page, text: string) =>
  phone.getByText(text, { exact: true }).filter({ visible: true })

/** As slowly as people do: the others are told only now and then. */
const type = (phone: Page, text: string) =>
  phone.getByLabel(FIELD, { exact: true }).pressSequentially(text, { delay: 300 })

/** A finger draws a bubble to the right. */
async function swipe(phone: Page, bubble: Locator) {
  const { x, y } = (await bubble.boundingBox()) ?? { x: 0, y: 0 }
  const screen = await phone.context().newCDPSession(phone)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', dx?: number) =>
    screen.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: dx === undefined ? [] : [{ x: x + 40 + dx, y: y + 10 }],
    })
  await touch('touchStart', 0)
  for (let dx = 10; dx <= 150; dx += 10) await touch('touchMove', dx)
  await touch('touchEnd')
}

/** What the tab bar says is new. */
const news = (phone: Page, count: string) =>
  phone.getByRole('tab', { name: 'Messages' }).getByText(count, { exact: true })

export const journey: Journey = {
  title: 'Asha asks Brian about her booking, and they write to each other, also on a bad line',
  async run({ phone, openPhone, sandbox }) {
    const line = await lineOf(phone, sandbox)
    await signIn(phone, 'renter')
    const brian = await openPhone()
    await signIn(brian, 'owner')
    await seeTabs(brian)
    await seeTabs(phone)

    await phone.getByRole('tab', { name: 'Bookings' }).click()
    await pressRow(phone, new RegExp(`^${PLACE}.*Confirmed`))
    await press(phone, '💬 Message the owner')
    await see(phone, /^Say hello/)
    await fill(phone, FIELD, QUESTION)
    await press(phone, 'Send')

    await news(brian, '1').waitFor()
    await brian.getByRole('tab', { name: 'Messages' }).click()
    await pressRow(brian, new RegExp(`^${PLACE}.*1 unread$`))
    await see(brian, QUESTION)
    await news(brian, '1').waitFor({ state: 'detached' })

    await Promise.all([type(brian, 'Yes, we have'), see(phone, 'Brian Otieno is typing…')])
    await Promise.all([type(phone, 'And a ball?'), see(brian, 'Asha Wanjiru is typing…')])

    await swipe(brian, messages(brian, QUESTION))
    await see(brian, 'Replying to Asha Wanjiru @asha_w')
    await fill(brian, FIELD, 'Call me: 0722 000 111')
    await press(brian, 'Send')
    await see(brian, /^Not sent: phone numbers/)
    await fill(brian, FIELD, ANSWER)
    await press(brian, 'Send')
    await see(phone, ANSWER)

    await line.cut()
    await fill(phone, FIELD, OFFLINE)
    await press(phone, 'Send')
    await see(phone, /No connection/)
    await line.mend()
    if ((await phone.getByLabel(FIELD, { exact: true }).inputValue()) !== OFFLINE) {
      throw new Error('What was typed is gone.')
    }
    await press(phone, 'Send')
    await see(brian, OFFLINE)
    await phone.waitForFunction(
      (label) =>
        document.querySelector<HTMLTextAreaElement>(`[aria-label="${label}"]`)?.value === '',
      FIELD,
    )
    const copies = await messages(brian, OFFLINE).count()
    if (copies !== 1) throw new Error(`It arrived ${copies} times.`)
  },
}
