import type { Booking } from '@/core/api/records/booking'
import { refresh } from '@/core/cache/refresh'
import { approvalsOf } from '@sandbox/companies/approvals'
import { companyId } from '@sandbox/companies/seed'
import { beforeAllBookings, openSandbox, time } from '@sandbox/testClient'
import {
  act,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, heard, press, see } from '@test/person'
import { loseSent } from '@test/sandboxConnection'

import { Company } from '../overview/Company'

const FREIGHT = companyId('freight')

/** Faith has asked for more than her limit, and Samuel looks at it. */
async function openRequest() {
  const sandbox = openSandbox()
  beforeAllBookings(sandbox.world)
  const company = sandbox.world.companies.get(FREIGHT)!
  const faith = sandbox.appOf('booker')
  const { id } = await faith<Booking>('POST', '/bookings', time('16:00', '17:00'))
  const ask = { company_id: FREIGHT, request_approval: true, note: 'Team lunch' }
  await faith('POST', `/bookings/${id}/pay-company`, ask)
  const open = async (count = 1) => {
    const push = sandbox.world.sent.findLast(({ kind }) => kind === 'push')
    const opened = await openApp(push?.route ?? '', {
      routes: { 'company/[id]': Company },
      sandbox,
      as: 'approver',
    })
    await button(`Approvals (${count})`)
    return opened
  }
  const status = () =>
    approvalsOf(sandbox.world, company, sandbox.personOf('approver')).map((one) => one.status)
  return { sandbox, open, status, bookingId: id }
}

test('whoever decides reads who asks for what, and one press pays it', async () => {
  const { open, status } = await openRequest()
  await open()
  await see(/^KES [\d,]+ · Faith Achieng$/)
  await see('Over their per-booking limit · “Team lunch”')
  await press('Approve & pay Faith Achieng’s request')
  await see('✓ APPROVED')
  expect(heard()).toEqual([expect.stringMatching(/^✓ Approved · KES [\d,]+ · Faith Achieng$/)])
  expect(status()).toEqual(['approved'])
  await see('Approvals')
})

test('whoever approves what was given up meanwhile reads that it was too late', async () => {
  const { sandbox, open, status, bookingId } = await openRequest()
  await open()
  await see(/Faith Achieng$/)
  await sandbox.appOf('booker')('POST', `/bookings/${bookingId}/cancel`, {})
  await press('Approve & pay Faith Achieng’s request')
  await see('TIMED OUT')
  await see(/This request timed out — the slot was released\./)
  expect(status()).toEqual(['expired'])
})

test('what the list shows as approved has no lost connection above it', async () => {
  const { sandbox, open, status } = await openRequest()
  const { queryClient } = await open()
  let giveUp = () => {}
  const isLost = new Promise<void>((resolve) => (giveUp = resolve))
  const fetch = async (request: Request) => {
    const answer = await sandbox.fetch(request)
    if (!request.url.endsWith('/approve')) return answer
    await isLost
    throw new TypeError('Network request failed')
  }
  useSandbox({ ...sandbox, fetch })
  await press('Approve & pay Faith Achieng’s request')
  await waitFor(() => expect(status()).toEqual(['approved']))
  await act(() => refresh(queryClient, 'company', FREIGHT))
  await see('✓ APPROVED')
  loseConnection()
  await act(async () => giveUp())
  expect(screen.queryByText(/connection/i)).toBeNull()
})

test('a lost connection stays told while a colleague decides another request', async () => {
  const { sandbox, open, status } = await openRequest()
  const faith = sandbox.appOf('booker')
  const { id } = await faith<Booking>('POST', '/bookings', time('18:00', '19:00'))
  const ask = { company_id: FREIGHT, request_approval: true, note: 'Practice' }
  await faith('POST', `/bookings/${id}/pay-company`, ask)
  const { queryClient } = await open(2)
  loseSent(/approve$/)
  const [lunch] = await screen.findAllByRole('button', { name: /^Approve & pay/ })
  await act(async () => fireEvent.press(lunch!))
  await see(/No connection/)

  useSandbox(sandbox)
  await faith('POST', `/bookings/${id}/cancel`, {})
  await act(() => refresh(queryClient, 'company', FREIGHT))
  await see('TIMED OUT')
  expect(status().sort()).toEqual(['expired', 'pending'])
  await see(/No connection/)
})

test('a decision whose answer got lost is shown as it was made', async () => {
  const { open, status } = await openRequest()
  await open()
  await see(/Faith Achieng$/)
  loseAnswers(/decline$/)
  await press('Decline Faith Achieng’s request')
  await see('DECLINED')
  expect(screen.queryByText(/connection/i)).toBeNull()
  expect(status()).toEqual(['declined'])
})
