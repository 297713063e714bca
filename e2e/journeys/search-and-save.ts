import {
  fill,
  type Journey,
  openProfile,
  press,
  pressRow,
  see,
  seeHeading,
  seeTabs,
  signIn,
} from '../journey'

export const journey: Journey = {
  title: 'A search finds a person, a team and a place, kept in a new list, also after a restart',
  async run({ phone }) {
    await signIn(phone, 'renter')
    await seeTabs(phone)
    await phone.getByRole('searchbox', { name: 'Search' }).click()

    const box = phone.getByRole('textbox', { name: 'Search' })
    await box.fill('@lili')
    await phone.getByRole('button', { name: 'Lilian Atieno, @atieno_ke' }).waitFor()
    await box.fill('rovers')
    await see(phone, 'Teams (1)')
    await box.fill('kilimani flat')
    await see(phone, /^Listings/)
    const result = phone.getByRole('button', { name: /incl\. fees$/ }).first()
    const [place = ''] = (await result.innerText()).split('\n')
    await result.click()

    await seeHeading(phone, place)
    await press(phone, 'Save')
    await press(phone, 'Change')
    await fill(phone, 'New list', 'Weekend getaways')
    await press(phone, 'Create and save')
    await phone.getByRole('checkbox', { name: 'Weekend getaways', checked: true }).waitFor()
    await press(phone, 'Done')

    // The app is closed, and opened again.
    await phone.goto('about:blank')
    await phone.goBack()
    await openProfile(phone)
    await pressRow(phone, /^Saved/)
    await press(phone, 'Weekend getaways, 1 saved')
    await see(phone, place)
  },
}
