import { fill, press, seeHeading, seeTabs, type Journey } from '../journey'

const PHONE = '+254798765432'
const PASSWORD = 'chai na mandazi 7'

export const journey: Journey = {
  title:
    'Someone new signs up with a look back, changes to Kiswahili, comes back, and has to update the app',
  async run({ phone, sandbox }) {
    await press(phone, 'New to ZUVO? Create an account')
    await fill(phone, 'Full name *', 'Amina Hassan')
    await fill(phone, 'Phone number *', PHONE)
    await fill(phone, 'Email *', 'amina@example.com')
    await fill(phone, 'Password *', PASSWORD)
    await press(phone, 'Continue')
    await seeHeading(phone, 'Confirm your number')
    await phone.goBack()
    await press(phone, 'Continue')
    await seeHeading(phone, 'Confirm your number')
    await fill(phone, 'Code', await sandbox.codeFor(PHONE))
    await press(phone, 'Create account')

    await seeHeading(phone, 'What are you into?')
    for (const index of [0, 1, 2]) await phone.getByRole('checkbox').nth(index).click()
    await press(phone, 'Continue · 3')
    await seeTabs(phone)
    await phone.goBack()
    await seeTabs(phone)

    await phone.getByRole('tab', { name: 'Profile' }).click()
    await press(phone, 'Language · Lugha, English')
    await press(phone, 'Kiswahili')
    const tabs = ['Gundua', 'Uhifadhi', 'Jumuiya', 'Ujumbe', 'Wasifu']
    await seeTabs(phone, tabs)

    await press(phone, 'Sign out')
    await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
    await fill(phone, 'Barua pepe au simu', PHONE)
    await fill(phone, 'Nenosiri', PASSWORD)
    await press(phone, 'Ingia')
    await seeTabs(phone, tabs)

    await sandbox.control('controls', { minVersion: '99.0.0' })
    await phone.reload()
    await seeHeading(phone, 'Update ZUVO')
  },
}
