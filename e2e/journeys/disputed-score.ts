import { idOf } from '@sandbox/ids'

import { openAt, press, see, seeTabs, signIn, type Journey } from '../journey'

const ID = idOf('match:today')

export const journey: Journey = {
  title: 'Two captains report different scores, read what the other says, and ZUVO settles it',
  async run({ phone: victor, openPhone, sandbox }) {
    const collins = await openPhone()
    await signIn(victor, 'captain')
    await signIn(collins, 'rival')
    for (const phone of [victor, collins]) {
      await seeTabs(phone)
      await openAt(phone, `/match/${ID}`)
    }
    await press(victor, '⚽ Kick off')
    await press(victor, '⚽ Goal')
    await victor.getByRole('radio', { name: /^Juma/ }).first().click()
    await press(victor, 'Save goal')
    await see(collins, '1 – 0')
    await press(victor, 'End match')
    await victor.getByRole('dialog').getByRole('button', { name: 'End match' }).click()
    await press(victor, 'Mpaka Rovers: one goal more')
    await press(victor, '✅ Confirm 2–0 result')
    await see(victor, /^Waiting for Parklands Eagles to confirm/)

    await see(collins, /^Mpaka Rovers says 2–0\./)
    await press(collins, 'Parklands Eagles: one goal more')
    await press(collins, '✅ Confirm 1–1 result')
    for (const phone of [victor, collins]) {
      await see(phone, '⚠️ Scores don’t match')
      await see(phone, 'Mpaka Rovers says 2–0')
      await see(phone, 'Parklands Eagles says 1–1')
      await see(phone, /^ZUVO will review within 24 hours/)
    }

    // It counts once it is settled.
    const headToHead = /^Head-to-head \(Mpaka Rovers\): P\d/
    if (await victor.getByText(headToHead).isVisible()) throw new Error('It counts too soon')
    await sandbox.control(`matches/${ID}/settle`)
    for (const phone of [victor, collins]) {
      await see(phone, 'Mpaka Rovers 1 – 0 Parklands Eagles')
      await see(phone, headToHead)
    }
  },
}
