import { kes } from '@/rules'
import { companyId } from '@sandbox/companies/seed'
import { personId } from '@sandbox/people/seed'
import { beforeAllBookings } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { Company } from '../overview/Company'
import { linesLeft, resultText } from './sheet'

const FREIGHT = companyId('freight')

async function openPeople() {
  const sandbox = createSandbox()
  beforeAllBookings(sandbox.world)
  const company = sandbox.world.companies.get(FREIGHT)!
  const routes = { 'company/[id]': Company, 'company/index': standIn('My companies') }
  await openApp(`/company/${FREIGHT}`, { routes, sandbox, as: 'approver' })
  await press('People')
  await see('Invite someone')
  return { sandbox, company }
}
const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

/** Presses a button of a row, and the one with the same word in the question that follows. */
async function pressTwice(word: string, name: string) {
  await press(`${word} ${name}`)
  await see(`${word} ${name}?`)
  const found = await screen.findAllByRole('button', { name: word })
  await act(async () => fireEvent.press(found.at(-1)!))
}

test('one person is invited once, also when the answer gets lost', async () => {
  const { sandbox, company } = await openPeople()
  for (const contact of ['0799 111 2', 'amina@company']) {
    await type('Work email or phone', contact)
    expect(await button('Send invite')).toBeDisabled()
  }
  await type('Work email or phone', ' 0799 111 222 ')
  await type('Per booking (KES)', '1,5')
  expect(await button('Send invite')).toBeDisabled()
  await type('Per booking (KES)', '1,500')
  await type('Per month (KES)', '0')
  await press('Finance')
  loseAnswers(/members$/)
  await press('Send invite')
  await see('+254799111222 · invited ›')
  useSandbox(sandbox)
  await see('Finance · KES 1,500 a booking · KES 0 a month')
  expect(company.members).toHaveLength(3)
  expect(screen.getByLabelText('Per month (KES)')).toHaveProp('value', '')
  expect(await screen.findByRole('button', { name: 'Finance', selected: true })).toBeOnTheScreen()
  expect(screen.queryByRole('button', { name: /^Resend/ })).toBeNull()
})

const HEADER = 'email,department,role'
const SHEET = [
  HEADER,
  'amina@c.example,Sales,booker',
  'brian,Sales,booker',
  'grace@c.example,,boss',
]

test('a sheet invites those it can; the lines to put right stay, with their header', async () => {
  const { sandbox, company } = await openPeople()
  await press(/^Invite many by email/)
  await type('Emails or sheet', SHEET.join('\n'))
  loseAnswers(/bulk$/)
  await press('Invite everyone')
  await see('1 invited · 2 skipped: line 3 (not an email), line 4 (unknown role)')
  useSandbox(sandbox)
  expect(screen.getByLabelText('Emails or sheet')).toHaveProp(
    'value',
    [HEADER, ...SHEET.slice(2)].join('\n'),
  )
  expect(company.members).toHaveLength(3)
  await press('Resend invite to amina@c.example')
  await waitFor(() =>
    expect(sandbox.world.sent.filter(({ kind }) => kind === 'mail')).toHaveLength(2),
  )
})

test('nobody invited: all stays in the field, and the first problems are told', () => {
  const problems = Array.from({ length: 9 }, (_, index) => ({
    line: index + 1,
    reason: index ? 'DUPLICATE' : 'TOO_MANY',
  }))
  const result = { invited: 0, alreadyMembers: 2, problems }
  expect(linesLeft('a\nb', result)).toBe('a\nb')
  expect(linesLeft('a\nb', { ...result, invited: 1 })).toBe('a')
  expect(resultText(result)).toMatch(
    /^0 invited · 2 already in the company · 9 skipped: line 1 \(over 500\), .*line 6 \(listed twice\)…$/,
  )
})

test('a row tells what holds for somebody, and why they can’t be taken out', async () => {
  const { company } = await openPeople()
  const faith = company.members.find((member) => member.personId === personId('booker'))!
  await see('Booker · Front desk · KES 1,000 a booking · KES 10,000 a month')
  expect(screen.queryByRole('button', { name: 'Pause Samuel Kiptoo' })).toBeNull()
  await pressTwice('Pause', 'Faith Achieng')
  await see('Faith Achieng · ⏸ paused ›')
  expect(faith.pausedAt).not.toBeNull()

  await pressTwice('Remove', 'Samuel Kiptoo')
  await see(/A company needs at least one admin/)
  loseAnswers(/members/, 'PATCH')
  await pressTwice('Remove', 'Faith Achieng')
  await waitFor(() => expect(screen.queryByText(/^Faith Achieng/)).toBeNull())
  expect(company.members).not.toContain(faith)
})

test('whoever leaves their own company is led out of it', async () => {
  const { company } = await openPeople()
  Object.assign(company.members[0]!, { role: 'admin', monthlyLimitCents: kes(1) })
  await pressTwice('Remove', 'Samuel Kiptoo')
  await see('My companies')
})
