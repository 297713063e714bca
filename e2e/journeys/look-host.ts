import { fill, press, seeTabs, signIn, type Journey } from '../journey'

export const journey: Journey = {
  title: 'look',
  async run({ phone }) {
    const shot = (name: string) => phone.screenshot({ path: `/tmp/nl-${name}.png` })
    await phone.setViewportSize({ width: 360, height: 640 })
    await signIn(phone, 'owner')
    await seeTabs(phone)
    await phone.getByRole('tab', { name: 'Profile' }).click()
    await press(phone, 'List a space, vehicle or service')
    await phone.getByLabel('Title *').waitFor()
    await phone.waitForTimeout(800)
    await shot('new1')
    await phone.setViewportSize({ width: 412, height: 2300 })
    await phone.waitForTimeout(500)
    await shot('new2')
    await press(phone, '💼  Workspaces')
    await phone.waitForTimeout(300)
    await shot('new3')
    await phone.setViewportSize({ width: 360, height: 640 })
    await phone.goBack()
    await phone.getByRole('button', { name: /^My listings/ }).click()
    await phone.getByText('● Live').first().waitFor()
    await phone.waitForTimeout(1500)
    await shot('mine')
    await phone.getByText('● Live').first().click()
    await phone.getByRole('tab', { name: 'Details' }).waitFor()
    await phone.waitForTimeout(1500)
    await shot('hub')
    await phone.getByRole('tab', { name: 'Details' }).click()
    await phone.waitForTimeout(500)
    await shot('details1')
    await phone.setViewportSize({ width: 412, height: 2400 })
    await phone.waitForTimeout(500)
    await fill(phone, 'Price per hour (KES)', '3,300')
    await shot('details2')
  },
}
