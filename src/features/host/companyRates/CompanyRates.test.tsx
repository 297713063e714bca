import { companyId } from '@sandbox/companies/seed'
import { createSandbox, fireEvent, openApp, screen } from '@test/openApp'
import { button, press, see } from '@test/person'

import { CompanyRates } from './CompanyRates'

const routes = { 'owner/company-rates': CompanyRates }

const type = async (reference: string) =>
  fireEvent.changeText(await screen.findByLabelText('Company reference'), reference)

test('an owner finds a company by its reference, gives it a rate, and pauses that', async () => {
  const sandbox = createSandbox()
  const { ref, name } = sandbox.world.companies.get(companyId('studio'))!
  await openApp('/owner/company-rates', { routes, sandbox, as: 'owner' })
  await see('Mwamba Freight · 10% off')
  await see('Wood Avenue Basketball Court')

  await type(ref.slice(0, -1))
  expect(await button('Find company')).toBeDisabled()
  await type('CO-12345G')
  expect(await button('Find company')).toBeDisabled()
  await type('co-00000a')
  await press('Find company')
  await see(/That company isn’t on ZUVO/)

  // As it is pasted from a message.
  const field = await screen.findByLabelText('Company reference')
  const pasted = ` ${ref.toLowerCase()} `
  fireEvent.changeText(field, pasted.slice(0, field.props.maxLength))
  await press('Find company')
  await see(`🏢 ${name}`)
  await press('20% off')
  await press(`Give ${name} 20% off`)
  await see(`${name} · 20% off`)
  await see('All your listings')
  expect(screen.getByLabelText('Company reference').props.value).toBe('')

  await press(`Pause ${name}`)
  await see('All your listings · paused')
  await press(`Resume ${name}`)
  await see('All your listings')
})
