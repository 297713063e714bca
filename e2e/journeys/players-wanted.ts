import type { Page } from 'playwright-core'

import { personWith } from '@sandbox/people/seed'

import {
  bookForRovers,
  fill,
  press,
  pressRow,
  see,
  seeHeading,
  seeTabs,
  signIn,
  signInFirst,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

/** From the post on the wall to the game that it calls for. */
async function openFromWall(phone: Page) {
  await phone.getByRole('tab', { name: 'Community' }).click()
  await phone.getByRole('button', { name: 'View game' }).filter({ visible: true }).first().click()
  await seeHeading(phone, 'Mpaka Rovers')
}

const accept = async (captain: Page, name: string) => {
  await press(captain, `Accept ${name}`)
  await captain.getByRole('dialog').getByRole('button', { name: 'Accept' }).click()
}

export const journey: Journey = {
  title: 'Two players short: the captain shares the game, takes two in, and has their money',
  async run({ phone: victor, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    await bookForRovers(victor, { sandbox, place: PLACE })

    await victor.getByRole('tab', { name: 'Community' }).click()
    await pressRow(victor, /Find players/)
    await press(victor, '⚽ Need players')
    await victor.getByRole('button', { name: new RegExp(`^📅 .*${PLACE}$`) }).click()
    await press(victor, '2')
    await fill(victor, 'Fee per player (KES, optional)', '200')
    await press(victor, 'Post')
    await see(victor, '✅ Posted!')
    await press(victor, '📣 Share on Wall')
    await victor.getByRole('dialog').getByRole('button', { name: 'OK' }).click()

    const [grace, kevin, daniel] = [await openPhone(), await openPhone(), await openPhone()]
    await signInFirst(grace, sandbox)
    await signIn(kevin, 'latecomer')
    await signIn(daniel, 'newcomer')
    for (const player of [grace, kevin, daniel]) {
      await seeTabs(player)
      await openFromWall(player)
      await press(player, '🙋 Ask to join')
      await see(player, '⏳ Waiting for the captain')
    }

    await seeHeading(victor, 'Requests · 3')
    await accept(victor, 'Grace Moraa')
    await see(grace, '✅ You’re in!')
    await sandbox.answerPrompt('paid', personWith('returning').phone)
    await press(grace, '💬 Say hi in the team chat')
    await fill(grace, 'Message', 'Hi all! I’m the one with the gloves.')
    await press(grace, 'Send')
    await see(grace, 'Hi all! I’m the one with the gloves.')

    await accept(victor, 'Kevin Mutua')
    await see(kevin, '✅ You’re in!')
    await see(victor, 'NEEDS PLAYERS · FULL')
    await seeHeading(daniel, 'Not this time')
    await daniel.getByRole('tab', { name: 'Community' }).click()
    await see(daniel, 'Mpaka Rovers · Full')

    // The money of the one who has paid is there, before the game.
    await victor.goto(new URL('/wallet', victor.url()).href)
    await see(victor, /Grace Moraa/)
  },
}
