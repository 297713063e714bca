import { activityId } from '@sandbox/activities/named'

import { acceptRisk, fill, press, pressRow, see, seeTabs, signIn, type Journey } from '../journey'

export const journey: Journey = {
  title:
    'A host shares her class on the wall, and whoever takes its last place sees it sold out there',
  run: async ({ phone: naomi, openPhone }) => {
    const asha = await openPhone()
    await signIn(naomi, 'activityHost')
    await signIn(asha, 'renter')
    await seeTabs(naomi)
    const address = `/adventure/${activityId('two-left-feet')}`
    await naomi.goto(new URL(address, naomi.url()).href)
    await naomi.getByRole('button', { name: /^Post .* on the Wall$/ }).click()
    await fill(naomi, 'Post text', 'One mat is still free. Who comes?')
    await press(naomi, 'Post')
    await naomi.getByText('One mat is still free. Who comes?').waitFor({ state: 'detached' })

    await seeTabs(asha)
    await asha.getByRole('tab', { name: 'Community' }).click()
    await see(asha, 'One mat is still free. Who comes?')
    await see(asha, /1\sspot\sleft/)
    await pressRow(asha, /^Chakacha for two left feet\. /)
    await asha.getByRole('button', { name: /^Join/ }).first().click()
    await acceptRisk(asha)
    await pressRow(asha, /^Hold 1 spot/)
    // Her wallet has enough for it.
    await see(asha, 'GOING ✓')

    await asha.getByRole('tab', { name: 'Community' }).click()
    await see(asha, /Sold\sout/)
  },
}
