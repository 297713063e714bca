import { acceptRisk, fill, press, see, seeTabs, signIn, takePhoto, type Journey } from '../journey'

const HIKE = 'Ol Donyo Orok before noon'

export const journey: Journey = {
  title: 'Somebody publishes a hike with a photo, and somebody else finds it, pays and goes',
  async run({ phone: host, openPhone, sandbox }) {
    await signIn(host, 'captain')
    await seeTabs(host)
    await host.getByRole('tab', { name: 'Adventures' }).click()
    await host.getByRole('button', { name: /List · \d+$/ }).click()
    await host.getByRole('button', { name: /^Host an adventure/ }).click()
    await fill(host, 'Title', HIKE)
    await fill(host, 'Description', 'Up by nine, along the ridge, and down for lunch.')
    await press(host, 'In 3 days')
    await host.getByLabel('Map', { exact: true }).filter({ visible: true }).click()
    await see(host, /^📍 -1\.\d{4}, 36\.\d{4}$/)
    await fill(host, 'Meeting point name', 'KWS main gate')
    await fill(host, 'Price per person (KES)', '1,500')
    await see(host, /You get KES\s1,395 per person/)
    await press(host, 'Publish adventure')
    await see(host, HIKE)
    await takePhoto(host, 'Take photo')

    const guest = await openPhone()
    await signIn(guest, 'keeper')
    await seeTabs(guest)
    await guest.getByRole('tab', { name: 'Adventures' }).click()
    await guest.getByRole('button', { name: /List · \d+$/ }).click()
    await press(guest, '🥾 Hike')
    await guest.getByRole('button', { name: HIKE }).click()
    await press(guest, 'Join · KES 1,500')
    await acceptRisk(guest)
    await press(guest, 'Hold 1 spot & pay')
    await see(guest, /^Check your phone/)
    await sandbox.answerPrompt('paid')
    await see(guest, 'GOING ✓')

    await see(host, /1 going/)
  },
}
