import { fill, openProfile, press, pressRow, see, signIn, type Journey } from '../journey'

export const journey: Journey = {
  title: 'Two who played together find each other, follow each other and write',
  run: async ({ phone: linet, openPhone }) => {
    const juma = await openPhone()
    await signIn(linet, 'keeper')
    await signIn(juma, 'striker')

    await openProfile(linet)
    await pressRow(linet, /Connections$/)
    await pressRow(linet, /^Juma Hamisi, /)
    await see(linet, '@juma_nine')
    await press(linet, 'Follow')
    await see(linet, '✓ Following')

    // He sees who was there, and follows her back.
    await openProfile(juma)
    await pressRow(juma, /Views · 7 days$/)
    await pressRow(juma, /^Linet Nekesa, viewed /)
    await press(juma, 'Follow')
    await see(juma, '✓ Following')
    await juma.goto(new URL('/follows?handle=juma_nine&list=friends', juma.url()).href)
    await press(juma, 'Message Linet Nekesa')
    await fill(juma, 'Message', 'Same time next week?')
    await press(juma, 'Send')

    await linet.getByRole('tab', { name: /Messages/ }).click()
    await pressRow(linet, /Juma Hamisi/)
    await see(linet, 'Same time next week?')

    // Unnamed, she is only counted.
    await linet.goto(new URL('/profile-views', linet.url()).href)
    await linet.getByLabel('Browse privately').click()
    await see(linet, /^You’re browsing privately/)
    await linet.goto(new URL('/u/otieno_pitches', linet.url()).href)
    await see(linet, 'Brian Otieno')
    const brian = await openPhone()
    await signIn(brian, 'owner')
    await openProfile(brian)
    await pressRow(brian, /Views · 7 days$/)
    await see(brian, /browsing privately\.$/)
    await brian.getByText('Linet Nekesa').waitFor({ state: 'detached' })
  },
}
