import { fill, openProfile, press, pressRow, see, signIn, type Journey } from '../journey'

export const journey: Journey = {
  title: 'Two who played together find each other, follow each other and write',
  run: async ({ phone: asha, openPhone }) => {
    const victor = await openPhone()
    await signIn(asha, 'renter')
    await signIn(victor, 'captain')

    await openProfile(asha)
    await pressRow(asha, /Connections$/)
    await pressRow(asha, /^Victor Barasa, /)
    await see(asha, '@vic_barasa')
    await press(asha, 'Follow')
    await see(asha, '✓ Following')

    // He sees who was there, and follows her back.
    await openProfile(victor)
    await pressRow(victor, /Views · 7 days$/)
    await pressRow(victor, /^Asha Wanjiru, viewed /)
    await press(victor, 'Follow')
    await see(victor, '✓ Following')
    await victor.goto(new URL('/follows?handle=vic_barasa&list=friends', victor.url()).href)
    await press(victor, 'Message Asha Wanjiru')
    await fill(victor, 'Message', 'Same time next week?')
    await press(victor, 'Send')

    await asha.getByRole('tab', { name: /^Messages/ }).click()
    await pressRow(asha, /Victor Barasa/)
    await see(asha, 'Same time next week?')

    // Unnamed, she is only counted.
    await asha.goto(new URL('/profile-views', asha.url()).href)
    await asha.getByLabel('Browse privately').click()
    await see(asha, /^You’re browsing privately/)
    await asha.goto(new URL('/u/brian_otieno', asha.url()).href)
  },
}
