import type { Page } from 'playwright-core'

import { listingId } from '@sandbox/listings/place'
import { personWith } from '@sandbox/people/seed'

import {
  fill,
  openAt,
  openProfile,
  press,
  pressRow,
  see,
  seeTabs,
  signIn,
  takePhoto,
  type Journey,
} from '../journey'
import type { ServedSandbox } from '../sandbox'

async function changeName(asha: Page) {
  await openProfile(asha)
  await press(asha, 'Edit profile')
  await takePhoto(asha, 'Add a photo')
  await asha.getByRole('button', { name: 'Change your profile photo' }).waitFor()
  await fill(asha, 'Your name', 'Asha Kamau')
  await fill(asha, 'Handle', 'asha_kamau')
  await see(asha, /^✓ @asha_kamau is free/)
  await press(asha, 'Save')
  await see(asha, '@asha_kamau · Westlands')
}

/** By the handle that he remembers. */
async function findHer(brian: Page) {
  await openAt(brian, '/find')
  await fill(brian, 'Search the community', 'asha_w')
  await pressRow(brian, /^Asha Kamau/)
  await see(brian, 'Five-a-side on Tuesdays, hills on Sundays.')
  await see(brian, 'The pitch is wet, bring long studs.')
  await see(brian, /^Asha Kamau/)
}

async function bookInKiswahili(asha: Page) {
  await openProfile(asha)
  await pressRow(asha, /^Language · Lugha/)
  await press(asha, 'Kiswahili')
  await openAt(asha, `/listing/${listingId('mpaka-five')}`)
  await press(asha, 'Kesho')
  await pressRow(asha, /^15:00/)
  await press(asha, 'Hifadhi sasa →')
  await pressRow(asha, /^Thibitisha na ulipe KES/)
  await pressRow(asha, /^Lipa KES/)
  await see(asha, 'Angalia simu yako')
}

/** He is told that somebody has looked, and not who. */
async function lookUnseen(asha: Page, kevin: Page) {
  await openAt(asha, '/privacy')
  const name = 'Browse profiles privately'
  await asha.getByRole('switch', { name }).click()
  await asha.getByRole('switch', { name, checked: true, disabled: false }).waitFor()
  await openAt(asha, '/u/kevo_m')
  await see(asha, 'Free after six.')
  await openProfile(kevin)
  await openAt(kevin, '/profile-views')
  await see(kevin, 'WHO VIEWED YOUR PROFILE')
  if (await kevin.getByText('Asha Kamau').count()) throw new Error('Kevin reads who has looked.')
}

/** She fears that somebody else uses her account. */
async function setPassword(asha: Page, { port, codeFor }: ServedSandbox) {
  await openAt(asha, '/devices')
  await see(asha, /· this device$/)
  const page = await asha.context().newPage()
  await page.goto(`http://localhost:${port}/signin?reset=1`)
  await page.getByLabel('Phone or email').fill(personWith('renter').phone)
  await press(page, 'Send me a code')
  await page.getByLabel('Code').fill(await codeFor('asha@example.com'))
  await page.getByLabel('New password').fill('kipya2027')
  await press(page, 'Set new password')
  await see(page, /^Your new password is set/)
  await page.close()
}

export const journey: Journey = {
  title:
    'Under a new name somebody is found as before, books, looks around unseen, ends a block, and signs out everywhere',
  async run({ phone: asha, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    const [brian, kevin, other] = [await openPhone(), await openPhone(), await openPhone()]
    await signIn(other, 'renter')
    await seeTabs(other)
    await signIn(asha, 'renter')
    await signIn(brian, 'owner')
    await signIn(kevin, 'latecomer')

    await openProfile(asha)
    await openAt(asha, '/post/new')
    await fill(asha, 'Post text', 'The pitch is wet, bring long studs.')
    await press(asha, 'Post')
    await see(asha, 'Posted on the wall')
    await changeName(asha)
    await openProfile(brian)
    await findHer(brian)

    await bookInKiswahili(asha)
    await sandbox.answerPrompt('paid')
    await asha.waitForURL(/\/booking\//)

    await lookUnseen(asha, kevin)
    await pressRow(asha, /^More: /)
    await press(asha, 'Block')
    await asha.getByRole('dialog').getByRole('button', { name: 'Block' }).last().click()
    await see(asha, /^You blocked Kevin Mutua/)
    await openAt(asha, '/privacy')
    await press(asha, 'Unblock Kevin Mutua')
    await see(asha, /^Nobody\. To block or mute/)

    await setPassword(asha, sandbox)
    for (const phone of [other, asha]) {
      await see(phone, 'Your password was changed')
      await press(phone, 'OK')
      await phone.waitForURL(/\/signin$/)
    }
  },
}
