import type { Page } from 'playwright-core'

import {
  asShown,
  chooseHour,
  fill,
  followNotice,
  openAt,
  press,
  pressRow,
  see,
  seeHeading,
  seeTabs,
  signIn,
  type Journey,
} from '../journey'

const PLACE = 'Mpaka Road Five-a-side'

async function bookPitch(victor: Page) {
  await chooseHour(victor, { place: PLACE, hour: '18:00' })
  await press(victor, '👥 Mpaka Rovers')
  await victor.getByRole('button', { name: /^Confirm & pay KES/ }).click()
  await victor.getByRole('switch', { name: 'Use my ZUVO wallet' }).click()
  await victor.getByRole('button', { name: /^Pay KES/ }).click()
  await see(victor, 'Booking confirmed!')
}

/** What a captain reads of their team: its games won, and what its striker has done. */
async function readTeam(victor: Page) {
  await openAt(victor, '/teams')
  await pressRow(victor, /^Mpaka Rovers/)
  const record = await victor
    .getByText(asShown(/^P\d+ · W\d+ /))
    .filter({ visible: true })
    .innerText()
  const juma = await victor.getByRole('button', { name: /^Juma Hamisi, number 9/ }).innerText()
  const figures = [/W(\d+)/.exec(record), /(\d+) G/.exec(juma), /(\d+) MVP/.exec(juma)]
  return figures.map((found) => Number(found?.[1] ?? 0))
}

async function setUpMatch(victor: Page) {
  await press(victor, '+ New match')
  await fill(victor, 'Their team', 'parklands')
  await pressRow(victor, /^Parklands Eagles, /)
  await pressRow(victor, new RegExp(`^📅 .+ · ${PLACE}$`))
  await press(victor, 'Create match')
  await see(victor, /^Check-in opens 17:45/)

  await press(victor, 'Appoint a stand-in')
  await victor.getByRole('radio', { name: /^Linet Nekesa/ }).click()
  await press(victor, 'Make stand-in')
  await see(victor, /running match day for this game/)
  return new URL(victor.url()).pathname
}

/** Logs something that happened to these players, the first list's first. */
async function log(phone: Page, chip: string, players: RegExp[], save: string) {
  await press(phone, chip)
  for (const [nth, name] of players.entries()) {
    const rows = phone.getByRole('radiogroup').filter({ visible: true }).nth(nth)
    await rows.getByRole('radio', { name }).click()
  }
  await press(phone, save)
  await seeHeading(phone, 'Match log')
}

async function vote(phone: Page, name: string) {
  await press(phone, name)
  await press(phone, 'Vote')
  await see(phone, `You voted for ${name}.`)
}

async function shareCard(victor: Page) {
  await press(victor, '📤 Share result cards')
  await press(victor, '📣 Post to ZUVO Wall as Mpaka Rovers')
  await see(victor, 'Posted as Mpaka Rovers.')
  await press(victor, 'OK')
  const picture = victor.waitForEvent('download')
  await press(victor, '⬇️ Save or share elsewhere')
  await picture
}

export const journey: Journey = {
  title: 'Two teams check in, log their match, agree on the score and elect the best player',
  async run({ phone: victor, openPhone, sandbox }) {
    const [linet, juma, asha, collins] = [
      await openPhone(),
      await openPhone(),
      await openPhone(),
      await openPhone(),
    ]
    await signIn(victor, 'captain')
    await signIn(linet, 'keeper')
    await signIn(juma, 'striker')
    await signIn(asha, 'renter')
    await signIn(collins, 'rival')
    for (const phone of [victor, linet, juma, asha, collins]) await seeTabs(phone)

    await bookPitch(victor)
    const before = await readTeam(victor)
    const match = await setUpMatch(victor)
    await followNotice(collins, /Mpaka Rovers have set up a match against you/)
    await see(collins, /^Check-in opens 17:45/)
    await sandbox.control(`matches/${match.split('/').pop()}/jump`, { to: 'match_day' })

    // One phone lets everybody in.
    await openAt(linet, match)
    await see(linet, '📋 YOU’RE STAND-IN CAPTAIN')
    await press(linet, 'Show team QR')
    await press(linet, 'Copy: Team QR')
    const code = await linet.evaluate(() => navigator.clipboard.readText())
    await press(linet, 'Done')
    for (const phone of [juma, asha]) {
      await openAt(phone, match)
      await press(phone, '📷 Scan team QR to check in')
      await fill(phone, 'Paste a code', code)
      await press(phone, 'Scan')
      await see(phone, 'You’re checked in ✅')
    }
    for (const name of ['Collins', 'Felix', 'Ian']) {
      await pressRow(collins, new RegExp(`^${name}.*, not checked in`))
    }
    await see(collins, /^Check-in · 3\//)

    await press(linet, '⚽ Kick off')
    await see(collins, /^● LIVE/)
    await log(linet, '⚽ Goal', [/^Juma/, /^Asha/], 'Save goal')
    await log(linet, '🔄 Sub', [/^Baraka/, /^Timothy/], 'Save substitution')
    await log(collins, '⚽ Goal', [/^Felix/], 'Save goal')
    await log(collins, '🟨 Yellow', [/^Ian/], 'Save yellow card')

    // Both have seen the last goal.
    await log(linet, '⚽ Goal', [/^Asha/], 'Save goal')
    await press(collins, '⚽ Goal')
    await press(collins, 'Mpaka Rovers')
    await collins.getByRole('radio', { name: /^Asha/ }).first().click()
    await press(collins, 'Save goal')
    await see(linet, '3 – 1')
    await linet
      .getByRole('button', { name: /⚽ Asha/ })
      .last()
      .click({ delay: 700 })
    await press(linet, 'Remove')
    await see(linet, '2 – 1')

    await press(linet, 'End match')
    await linet.getByRole('dialog').getByRole('button', { name: 'End match' }).click()
    await press(linet, '✅ Confirm 2–1 result')
    await see(collins, /^Mpaka Rovers says 2–1\./)
    await press(collins, '✅ Confirm 2–1 result')
    await see(collins, '🎉 Result confirmed')
    await vote(juma, 'Asha Wanjiru')
    await vote(asha, 'Juma Hamisi')
    await vote(collins, 'Juma Hamisi')

    await openAt(victor, match)
    await see(victor, 'Mpaka Rovers 2 – 1 Parklands Eagles')
    await shareCard(victor)

    await sandbox.control(`matches/${match.split('/').pop()}/jump`, { to: 'vote_over' })
    await see(juma, '🌟 MAN OF THE MATCH')
    await see(juma, '2 votes')
    const after = await readTeam(victor)
    const gained = after.map((figure, nth) => figure - (before[nth] ?? 0))
    if (String(gained) !== '1,1,1') throw new Error(`The team’s page has ${gained} more`)
    await openAt(juma, '/past')
    await see(juma, '2 – 1')
  },
}
