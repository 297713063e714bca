import { router } from 'expo-router'

import { companyId } from '@sandbox/companies/seed'
import { act, fireEvent, openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { Company } from '../overview/Company'

const FREIGHT = companyId('freight')
const routes = { 'company/[id]': Company, 'c/[handle]': standIn('Its public page') }

const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

test('an admin gives the company a free handle, and changes nothing else', async () => {
  const { sandbox, queryClient } = await openApp(`/company/${FREIGHT}?tab=profile`, {
    routes,
    as: 'approver',
  })
  // They have looked at it before.
  queryClient.setQueryData(['wall', 'company', 'mwamba_freight'], 'what it said')
  await see('People type this to shout you out: @mwamba_freight')
  await type('Handle', 'admin')
  await see(/3–30 characters/)
  await type('Handle', 'jacaranda_studio')
  await see('Checking…')
  await see('⚠️ @jacaranda_studio is taken')
  expect(await button('Save profile')).toBeDisabled()
  await type('Handle', '@Mwamba')
  await see('✓ @mwamba is free')
  await type('Website', 'mwamba freight')
  await see(/^⚠️ Enter a web address like/)
  await type('Website', 'mwamba.co.ke ')

  const company = sandbox.world.companies.get(FREIGHT)!
  // Another admin is at it too.
  company.bio = 'Lorries for all of East Africa.'
  await press('Save profile')
  await see('Saved ✓')
  expect(company).toMatchObject({
    handle: 'mwamba',
    website: 'https://mwamba.co.ke',
    bio: 'Lorries for all of East Africa.',
  })
  await see('People type this to shout you out: @mwamba')
  await press('View public page')
  await see('Its public page')
  expect(queryClient.getQueryData(['wall', 'company', 'mwamba_freight'])).toBeUndefined()
})

test('a bio that was left unsaved is there again, and says that it isn’t saved', async () => {
  const app = { routes: { index: standIn('Home'), ...routes }, as: 'approver' } as const
  const { sandbox } = await openApp('/', app)
  const openProfile = () => act(() => router.push(`/company/${FREIGHT}?tab=profile`))
  openProfile()
  await type('Bio', 'Lorries for all of East Africa.')
  act(() => router.back())
  await see('Home')
  openProfile()
  await screen.findByDisplayValue('Lorries for all of East Africa.')
  await see('Not saved yet.')
  screen.unmount()

  await openApp('/', { ...app, sandbox })
  openProfile()
  await screen.findByDisplayValue('Lorries for all of East Africa.')
  await press('Save profile')
  await see('Saved ✓')
  expect(sandbox.world.companies.get(FREIGHT)!.bio).toBe('Lorries for all of East Africa.')
  act(() => router.back())
  openProfile()
  await screen.findByDisplayValue('Lorries for all of East Africa.')
  expect(screen.queryByText('Not saved yet.')).toBeNull()
})
