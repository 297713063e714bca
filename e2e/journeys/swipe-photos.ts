import type { CDPSession } from 'playwright-core'

import { asShown, press, see, seeTabs, signIn, type Journey } from '../journey'

const MIDDLE = { x: 206, y: 450 }
/** For photos that run on after a swipe. */
const TO_REST_MS = 1000

/** A finger that draws from right to left over the middle of the screen. */
async function swipeLeft(screen: CDPSession) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    screen.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: x === undefined ? [] : [{ x, y: MIDDLE.y }],
    })
  await touch('touchStart', 350)
  for (let x = 320; x >= 50; x -= 30) await touch('touchMove', x)
  await touch('touchEnd')
}

/** Both taps are on their way before the first is answered: on a busy machine they count as two. */
async function tapTwice(screen: CDPSession) {
  const tap = () => [
    screen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [MIDDLE] }),
    screen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  ]
  await Promise.all([...tap(), ...tap()])
}

export const journey: Journey = {
  title: 'A finger swipes through a place’s photos, full screen, and zooms into one',
  async run({ phone }) {
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await press(phone, 'Pitch')
    await phone.getByRole('button', { name: /List · \d+$/ }).click()
    await phone.getByRole('button', { name: /^Mpaka Road Five-a-side/ }).click()
    await phone.getByRole('button', { name: /^Photo 1 of \d+, open gallery$/ }).click()

    const screen = await phone.context().newCDPSession(phone)
    await see(phone, /^1 \/ \d+ {2}· {2}pinch to zoom$/)
    await swipeLeft(screen)
    const later = phone.getByText(asShown(/^[2-9] \/ \d+ {2}· {2}pinch to zoom$/))
    await later.waitFor()
    // On a busy machine the swipe comes at once, and so quickly that it may run past a photo.
    await phone.waitForTimeout(TO_REST_MS)
    const [shown = ''] = (await later.innerText()).split(/\s+·/)

    const zoomed = phone.getByText(shown, { exact: true }).last()
    await tapTwice(screen)
    await zoomed.waitFor()
    // No finger is quicker than the frame that takes the swipe from the pager.
    await phone.waitForTimeout(300)
    await swipeLeft(screen)
    await zoomed.waitFor()
    await press(phone, 'Close gallery')
  },
}
