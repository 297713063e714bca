import type { Page } from 'playwright-core'

import {
  fill,
  followNotice,
  openAt,
  openCommunity,
  press,
  pressRow,
  see,
  seeTabs,
  signIn,
  takePhoto,
  type Journey,
} from '../journey'

const PLAN = 'more for football on Friday?'
const OFFER = 'Cheap tickets, ask me'

/** The card of a post, by its words. */
const cardOf = (phone: Page, text: string) =>
  phone
    .locator('div')
    .filter({ visible: true, hasText: text })
    .filter({ has: phone.getByRole('button', { name: 'Post options' }) })
    // What is still being written stands in one, too.
    .filter({ hasNot: phone.getByRole('textbox') })
    .last()

async function choose(phone: Page, text: string, option: string) {
  await cardOf(phone, text).getByRole('button', { name: 'Post options' }).click()
  await press(phone, option)
}

const isGone = (phone: Page, text: string) =>
  phone.getByText(text).filter({ visible: true }).first().waitFor({ state: 'hidden' })

async function writePost(asha: Page) {
  await press(asha, 'New post')
  await asha.getByLabel('Post text').click()
  await asha.keyboard.type(`Two ${PLAN} @vic`)
  await pressRow(asha, /^Victor Barasa, /)
  await asha.keyboard.type('#mpaka')
  await press(asha, '#mpakarovers')
  await takePhoto(asha, 'Add photo')
  await press(asha, 'Tag a trip, event, class or place')
  await fill(asha, 'Search what to tag', 'Mpaka Road')
  await press(asha, 'Tag Mpaka Road Five-a-side')
  await press(asha, 'Post')
  await see(asha, 'Posted on the wall')
}

async function answer(phone: Page, text: string) {
  await fill(phone, 'Reply', text)
  await press(phone, 'Send reply')
  await cardOf(phone, text).waitFor()
}

/** Nobody who is blocked finds the other, until that ends. */
async function blockKevin(asha: Page, kevin: Page) {
  await openCommunity(asha)
  await see(asha, OFFER)
  await choose(asha, OFFER, 'Report')
  await press(asha, 'Spam or scam')
  await see(asha, 'Thanks for reporting')
  await press(asha, 'OK')
  await choose(asha, OFFER, 'Mute Kevin Mutua')
  await see(asha, /^Muted — Kevin Mutua’s posts are hidden/)
  await isGone(asha, OFFER)

  await openAt(asha, '/u/kevo_m')
  await see(asha, /^Muted — /)
  await pressRow(asha, /^More: /)
  await press(asha, 'Block')
  await asha.getByRole('dialog').getByRole('button', { name: 'Block' }).last().click()
  await see(asha, /^You blocked Kevin Mutua/)

  await openAt(kevin, '/teams')
  await see(kevin, 'New lights at Mpaka Road')
  await isGone(kevin, PLAN)
  await openAt(kevin, '/u/asha_w')
  await see(kevin, 'This profile isn’t available.')
  await openAt(kevin, '/find')
  await fill(kevin, 'Search the community', 'asha')
  await see(kevin, /^Nothing found for “asha”/)

  await press(asha, 'Unblock')
  await isGone(asha, 'You blocked Kevin Mutua. You won’t see each other on ZUVO.')
  await openAt(kevin, '/u/asha_w')
  await see(kevin, PLAN)
}

export const journey: Journey = {
  title: 'A post is found, answered, quoted and corrected, and whoever is blocked is gone',
  async run({ phone: asha, openPhone }) {
    const [brian, victor, kevin] = [await openPhone(), await openPhone(), await openPhone()]
    await signIn(asha, 'renter')
    await signIn(brian, 'owner')
    await signIn(victor, 'captain')
    await signIn(kevin, 'latecomer')
    for (const phone of [kevin, brian, asha]) await openCommunity(phone)
    await seeTabs(victor)

    await press(kevin, 'New post')
    await fill(kevin, 'Post text', OFFER)
    await press(kevin, 'Post')
    await see(kevin, 'Posted on the wall')
    await writePost(asha)

    // Whom she mentioned hears of it.
    await followNotice(victor, /Asha Wanjiru mentioned you/)
    await see(victor, PLAN)

    await pressRow(brian, /^Show \d new posts$/)
    await see(brian, PLAN)
    await cardOf(brian, PLAN).getByRole('button', { name: 'Like' }).click()
    await cardOf(brian, PLAN).getByRole('button', { name: 'Repost or quote' }).click()
    await press(brian, 'Quote')
    await fill(brian, 'Post text', 'The lights are new.')
    await press(brian, 'Post')
    await see(brian, 'The lights are new.')

    await brian.getByText(PLAN).filter({ visible: true }).last().click()
    await answer(brian, 'I bring the bibs.')

    await choose(asha, PLAN, 'Edit')
    await fill(asha, 'Post text', `Three ${PLAN}`)
    await press(asha, 'Save')
    await asha.getByText(`Three ${PLAN}`).first().click()
    await see(asha, 'I bring the bibs.')
    await answer(asha, 'No need, we have some.')
    await choose(asha, 'No need, we have some.', 'Delete')
    await press(asha, 'Delete')
    await isGone(asha, 'No need, we have some.')
    await see(asha, '1 reply')

    await blockKevin(asha, kevin)
  },
}
