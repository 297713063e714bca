import type { Page } from 'playwright-core'

import { personWith } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'

import { fill, idIn, openAt, press, pressRow, see, seeTabs, signIn, type Journey } from '../journey'
import type { ServedSandbox } from '../sandbox'

const ROVERS = 'Mpaka Rovers'
const EAGLES = 'Parklands Eagles'
const LIONS = 'Kileleshwa Lions'

async function openLeagues(phone: Page) {
  await phone.getByRole('tab', { name: 'Community' }).click()
  await press(phone, 'Leagues')
}

const answerQuestion = (phone: Page, name: string) =>
  phone.getByRole('dialog').getByRole('button', { name, exact: true }).click()

/** Brian opens a league for four teams. Gives its address. */
async function organise(brian: Page) {
  await openLeagues(brian)
  await press(brian, '+ Organise a league')
  await fill(brian, 'League name', 'Nairobi 5s')
  await press(brian, '4')
  await fill(brian, 'Entry fee per team (KES, optional)', '1,500')
  await see(brian, /^If full: 1st/)
  await press(brian, 'Create league')
  await see(brian, 'In the league · 0/4')
  return new URL(brian.url()).pathname
}

/** Enters the PIN, or a wrong one, on the phone of one of the people. */
const enterPin = (sandbox: ServedSandbox, { phone }: { phone: string }, isRight = true) =>
  sandbox.answerPrompt(isRight ? 'paid' : 'wrong_pin', phone)

async function pay(phone: Page) {
  await press(phone, 'Pay KES 1,500 entry fee')
  await see(phone, /^Check your phone/)
}

/** Victor’s team wins its match against another one by a goal of Juma’s. */
async function winAgainst(victor: Page, sandbox: ServedSandbox, others: string) {
  await press(victor, 'Fixtures')
  await victor
    .getByRole('button', { name: ROVERS })
    .and(victor.getByRole('button', { name: others }))
    .click()
  await see(victor, /^Check-in opens/)
  const match = `matches/${idIn(victor)}`
  await sandbox.control(`${match}/jump`, { to: 'match_day' })
  await press(victor, '⚽ Kick off')
  await press(victor, '⚽ Goal')
  await victor.getByRole('radio', { name: /^Juma/ }).first().click()
  await press(victor, 'Save goal')
  await press(victor, 'End match')
  await answerQuestion(victor, 'End match')
  await pressRow(victor, /^✅ Confirm/)
  await see(victor, /^Waiting for/)
  await sandbox.control(`${match}/jump`, { to: 'silence' })
  await see(victor, '🎉 Result confirmed')
}

async function seeInWallet(phone: Page, what: string, amount: string) {
  await openAt(phone, '/wallet')
  await see(phone, what)
  await see(phone, amount)
}

export const journey: Journey = {
  title:
    'Teams enter a league and pay for it, play a season, and win the pot; another is called off',
  async run({ phone: brian, openPhone, sandbox }) {
    await sandbox.control('controls', { promptsWait: true })
    const [victor, collins] = [await openPhone(), await openPhone()]
    await signIn(brian, 'owner')
    await signIn(victor, 'captain')
    await signIn(collins, 'rival')
    for (const phone of [brian, victor, collins]) await seeTabs(phone)
    const league = await organise(brian)
    const control = `leagues/${league.split('/').pop()}`

    // One team asks, another is invited, and two more turn up.
    await openLeagues(victor)
    await pressRow(victor, /Nairobi 5s/)
    await fill(victor, 'Message to the organiser (optional)', 'We train on Tuesdays')
    await press(victor, `Ask to join with ${ROVERS}`)
    await see(brian, '“We train on Tuesdays”')
    await press(brian, `Approve ${ROVERS}`)
    await fill(brian, 'Team name or @handle (5-a-side football)', 'parklands')
    await pressRow(brian, new RegExp(`^${EAGLES}, @`))
    await press(brian, 'Send invite')
    await see(brian, 'INVITED')
    await openLeagues(collins)
    await press(collins, 'My leagues')
    await pressRow(collins, /Nairobi 5s/)
    await press(collins, 'Accept invite')
    for (const name of [LIONS, 'Kilimani Casuals']) {
      await sandbox.control(`${control}/jump`, { to: 'request' })
      await press(brian, `Approve ${name}`)
    }
    await see(brian, 'The league is full (4). Remove a team to approve another.')

    await pay(victor)
    await enterPin(sandbox, personWith('captain'), false)
    await see(victor, /Wrong M-Pesa PIN — try again\./)
    await pay(victor)
    await enterPin(sandbox, personWith('captain'))
    await see(victor, 'IN ✓')
    await pay(collins)
    await enterPin(sandbox, personWith('rival'))
    await see(brian, /· 2 paid ·/)
    await sandbox.control(`${control}/teams`, { team: teamId('lions'), does: 'pay' })
    await see(brian, /· 3 paid ·/)
    await press(brian, 'Start season & generate fixtures')
    await see(brian, /1 unpaid team is left out/)
    await answerQuestion(brian, 'Start')
    await see(brian, 'Season in progress')

    await see(victor, 'Season in progress')
    await winAgainst(victor, sandbox, EAGLES)
    await openAt(victor, league)
    await victor.getByLabel(`1. ${ROVERS}: 3 points, 1 played`).waitFor()
    await press(victor, 'Top scorers')
    await see(victor, 'Juma Hamisi')
    await winAgainst(victor, sandbox, LIONS)
    await sandbox.control(`${control}/jump`, { to: 'end' })
    await see(brian, `${ROVERS} won KES 2,835`)
    await seeInWallet(victor, 'League prize 🏆', '+KES 2,835')

    // Brian’s other league comes to nothing.
    await openAt(brian, '/leagues')
    await pressRow(brian, /Westlands Evening League/)
    await openLeagues(victor)
    await pressRow(victor, /Westlands Evening League/)
    await press(victor, 'Accept invite')
    await pay(victor)
    await enterPin(sandbox, personWith('captain'))
    await see(victor, 'IN ✓')
    await press(brian, 'Cancel league')
    await answerQuestion(brian, 'Cancel league')
    await see(brian, 'Cancelled')
    await see(victor, 'Cancelled')
    await seeInWallet(victor, 'League entry fee refunded', '+KES 1,500')
  },
}
