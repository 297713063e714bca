import {
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { press, see, standIn } from '@test/person'

import { NewCompany } from './NewCompany'

const routes = {
  'company/new': NewCompany,
  'company/[id]': standIn('The company'),
  kyc: standIn('ID check'),
}
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

test('a company is opened once, although the first answer got lost', async () => {
  const sandbox = createSandbox()
  await openApp('/company/new?partner=amani', { routes, sandbox, as: 'venueHost' })
  expect(await screen.findByLabelText('Partner code (optional)')).toHaveDisplayValue('amani')
  await type('Company name *', ' Patel Events Ltd ')
  await type('KRA PIN', 'p051234567')
  await press('Open company account')
  await see(/^⚠️ A KRA PIN is a letter/)
  await type('KRA PIN', 'p051234567x')
  loseAnswers(/\/companies$/, 'POST')
  await press('Open company account')
  await see(/connection/i)
  useSandbox(sandbox)
  await press('Open company account')
  await see('The company')
  const opened = [...sandbox.world.companies.values()].filter(({ name }) => /Patel/.test(name))
  expect(opened).toMatchObject([
    { name: 'Patel Events Ltd', kraPin: 'P051234567X', status: 'pending' },
  ])
})

test('a company whose answer got lost is opened once, also when ZUVO has let it start by then', async () => {
  const sandbox = createSandbox()
  await openApp('/company/new', { routes, sandbox, as: 'venueHost' })
  await type('Company name *', 'Patel Events Ltd')
  cutDuring(/\/companies$/)
  await press('Open company account')
  await see(/connection/i)
  useSandbox(sandbox)
  const opened = () =>
    [...sandbox.world.companies.values()].filter(({ name }) => /Patel/.test(name))
  opened()[0]!.status = 'active'
  await press('Open company account')
  await see('The company')
  expect(opened()).toHaveLength(1)
})

test('without a checked ID people are led to the check', async () => {
  await openApp('/company/new', { routes, as: 'newcomer' })
  await type('Company name *', 'Kimani Movers')
  await press('Open company account')
  await press('Verify my ID →')
  await see('ID check')
})
