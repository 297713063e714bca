import type { Page } from 'playwright-core'

import { personWith } from '@sandbox/people/seed'

import {
  fill,
  openCommunity,
  press,
  pressRow,
  see,
  seeHeading,
  signIn,
  signInFirst,
  type Journey,
} from '../journey'

const TEAM = 'South B Five'

async function invite(phone: Page, whom: string, name: string) {
  await fill(phone, 'Phone number or @handle', whom)
  await press(phone, 'Send invite')
  await see(phone, `✓ ${name} · Player`)
}

/** Takes up Kevin's invitation, above the wall. */
async function join(phone: Page) {
  await openCommunity(phone)
  await phone
    .locator('div')
    .filter({ hasText: 'Kevin Mutua invited you as player' })
    .filter({ has: phone.getByRole('button', { name: 'Join team' }) })
    .last()
    .getByRole('button', { name: 'Join team' })
    .click()
  await seeHeading(phone, 'Who’s in?')
}

export const journey: Journey = {
  title: 'A team is founded, filled and asked who will play, and its founder hands it over',
  async run({ phone: kevin, openPhone, sandbox }) {
    await signIn(kevin, 'latecomer')
    await openCommunity(kevin)
    await press(kevin, 'Start a team')
    await fill(kevin, 'Team name', TEAM)
    await press(kevin, 'Create team')
    await seeHeading(kevin, 'Who’s in?')
    await press(kevin, 'Invite players')
    await invite(kevin, '@dan_kimani', 'Daniel Kimani')
    // Whose number it is comes out when she joins.
    await invite(kevin, personWith('returning').phone, '+254 7** *** 777')
    await press(kevin, 'Done')

    const daniel = await openPhone()
    await signIn(daniel, 'newcomer')
    await join(daniel)
    const grace = await openPhone()
    await signInFirst(grace, sandbox)
    await join(grace)

    const joseph = await openPhone()
    await signIn(joseph, 'manager')
    await openCommunity(joseph)
    await press(joseph, 'Search people, teams, companies and tags')
    await fill(joseph, 'Search the community', 'South B')
    await pressRow(joseph, new RegExp(`^${TEAM}, `))
    await fill(joseph, 'Note to the captain (optional)', 'Left back, free on Wednesdays')
    await press(joseph, '🙋 Ask to join')
    await see(joseph, '⏳ REQUEST SENT')
    await see(kevin, '“Left back, free on Wednesdays”')
    await press(kevin, 'Approve Joseph Maina')

    await press(kevin, '+ Ask the squad')
    await press(kevin, '18:00')
    await pressRow(kevin, /^Ask the squad · /)
    await seeHeading(joseph, 'Game tomorrow 18:00')
    await press(joseph, '✅ In')
    await press(daniel, '❌ Out')
    await press(grace, '✅ In')
    await see(kevin, '2 in')
    await see(kevin, '1 out')

    await press(kevin, 'Joseph Maina')
    await fill(kevin, 'Jersey number', '7')
    await press(kevin, 'Save')
    await kevin.getByRole('button', { name: 'Joseph Maina, number 7' }).waitFor()
    await press(kevin, 'Daniel Kimani')
    await press(kevin, 'Make captain')
    await press(kevin, 'Hand over')
    await press(kevin, 'Leave team')
    await press(kevin, 'Leave')
    await press(kevin, 'Start a team')

    await see(daniel, '© Captain')
    await see(daniel, '3 players')
  },
}
