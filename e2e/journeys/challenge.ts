import type { Page } from 'playwright-core'

import { idOf } from '@sandbox/ids'

import {
  fill,
  idIn,
  press,
  pressRow,
  see,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

const openChallenges = async (captain: Page) => {
  await captain.getByRole('tab', { name: 'Community' }).click()
  await press(captain, 'Challenges')
}

async function addTime(captain: Page, hour: string) {
  await press(captain, hour)
  await pressRow(captain, /^\+ Add time option/)
}

const answer = (captain: Page, name: string) =>
  captain.getByRole('dialog').getByRole('button', { name }).click()

/** The match stands on the page of a captain’s own team, and on its own page where it is played. */
async function seeMatch(captain: Page, team: string) {
  await captain.getByRole('tab', { name: 'Community' }).click()
  await captain.getByRole('tab', { name: 'Community' }).click()
  await pressRow(captain, new RegExp(`^${team}`))
  await pressRow(captain, /^UPCOMING.*Mpaka Rovers.*Parklands Eagles.*20:00$/)
  await see(captain, new RegExp(PLACE))
}

export const journey: Journey = {
  title: 'Two captains agree on a time and share a pitch, and a team picks who takes it up',
  async run({ phone: victor, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    const collins = await openPhone()
    await signIn(victor, 'captain')
    await signIn(collins, 'rival')
    await seeTabs(victor)
    await seeTabs(collins)

    await openChallenges(victor)
    await press(victor, '⚔️ Challenge a team')
    await fill(victor, 'Opponent', 'parklands')
    await pressRow(victor, /^Parklands Eagles/)
    await addTime(victor, '18:00')
    await press(victor, 'Send challenge')
    await see(victor, /^Waiting for a reply/)

    await openChallenges(collins)
    await pressRow(collins, /Mpaka Rovers challenged you.*YOUR MOVE/)
    await press(collins, 'Suggest other times (3 left)')
    await addTime(collins, '20:00')
    await addTime(collins, '21:00')
    await fill(collins, 'Message (optional)', 'We work until seven.')
    await press(collins, 'Send counter-proposal')
    await see(collins, /^Waiting for a reply/)

    // Victor still has the challenge open, and needn’t load it again.
    await see(victor, '“We work until seven.”')
    await pressRow(victor, /^✓ .* 20:00 – 21:00$/)
    await answer(victor, 'Accept')
    await press(victor, 'Find a pitch')
    await see(victor, /^Free at .* 20:00 – 21:00$/)
    await pressRow(victor, new RegExp(`^${PLACE}`))
    await see(victor, /Parklands Eagles pays their 50%/)
    await pressRow(victor, /^Confirm & pay KES/)
    await victor.getByRole('switch', { name: 'Use my ZUVO wallet' }).click()
    await pressRow(victor, /^Pay KES/)
    await seeHeading(victor, 'Check your phone')
    await sandbox.answerPrompt('paid')
    await see(victor, 'Booking confirmed!')

    // Collins mistypes his PIN, and pays his half later.
    await see(collins, 'Pitch booked ✓')
    await sandbox.answerPrompt('wrong_pin')
    await collins.getByRole('tab', { name: 'Community' }).click()
    await pressRow(collins, /^Pay KES .* with M-Pesa$/)
    await see(collins, /^Check .* for the M-Pesa prompt/)
    await sandbox.answerPrompt('paid')
    await see(collins, `✅ Your share for ${PLACE} is settled`)
    await seeMatch(collins, 'Parklands Eagles')
    await seeMatch(victor, 'Mpaka Rovers')

    // Anybody may answer the next one: Collins does, and Eastleigh United.
    await victor.getByRole('tab', { name: 'Community' }).click()
    await openChallenges(victor)
    await press(victor, 'Open challenges')
    await press(victor, '+ Post your own open challenge')
    await addTime(victor, '16:00')
    await press(victor, 'Post open challenge')
    await see(victor, 'Interested teams (0)')
    const id = idIn(victor)

    await collins.getByRole('tab', { name: 'Community' }).click()
    await openChallenges(collins)
    await press(collins, 'Open challenges')
    await pressRow(collins, /^⚽ Mpaka Rovers/)
    await press(collins, 'I’m in with Parklands Eagles')
    await see(collins, '✓ Parklands Eagles is interested')
    const united = { answer: 'interest', team_id: idOf('team:united') }
    await sandbox.control(`challenges/${id}`, united)

    await see(victor, 'Interested teams (2)')
    await pressRow(victor, /^Play Eastleigh United/)
    await answer(victor, 'Confirm')
    await see(victor, 'ON — BOOK A PITCH')
    await see(victor, 'Eastleigh United')
  },
}
