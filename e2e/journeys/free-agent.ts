import { fill, press, pressRow, see, seeTabs, signIn, signInFirst, type Journey } from '../journey'

export const journey: Journey = {
  title: 'A player lets captains find her, and one of them asks her into his squad',
  async run({ phone: grace, openPhone, sandbox }) {
    await signInFirst(grace, sandbox)
    await seeTabs(grace)
    await grace.getByRole('tab', { name: 'Community' }).click()
    await pressRow(grace, /Find a game/)
    await grace.getByRole('tab', { name: /^Players/ }).click()
    await press(grace, 'My free-agent profile')
    await press(grace, 'Goalkeeper')
    await fill(grace, 'Areas you play in', 'Ngong Road, Kilimani')
    await fill(grace, 'When you’re free', 'Weekday evenings')
    await press(grace, 'Save profile')

    const collins = await openPhone()
    await signIn(collins, 'rival')
    await seeTabs(collins)
    await collins.getByRole('tab', { name: 'Community' }).click()
    await pressRow(collins, /Find players/)
    await see(collins, 'Goalkeeper · Ngong Road, Kilimani · Weekday evenings')
    await press(collins, 'Invite Grace M.')
    await see(collins, 'Grace M. gets a notification and an SMS to join Parklands Eagles.')
    await press(collins, 'OK')

    await grace.getByRole('tab', { name: 'Community' }).click()
    await see(grace, /Parklands Eagles/)
    await press(grace, 'Join team')

    await collins.getByRole('tab', { name: 'Community' }).click()
    await pressRow(collins, /^Parklands Eagles/)
    await see(collins, 'Grace Moraa')
    await see(collins, 'Guest')
  },
}
