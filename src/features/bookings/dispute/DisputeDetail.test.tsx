import { disputesOf } from '@sandbox/disputes/disputes'
import { createSandbox, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'
import { DisputeDetail } from './DisputeDetail'

test('a message arrives once, and what is typed on while it is sent stays', async () => {
  const sandbox = createSandbox()
  const [dispute] = disputesOf(sandbox.world).values()
  const routes = { 'dispute/[id]': DisputeDetail }
  await openApp(`/dispute/${dispute?.id}`, { routes, sandbox, as: 'renter' })
  const field = await screen.findByLabelText('Message')
  fireEvent.changeText(field, 'The lights went out.')
  loseAnswers(/./)
  await press('Send')
  await see(/No connection/)
  useSandbox(sandbox)

  slowDown(/dispute/, 1_000)
  await press('Send')
  fireEvent.changeText(field, 'The lights went out. At nine.')
  await pass(2_000)
  expect(field).toHaveDisplayValue('The lights went out. At nine.')
  await press('Send')
  await pass(2_000)
  expect(field).toHaveDisplayValue('')
  expect(dispute?.messages.slice(-2).map(({ body }) => body)).toEqual([
    'The lights went out.',
    'The lights went out. At nine.',
  ])
})
